/*
 * Shows a ladder of packs that are sold in a fixed order and keeps the next one in view. Each row
 * derives its state from its pack, and a purchase makes the list scroll on to the first unsold
 * pack. A tap on a locked pack scrolls there too and makes that card jump. The window closes when
 * the offer ends or when no pack can be bought any more. Finding a card relies on the cards being
 * in the same order as the packs.
 */
#include <algorithm>

#include "engine/tween/SceneTweens.h"
#include "engine/ui/ScrollView.h"
#include "meta/shop/LadderPacksController.h"
#include "profile/packs/LadderPacksState.h"
#include "ui/offers/EndsPolitely.h"
#include "ui/offers/PackView.h"
#include "ui/screen/OffersWindows.h"

namespace game {
namespace {

struct LadderRowView final : View {
    Handle<PackView> Pack;
    Widget StepStart;  // above the first pack of each step but the first
};
COMPONENT(LadderRowView, Pack, StepStart)

struct LadderView final : View {
    Handle<ResourcesInfoView> Resources;
    Text Timer;
    List Packs;
    Handle<engine::ScrollView> Scroll;
};
COMPONENT(LadderView, Resources, Timer, Packs, Scroll)

constexpr Show::TimeTexts LadderTime{"wandering-vendor-duration-days", "wandering-vendor-duration-hours"};

// Packs that are bought one after the other, step by step.
class LadderContext final : public MainWindow<LadderView> {
public:
    explicit LadderContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/ladder") {}

private:
    using Pack = std::shared_ptr<LadderPack>;

    const LadderPacksState& Ladder() const { return Profile().LadderPacks(); }

    void OnOpen(Handle<LadderView> view, Scope& scope) override {
        _view = view;
        EndsPolitely(scope, Main(), Ladder().Available(), [this] { Close(); });
        Show::Balances(scope, Profile(), view->Resources);
        Show::TimeLeft(scope, Ladder().ResetsIn(), LadderTime, view->Timer);
        Show::List<LadderRowView>(
            scope, Ladder().Packs(), view->Packs,
            [this](const auto& pack, auto row, auto& ofRow) { Bind(pack, row, ofRow); });
        // This also closes the window after the last purchase, or right at the start if there is
        // nothing to buy.
        Ladder().CanBuyAnyPack().Subscribe(scope, [this](bool any) {
            if (!any) Close();
        });
        // The rows must exist by now, since Next looks for their cards in the view.
        ShowNext();
    }

    void Bind(const Pack& pack, Handle<LadderRowView> row, Scope& scope) {
        const auto card = row->Pack;
        const auto& rules = pack->Configuration();
        // With step indices 0, 0, 1 only the third row gets the mark.
        row->StepStart->SetActive(StartsStep(pack));
        // The index counts from zero and the name from one: LotIndex 0 is shown as 1.
        framework::Localize(*card->Name, rules.LocKey, rules.LotIndex + 1);
        Show::Awards(scope, Game(), Ladder().GetReward(rules.Name), card->Awards, &Main());
        Sell(scope, Main(), card->Lot->Buy, PriceOf(rules),
             [this, pack] { return Meta().LadderPacks().PurchasePack(*pack); });
        Subscribe(card->Lot->Locked->Clicked, scope, [this] { PointToNext(); });
        // Only changes are followed. The present value would make the list scroll for each row
        // while it is still being built; OnOpen does the first scroll itself.
        pack->Purchased().SubscribeChanges(scope, [this](bool) { ShowNext(); });
        Derive(
            [](bool available, bool locked, bool sold) {
                // Sold goes before the other two, so a bought pack never looks locked, whatever
                // its other properties say.
                if (sold) return LotState::Sold;
                return available && !locked ? LotState::ForSale : LotState::Locked;
            },
            pack->Available(), pack->Locked(), pack->Purchased())
            .Subscribe(scope, [lot = card->Lot](LotState now) { lot->Show(now); });
    }

    // Free wins over any cost in the row, and gems win over money: a GemsCost of 50 gives a price
    // in gems, 0 one by the InAppName.
    static Price PriceOf(const LadderPack::Row& row) {
        if (row.IsFree) return {};
        return row.GemsCost > 0 ? Price::Gems(row.GemsCost) : Price::Money(row.InAppName);
    }

    // While the ladder begins anew, those after it aren't there yet.
    bool StartsStep(const Pack& pack) const {
        const auto& packs = Ladder().Packs();
        const auto at = std::ranges::find(packs, pack);
        return at != packs.begin() &&
               (*std::prev(at))->Configuration().StepIndex != pack->Configuration().StepIndex;
    }

    // The card of the pack that can be bought now, or one farther on.
    Handle<PackView> Next(std::size_t ahead = 0) const {
        // The first unsold pack in ladder order. If all are sold this is the end, and the place
        // then lies past the last card.
        const auto next =
            std::ranges::find_if(Ladder().Packs(), [](const Pack& pack) { return !pack->Purchased().Get(); });
        std::vector<PackView*> cards;
        _view->Owner().GetComponentsInChildren(cards);
        const auto place = static_cast<std::size_t>(next - Ladder().Packs().begin()) + ahead;
        // The result is null when there is no such card, for example one ahead of the last pack,
        // so callers have to check it.
        return place < cards.size() ? cards[place] : nullptr;
    }

    // With the one that it leads to.
    void ShowNext() {
        // The farther card goes first and the next one second, so the pack to buy now has the last
        // word on where the list stands.
        for (const std::size_t ahead : {1, 0}) {
            if (const auto card = Next(ahead)) _view->Scroll->Show(card->Owner());
        }
    }

    // The one that has to be bought first jumps.
    void PointToNext() {
        ShowNext();
        // Next is null once everything is sold; then nothing jumps.
        if (const auto next = Next())
            engine::PunchScale(next->Owner(), glm::vec3(0.08f), 0.4f, 3).SetRealTime();
    }

    Handle<LadderView> _view;
};

}  // namespace

Window<> LadderWindow(IMainScreenCtx& main) { return Make<LadderContext>(main); }

const NamedWindow Ladder("ladder", LadderWindow);

}  // namespace game
