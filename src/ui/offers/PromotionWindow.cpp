/*
 * Shows one promotion of whatever group, with its awards, price, discount and remaining time, in a
 * layout that its configuration names. OnOpen binds it all and follows the group's active
 * promotion, so the window closes once another one, or none, takes its place. During a purchase
 * that rule is suspended: Buy sets flags that the subscription reads, and the result leads to
 * Celebrate or to GoOn, which close the window themselves where needed.
 */
#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "meta/shop/PreviousPrice.h"
#include "meta/shop/PromotionsController.h"
#include "profile/promotions/PromotionsState.h"
#include "services/IShopService.h"
#include "ui/parts/PopIn.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using configuration::PromotionGroup;
using Promotion = std::shared_ptr<PromotionEntryState>;

struct PromotionView final : View {
    Text Title, Timer, Was, SaleText;
    Picture Goods;
    List Awards;
    Handle<PriceButton> Buy;
    Widget Sale, Close;
    Handle<ResourcesInfoView> Resources;
    std::vector<Widget> Steps;  // appear one after the other
};
COMPONENT(PromotionView, Title, Timer, Was, SaleText, Goods, Awards, Buy, Sale, Close, Resources, Steps)

// Something that is cheaper for a while. All groups share it; what they hold makes the difference.
class PromotionContext final : public MainWindow<PromotionView> {
public:
    // The base is built before _promotion, so the layout is read from the parameter while it still
    // holds the pointer. LayoutOf is static because no member exists yet at that point.
    PromotionContext(IMainScreenCtx& main, Promotion promotion)
        : MainWindow(main, LayoutOf(promotion->Configuration())), _promotion(std::move(promotion)) {}

private:
    using Row = configuration::PromotionsTable::Entry;

    // The rules name it. Those that came from the server may be newer than the game.
    static std::string LayoutOf(const Row& row) {
        const bool isWritten = row.Group == PromotionGroup::Hero;  // as it stands there
        const std::string name = isWritten ? row.Dialog : configuration::RowKey(row.Dialog);
        const std::string layout = "views/offers/promotions/" + name;
        // A layout that isn't in the resources is logged, and the common one is used, so the offer
        // can still be shown.
        if (engine::Resources::Current().Folder().Has(layout + ".xml")) return layout;
        engine::Log::Error("The offer " + row.Id + " has no layout \"" + row.Dialog + "\"");
        return "views/offers/promotion";
    }

    void OnOpen(Handle<PromotionView> view, Scope& scope) override {
        _close = view->Close;
        const auto& row = _promotion->Configuration();
        const Awards awards = Meta().Promotions().GetRewards(*_promotion);
        // TitleOf takes the first award, so an empty list must end here.
        if (awards.empty()) return MainWindow::Close();
        framework::Localize(*view->Title, TitleOf(row.Group, awards.front()));
        view->Goods->SetSprite(GetPromotionIcon(Game().GameConfig().View().UI, row.Icon));
        Show::Awards(scope, Game(), awards, view->Awards, &Main());
        view->Sale->SetActive(row.Discount > 0);
        view->SaleText->SetText("-" + std::to_string(row.Discount) + "%");
        Show::Balances(scope, Profile(), view->Resources);
        Show::TimeLeft(scope, _promotion->EndsIn(), {"dialog-offer-timer-days", "dialog-offer-timer-hours"},
                       view->Timer);
        // A purchase may itself end the promotion, so while one runs the window stays for its
        // goods. If the player has perhaps paid already, it closes without saying that the offer
        // is over.
        Profile().Promotions().Active(row.Group).Subscribe(scope, [this](const Promotion&) {
            if (!IsOver() || _isBuying) return;
            if (!_isPaid) Main().Say("offer-over");
            MainWindow::Close();
        });

        const Price price = PriceOf(*_promotion);
        view->Close->SetActive(price.In != Price::Kind::Free);  // a gift is taken
        ShowPreviousPrice(view, price, scope);
        Sell(scope, Main(), view->Buy, price, [this] { return Buy(); });
        PopIn(view->Steps, scope);
    }

    // The first cost that is set wins: in-app, then gems, then coins. No in-app product, CostHard
    // 0 and CostSoft 500 give 500 coins; with none set the result is a free price.
    static Price PriceOf(const PromotionEntryState& promotion) {
        const auto& row = promotion.Configuration();
        if (!promotion.CostInApp().empty()) return Price::Money(promotion.CostInApp());
        if (row.CostHard >= 1) return Price::Gems(row.CostHard);
        if (row.CostSoft >= 1) return Price::Coins(row.CostSoft);
        return {};
    }

