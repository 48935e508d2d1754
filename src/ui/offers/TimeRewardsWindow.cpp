/*
 * Shows what has accrued during idle time and lets the player collect it, either plainly or for a
 * film with a larger yield. Opening the window ties the view to the idle state, so the clock, the
 * rates, the amounts and the buttons follow the profile as long as the scope lives. Both buttons
 * share one path through Sell into the meta controller. The window itself changes nothing in the
 * profile, and it closes only once a collection has succeeded.
 */
#include "meta/common/MetaCommonController.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/idle/IdleState.h"
#include "ui/screen/OffersWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct TimeRewardsView final : View {
    Text GameTime, RateCoins, RateMaterials;
    Picture Full;  // how much of the longest time has passed
    Handle<AwardEntryUIView> Coins;
    List Awards;  // the materials, behind the coins
    Handle<PriceButton> Take, TakeMore;
    Text More;  // what the film adds
    Widget Unavailable;
};
COMPONENT(TimeRewardsView, GameTime, RateCoins, RateMaterials, Full, Coins, Awards, Take, TakeMore, More,
          Unavailable)

// What has piled up while the player was away.
class TimeRewardsContext final : public MainWindow<TimeRewardsView> {
public:
    explicit TimeRewardsContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/time-rewards") {}

private:
    void OnOpen(Handle<TimeRewardsView> view, Scope& scope) override {
        const IdleState& idle = Profile().Idle();
        // The two sources are joined so that the buttons and the notice are set in one step. With
        // a reward and ads switched off, Take is hidden and TakeMore is the one button left; with
        // no reward both are hidden and the notice shows.
        Derive([](bool available, bool noFilms) { return std::pair(available, noFilms); },
               idle.TimeRewardAvailable(), Profile().BattlePass().AdsDisabled())
            .Subscribe(scope, [view](const auto& now) {
                const auto [available, noFilms] = now;
                view->Unavailable->SetActive(!available);
                view->Take->SetActive(available && !noFilms);
                view->TakeMore->SetActive(available);
            });
        idle.TimeRewardDuration().Subscribe(scope, [this, view](std::int64_t seconds) {
            // Pads to two digits, so 5 becomes "05" and 12 stays "12".
            const auto two = [](std::int64_t number) {
                return (number < 10 ? "0" : "") + std::to_string(number);
            };
            // Hours are not wrapped into days: 3725 seconds give 01, 02 and 05, and 90000 seconds
            // give 25 hours.
            framework::Localize(*view->GameTime, "dialog-timerewards-desc", two(seconds / 3600),
                                two(seconds % 3600 / 60), two(seconds % 60));
            // Both sides become floats first, because an integer division would keep the bar at 0
            // until the longest time was reached. That constant has to be above zero.
            view->Full->SetFillAmount(static_cast<float>(seconds) /
                                      static_cast<float>(Rules().Constants.TimeRewardMaxDuration));
        });
        framework::Localize(*view->More, "time-rewards-more", Rules().Constants.TimeRewardAdMultiplier);
        ShowRate(scope, idle.TimeRewardSoftPerHour(), view->RateCoins);
        ShowRate(scope, idle.TimeRewardMaterialsPerHour(), view->RateMaterials);
        ShowAwards(view, scope);
        SellFor(false, view->Take, scope);
        SellFor(true, view->TakeMore, scope);
    }

    static void ShowRate(Scope& scope, const framework::ReadOnlyProperty<std::int32_t>& rate, Text text) {
        rate.Subscribe(scope, [text](std::int32_t now) {
            // The rate is a whole number, so anything under one per hour arrives as 0 or less; it
            // gets a text of its own instead of a number.
            if (now < 1) {
                framework::Localize(*text, "time-rewards-random");
            } else {
                framework::Localize(*text, "time-rewards-h", now);
            }
        });
    }

    // The cells stay while the numbers grow.
    void ShowAwards(Handle<TimeRewardsView> view, Scope& scope) {
        const TimeRewardState& reward = Profile().Idle().TimeReward();
        // The 1 only serves to build an award whose look can be shown. The real amount comes from
        // the property beside it.
        ShowAward(SoftCurrencyAward{1}, reward.Soft(), view->Coins, scope);
        Show::List<AwardEntryUIView>(
            scope, reward.Materials(), view->Awards, [this](const auto& material, auto cell, auto& ofCell) {
                ShowAward(MaterialAward{material->Material(), 1}, material->Count(), cell, ofCell);
            });
    }

    void ShowAward(Award award, const framework::ReadOnlyProperty<std::int32_t>& count,
                   Handle<AwardEntryUIView> cell, Scope& scope) {
        // Show::Award has to run first: it writes "x1" and, unless the cell forces its count,
        // hides the label. The next two lines turn the label on again and replace the text with
        // the live number.
        Show::Award(scope, Game(), std::move(award), cell, &Main());
        cell->Count->Owner().SetActive(true);
        count.Subscribe(scope, [cell](std::int32_t now) { cell->Count->SetText("x" + std::to_string(now)); });
    }

    void SellFor(bool withFilm, Handle<PriceButton> button, Scope& scope) {
        // The flag picks the price and is also passed on to the controller, so what was paid and
        // what is granted cannot disagree.
        Sell(scope, Main(), button, withFilm ? Price::Film() : Price(), [this, withFilm] {
            return Meta().Common().CollectTimeReward(withFilm).Then(
                [self = framework::Self(this)](const Result<Awards>& taken) {
                    // A failure leaves the window open, and the result is handed back unchanged so
                    // that Sell still receives it.
                    if (taken) self->Close();
                    return taken;
                });
        });
    }
};

}  // namespace

Window<> TimeRewardsWindow(IMainScreenCtx& main) { return Make<TimeRewardsContext>(main); }

const NamedWindow TimeRewards("time-rewards", TimeRewardsWindow);

}  // namespace game
