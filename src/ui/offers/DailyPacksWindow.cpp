/*
 * Sells two rotations of packs, daily and weekly, in one window with two tabs. OnOpen picks the
 * tab to start with, and ShowPacks then fills the shared title, timer and list from the chosen
 * rotation. What a tab binds lives in an inner scope that is disposed before the other tab is
 * bound, while the badges on the tabs live as long as the window's scope.
 */
#include <algorithm>

#include "engine/ui/Toggle.h"
#include "meta/shop/DailyPacksController.h"
#include "profile/packs/DailyPacksState.h"
#include "ui/offers/PackView.h"
#include "ui/screen/OffersWindows.h"

namespace game {
namespace {

struct DailyPacksView final : View {
    Text Title, Timer;
    Widget Tabs;
    Handle<engine::Toggle> Daily, Weekly;
    Handle<NotifyCounter> DailyNews, WeeklyNews;
    List Packs;
};
COMPONENT(DailyPacksView, Title, Timer, Tabs, Daily, Weekly, DailyNews, WeeklyNews, Packs)

constexpr Show::TimeTexts PacksTime{"wandering-vendor-duration-days", "wandering-vendor-duration-hours"};

// What is sold today, and what is sold this week.
class DailyPacksContext final : public MainWindow<DailyPacksView> {
public:
    explicit DailyPacksContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/daily-packs") {}

private:
    const DailyPacksState& Packs() const { return Profile().DailyPacks(); }

    void OnOpen(Handle<DailyPacksView> view, Scope& scope) override {
        const auto &daily = Packs().Daily().Current(), &weekly = Packs().Weekly().Current();
        // The tabs go away when just one rotation has packs, as there is nothing to switch to.
        view->Tabs->SetActive((daily.Count() > 0) == (weekly.Count() > 0));
        // A free weekly pack draws the player to the weekly tab, unless a free daily one waits as
        // well.
        const bool weekCalls =
            Packs().Weekly().IsFreePackAvailable() && !Packs().Daily().IsFreePackAvailable();
        // Daily comes first if it alone has packs, or if it has an unsold one and the week doesn't
        // call. With every daily pack sold and weekly ones there, the window starts with the week.
        const bool startsDaily = (weekly.Count() == 0 && daily.Count() > 0) ||
                                 (!weekCalls && std::ranges::any_of(daily, [](const auto& pack) {
                                     return !pack->Purchased().Get();
                                 }));
        const auto shown = Make<framework::CompositeDisposable>();
        scope.AddDisposable(shown);
        // Title, timer and list are shared by both tabs, so the old subscriptions must end first,
        // or both rotations would write to them. The captured reference stays valid because the
        // scope owns the object.
        const auto show = [this, view, &shown = *shown](bool isDaily) {
            shown.Dispose();
            ShowPacks(view, isDaily, shown);
        };
        // Only the Daily toggle is followed; when it goes off, that means weekly.
        Subscribe(view->Daily->Changed, scope, show);
        view->Daily->SetIsOnWithoutNotify(startsDaily);
        view->Weekly->SetIsOnWithoutNotify(!startsDaily);
        // The toggles were set without notifying, so the first tab has to be filled by hand.
        show(startsDaily);
        MarkGift(scope, Packs().Daily(), view->DailyNews);
        MarkGift(scope, Packs().Weekly(), view->WeeklyNews);
    }

    // Followed by the second: a rotation doesn't tell when its free pack is taken.
    void MarkGift(Scope& scope, const PackRotation& packs, Handle<NotifyCounter> badge) {
        Show::News(scope,
                   Derive([&packs](std::int64_t) { return packs.IsFreePackAvailable(); }, packs.Remain()),
                   badge);
    }

    void ShowPacks(Handle<DailyPacksView> view, bool isDaily, Scope& scope) {
        const PackRotation& packs = isDaily ? Packs().Daily() : Packs().Weekly();
        packs.Title().Subscribe(scope, [view, isDaily](const std::string& title) {
            const char* usual = isDaily ? "offershop-dialog-title-daily" : "offershop-dialog-title-weekly";
            // A rotation may bring its own title; an empty one falls back to the usual key of the
            // tab.
            framework::Localize(*view->Title, title.empty() ? usual : title);
        });
        Show::TimeLeft(scope, packs.Remain(), PacksTime, view->Timer);
        Show::List<PackView>(scope, packs.Current(), view->Packs,
                             [this](const auto& pack, auto card, auto& ofCard) { Bind(pack, card, ofCard); });
    }

    void Bind(const std::shared_ptr<DailyPack>& pack, Handle<PackView> card, Scope& scope) {
        const auto& row = pack->Configuration();
        framework::Localize(*card->Name, row.LocKey);
        Show::Awards(scope, Game(), Packs().GetReward(row.Name), card->Awards, &Main());
        // The state follows from the purchase alone, so a pack here is for sale or sold, but never
        // locked.
        const auto state =
            Derive([](bool sold) { return sold ? LotState::Sold : LotState::ForSale; }, pack->Purchased());
        // The lambda holds the shared pointer, so the pack outlives a rotation that drops it while
        // its card is still in use.
        SellLot(scope, Main(), card->Lot, pack->IsFree() ? Price::Film() : Price::Money(row.InAppName), state,
                [this, pack] { return Meta().DailyPacks().PurchasePack(*pack); });
    }
};

}  // namespace

Window<> DailyPacksWindow(IMainScreenCtx& main) { return Make<DailyPacksContext>(main); }

const NamedWindow DailyPacks("daily-packs", DailyPacksWindow);

}  // namespace game