    static std::string TitleOf(PromotionGroup group, const Award& award) {
        switch (group) {
            case PromotionGroup::Gold: return "promotion-gold";
            case PromotionGroup::Chests: return "promotion-chests";
            case PromotionGroup::Weapon: return "promotion-weapon";
            case PromotionGroup::StarterPack: return "promotion-starter";
            case PromotionGroup::Hero: return "promotion-hero";
            case PromotionGroup::Hard: return "promotion-hard";
            case PromotionGroup::Materials: break;
        }
        // Only Materials gets here, and its first award has to be a MaterialAward, or std::get
        // throws.
        const std::string material = std::get<MaterialAward>(award).Material;
        // Takes what follows the first underscore: "x_locket" gives "locket", which the title key
        // calls "neck". Without an underscore find returns npos, npos + 1 is 0, and the whole name
        // is kept.
        const std::string kind = material.substr(material.find('_') + 1);
        return "dialog-promotion-materials-title-" + (kind == "locket" ? "neck" : kind);
    }

    void ShowPreviousPrice(Handle<PromotionView> view, const Price& price, Scope& scope) {
        const std::int32_t discount = _promotion->Configuration().Discount;
        view->Was->Owner().SetActive(discount > 0 && price.In != Price::Kind::Free);
        // Gems and coins are known at once. A price in money comes from the shop and may not be
        // there yet.
        if (price.In != Price::Kind::Money) {
            view->Was->SetText(std::to_string(PreviousPrice(price.Amount, discount)));
            return;
        }
        Game().ShopService().GetCost(price.Name).Subscribe(scope, [view, discount](const auto& cost) {
            // The text stays empty until the shop knows the cost, and is written again when the
            // cost changes.
            view->Was->SetText(cost ? cost->Write(PreviousPrice(cost->Price, discount)) : "");
        });
    }

    Later<> Buy() {
        // Set before the call, since the promotion can stop being active before the answer
        // arrives.
        _isBuying = true;
        return Meta()
            .Promotions()
            .PurchasePromotion(*_promotion)
            .Then([self = framework::Self(this)](const Result<Awards>& bought) {
                // After a success the flag stays set, so the window remains until Celebrate closes
                // it. Both flags must be right before GoOn runs, as later changes of the active
                // promotion are judged by them.
                self->_isBuying = static_cast<bool>(bought);
                self->_isPaid = !bought && bought.Why() == Refusal::PaidLater;
                bought ? self->Celebrate(*bought) : self->GoOn();
                return bought.Done();
            });
    }

    // Nothing was bought, and the player hears why.
    void GoOn() {
        // The window may have gone while the purchase was under way; then its view must not be
        // touched.
        if (IsDisposed()) return;
        _close->SetActive(true);  // a gift that can't be taken can be left
        // The subscription let the end pass while the purchase ran and won't report it again, so
        // it is checked here.
        if (IsOver()) MainWindow::Close();
    }

    bool IsOver() const {
        return Profile().Promotions().Active(_promotion->Configuration().Group).Get() != _promotion;
    }

    // The offer closes after its goods were seen, so that the next one waits for that.
    void Celebrate(const Awards& awards) {
        // The member of the same name hides the free function, hence the namespace.
        game::Celebrate(Main(), awards).Then(*this, [this](Unit) { MainWindow::Close(); });
    }

    Promotion _promotion;
    Widget _close;
    bool _isBuying = false;  // then its end is no surprise
    bool _isPaid = false;    // perhaps, but the goods aren't there yet
};

}  // namespace

Window<> PromotionWindow(IMainScreenCtx& main, Promotion promotion) {
    return Make<PromotionContext>(main, std::move(promotion));
}

const NamedWindow AnyPromotion("promotion", [](auto& main) -> Window<> {
    const auto& promotions = main.GameCtx().MetaContext().State().Promotions();
    // Goes through the groups by number and opens the first active promotion. The bound has to
    // match the groups of the enum, seven in TitleOf; a group with a higher number would not be
    // found.
    for (int group = 0; group < 7; ++group) {
        if (const auto& active = promotions.Active(static_cast<PromotionGroup>(group)).Get())
            return PromotionWindow(main, active);
    }
    // With no active promotion there is no window, so whoever opens this by name has to expect
    // null.
    return nullptr;
});

}  // namespace game
