/*
 * Presents the vendor's stock as racks of slots, where a rack is sold either as a whole for money
 * or slot by slot for gems or films. Control runs downwards: OnOpen binds the window, BindRack a
 * row and BindSlot a cell, and the lists pass each row and cell a scope of its own for its
 * subscriptions. Purchases go out through the vendor controller. Their outcome comes back through
 * the Purchased properties of racks and slots, which the buttons watch, so no code here marks
 * anything as sold.
 */
#include "meta/shop/WanderingVendorController.h"
#include "profile/items/CountAlike.h"
#include "profile/vendor/WanderingVendorStateNew.h"
#include "services/IShopService.h"
#include "ui/offers/EndsPolitely.h"
#include "ui/parts/Lot.h"
#include "ui/screen/OffersWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct VendorSlotView final : View {
    Handle<AwardEntryUIView> Award;
    Handle<LotView> Lot;
    Widget Till, Sale;
    Text SaleText, Was;
};
COMPONENT(VendorSlotView, Award, Lot, Till, Sale, SaleText, Was)

struct VendorRackView final : View {
    List Slots;
    Handle<PriceButton> Buy;
    Widget Till, Sale;
    Text SaleText, Was;
};
COMPONENT(VendorRackView, Slots, Buy, Till, Sale, SaleText, Was)

struct VendorView final : View {
    Handle<ResourcesInfoView> Resources;
    Text Timer;
    List Racks;
};
COMPONENT(VendorView, Resources, Timer, Racks)

constexpr Show::TimeTexts VendorTime{"wandering-vendor-duration-days", "wandering-vendor-duration-hours"};

// What the wandering vendor sells until he moves on.
class VendorContext final : public MainWindow<VendorView> {
public:
    explicit VendorContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/vendor") {}

private:
    void OnOpen(Handle<VendorView> view, Scope& scope) override {
        const WanderingVendorStateNew& vendor = Profile().WanderingVendorNew();
        EndsPolitely(scope, Main(), vendor.Available(), [this] { Close(); });
        vendor.StartIn().SubscribeChanges(scope, [this](std::int64_t) { Main().Say("vendor-new"); });
        Show::Balances(scope, Profile(), view->Resources);
        Show::TimeLeft(scope, vendor.Remain(), VendorTime, view->Timer);
        Show::List<VendorRackView>(scope, vendor.Racks(), view->Racks,
                                   [this](auto& rack, auto row, auto& ofRow) { BindRack(rack, row, ofRow); });
    }

    void BindRack(const std::shared_ptr<VendorRack>& rack, Handle<VendorRackView> row, Scope& scope) {
        const auto& rules = rack->Configuration();
        // Both conditions are needed: a rack flagged for sale as a whole but without a lot to
        // charge is still sold slot by slot.
        const bool isWhole = rules.PayForAllRack && !rules.RackLot.empty();
        // The slots are listed before the early return below because they are shown in both cases.
        // The lambda holds the rack by shared pointer, so the reference given to BindSlot stays
        // valid.
        Show::List<VendorSlotView>(scope, rack->Slots(), row->Slots,
                                   [this, rack, isWhole](auto& slot, auto cell, auto& ofCell) {
                                       BindSlot(*rack, slot, isWhole, cell, ofCell);
                                   });
        row->Till->SetActive(isWhole);
        // What follows needs the rack's own lots, which a rack sold by the slot may not have.
        if (!isWhole) return;
        row->Sale->SetActive(rules.RackSalePercent > 0);
        row->SaleText->SetText("-" + std::to_string(rules.RackSalePercent) + "%");
        row->Was->Owner().SetActive(rules.RackSalePercent > 0);
        // The old price is read from the shop under a separate lot, since it is a localized text
        // and cannot be worked out from the percentage. It stays empty while there is no cost.
        Game()
            .ShopService()
            .GetCost(rules.RackLotWithoutSale)
            .Subscribe(scope, [was = row->Was](const auto& cost) {
                was->SetText(cost ? cost->LocalizedPrice : "");
            });
        // The callback shares ownership of the rack, so the rack outlives a change of the list
        // while a purchase is pending.
        Sell(scope, Main(), row->Buy, Price::Money(rules.RackLot),
             [&vendor = Meta().WanderingVendor(), rack] { return vendor.PurchaseRack(*rack); });
        // This comes after the first SetActive on Till and overrides it, hiding the till of a rack
        // that has been bought.
        rack->Purchased().Subscribe(scope,
                                    [till = row->Till](bool purchased) { till->SetActive(!purchased); });
    }

    void BindSlot(const VendorRack& rack, const std::shared_ptr<VendorSlot>& slot, bool isOfRack,
                  Handle<VendorSlotView> cell, Scope& scope) {
        WanderingVendorController& vendor = Meta().WanderingVendor();
        // Kept by value, because the subscription at the end of the method captures it and runs
        // after this method has returned.
        const Award award = slot->Award();
        Show::Award(scope, Game(), award, cell->Award, &Main());
        const bool isForFilm = slot->LotType() == WanderingVendorLotType::FOR_ADS;
        // A slot at 30 percent off that is sold alone for gems shows "-30%" and its old cost. The
        // same slot shows neither if it is paid for with a film or belongs to a rack sold as a
        // whole.
        const bool isOnSale = slot->Sale() > 0 && !isForFilm && !isOfRack;
        cell->Sale->SetActive(isOnSale);
        cell->Was->Owner().SetActive(isOnSale);
        cell->SaleText->SetText("-" + std::to_string(slot->Sale()) + "%");
        cell->Was->SetText(std::to_string(vendor.CalcCostWithoutSale(*slot)));
        // In a rack sold as a whole, the slots lose their own tills and the row's button does the
        // selling.
        cell->Till->SetActive(!isOfRack);
        // Buying the rack marks its slots as sold too, even those whose own Purchased is still
        // false.
        const auto state =
            Derive([](bool one, bool all) { return one || all ? LotState::Sold : LotState::ForSale; },
                   slot->Purchased(), rack.Purchased());
        SellLot(scope, Main(), cell->Lot,
                isForFilm ? Price::Film() : Price::Gems(vendor.CalcCostWithSale(*slot)), state,
                [&vendor, slot] { return vendor.PurchaseSlot(*slot); });
        // The badge is worked out anew when the state reports a value, so it disappears once the
        // slot or its rack is sold.
        state.Subscribe(scope, [this, cell, award](LotState now) {
            cell->Award->FuseNotif->SetActive(now == LotState::ForSale && CompletesThree(award));
        });
    }

    // Whether this item would be the third of a kind, to be fused.
    bool CompletesThree(const Award& award) const {
        const auto* offered = std::get_if<ItemAward>(&award);
        return offered && CountAlike(Profile(), offered->Item, offered->Rarity) % 3 == 2;
    }
};

}  // namespace

Window<> VendorWindow(IMainScreenCtx& main) { return Make<VendorContext>(main); }

const NamedWindow Vendor("vendor", VendorWindow);

}  // namespace game
