/*
 * Shows the running season as a road of levels, each with a free and a paid reward, and after them
 * a reward that can be earned repeatedly. OnOpen binds the view to the battle pass state; taps go
 * to the controller, and the cells change when the subscribed properties do, not in the tap
 * itself. An opening for a season that isn't noted yet starts at the far end and scrolls back
 * under a skip button. Other openings go straight to the next level with something to take, and
 * may lead on to the purchase window.
 */
#include <algorithm>

#include "configuration/constants/Constants.h"
#include "engine/core/Text.h"
#include "engine/services/Platform.h"
#include "engine/ui/Greyscale.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "meta/battlepass/BattlePassController.h"
#include "meta/common/MetaCommonController.h"
#include "profile/battlepass/BattlePassState.h"
#include "ui/offers/EndsPolitely.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/AwardWords.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

// One reward cell, used for both rewards of a level and for the endless one. Whoever binds it
// keeps exactly one of Available, Locked and Taken visible.
struct PassRewardView final : View {
    Handle<AwardEntryUIView> Award;
    engine::Handle<engine::Button> Button;
    Handle<engine::Greyscale> Goods;
    Widget Available, Locked, Taken;
};
COMPONENT(PassRewardView, Award, Button, Goods, Available, Locked, Taken)

struct PassLevelView final : View {
    Text Level;
    Widget Reached, Ahead;  // its badge, and its piece of the road
    Handle<PassRewardView> Free, Paid;
    Widget Next;  // can be opened for gems
    Handle<PriceButton> Buy;
};
COMPONENT(PassLevelView, Level, Reached, Ahead, Free, Paid, Next, Buy)

struct PassView final : View {
    Picture Season;
    Text Title, Description, Timer, Level, Kills;
    Widget Endless;  // in place of the level after the last one
    Picture Progress;
    List Levels;
    Handle<PassRewardView> EndlessReward;
    Text EndlessCount;
    Handle<engine::ScrollView> Scroll;
    Button Purchase, Upgrade;
    Handle<ResourcesInfoView> Resources;
    Button Skip;  // covers everything while the season introduces itself
};
COMPONENT(PassView, Season, Title, Description, Timer, Level, Kills, Endless, Progress, Levels, EndlessReward,
          EndlessCount, Scroll, Purchase, Upgrade, Resources, Skip)

constexpr Show::TimeTexts SeasonTime{"battlepass-ends-days-n", "battlepass-ends-hours-n"};

// The season: its levels, and what each brings to everybody and to those who bought the pass.
class BattlePassContext final : public MainWindow<PassView> {
public:
    explicit BattlePassContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/battle-pass") {}

private:
    const BattlePassState& Pass() const { return Profile().BattlePass(); }

    void OnOpen(Handle<PassView> view, Scope& scope) override {
        _view = view;
        EndsPolitely(scope, Main(), Pass().Available(), [this] { Close(); });
        // CurrentBattlePass is dereferenced from here on, also in BindEndless and IsNewSeason, so
        // nothing more may be bound without an available season.
        if (!Pass().Available().Get()) return;
        const auto& season = *Pass().CurrentBattlePass().Get();
        view->Season->SetSprite(season.NameLocKey);
        framework::Localize(*view->Title, season.NameLocKey);
        framework::Localize(*view->Description, season.DescLocKey);
        Show::TimeLeft(scope, Pass().EndsIn(), SeasonTime, view->Timer);
        Show::Balances(scope, Profile(), view->Resources);
        // After the last level the number gives way to the Endless widget. With 30 of 50 mobs
        // killed the text reads "30/50".
        Pass().LevelInformation().Subscribe(scope, [view](const BattlePassLevelInformation& now) {
            view->Level->Owner().SetActive(!now.InfiniteStepReached);
            view->Endless->SetActive(now.InfiniteStepReached);
            view->Level->SetText(std::to_string(now.Level));
            view->Kills->SetText(std::to_string(now.MobsKilled) + "/" + std::to_string(now.MobsRequired));
            view->Progress->SetFillAmount(now.Progress);
        });
        OpenOnClick(view->Purchase, scope, *this, [this] { return BattlePassPurchaseWindow(Main()); });
        OpenOnClick(view->Upgrade, scope, *this, [this] { return BattlePassUpgradeWindow(Main()); });
        // The status is optional. Default offers the purchase and Normal the upgrade; with another
        // status, or none, both buttons are hidden.
        Pass().Status().Subscribe(scope, [view](const std::optional<BattlePassStatus>& now) {
            view->Purchase->Owner().SetActive(now == BattlePassStatus::Default);
            view->Upgrade->Owner().SetActive(now == BattlePassStatus::Normal);
        });
        Show::List<PassLevelView>(
            scope, _steps, view->Levels,
            [this](const auto& step, auto row, auto& ofRow) { BindLevel(*step, row, ofRow); });
        BindEndless(view, scope);
        // The question has a side effect: it notes the season as introduced. So it is asked once,
        // and the answer is kept for OnOpened.
        _introduces = IsNewSeason();
        view->Skip->Owner().SetActive(_introduces);
        // The introduction needs the view at the far end before the window is open, because
        // IntroduceSeason scrolls from there. The other branch needs _rows, which the list above
        // has filled.
        _introduces ? view->Scroll->Show(view->EndlessReward->Owner()) : ShowNextLevel();
    }

    // ---- rewards

    void BindLevel(BattlePassStep& step, Handle<PassLevelView> row, Scope& scope) {
        // A row must have the same index as its step: ShowNextLevel looks for a step and then
        // scrolls to the row with that number.
        _rows.push_back(row);
        row->Level->SetText(std::to_string(step.Level()));
        // A level counts as reached when its free reward is available, whether or not the pass was
        // bought. Tap uses the same test.
        Show::Visible(scope, step.Free().Available(), row->Reached);
        step.Free().Available().Subscribe(scope,
                                          [ahead = row->Ahead](bool reached) { ahead->SetActive(!reached); });
        BindReward(step, step.Free(), row->Free, scope);
        BindReward(step, step.Paid(), row->Paid, scope);
        Show::Visible(scope, step.NextToUnlock(), row->Next);
        // The price comes from this step, but the purchase call names none; the controller decides
        // which step is current.
        Sell(scope, Main(), row->Buy, Price::Gems(step.UnlockCost()),
             [this] { return Meta().BattlePass().BuyCurrentStep(); });
    }

    void BindReward(BattlePassStep& step, BattlePassReward& reward, Handle<PassRewardView> cell,
                    Scope& scope) {
        ShowAward(reward.Award(), cell, scope);
        // Both subscriptions share this function. It ignores the value it is given and reads both
        // properties again, so it doesn't matter which of them changes first.
        const auto show = [&reward, cell](bool) {
            const bool taken = reward.Taken().Get(), available = reward.Available().Get();
            cell->Taken->SetActive(taken);
            cell->Available->SetActive(available && !taken);
            cell->Locked->SetActive(!available && !taken);
            cell->Goods->SetValues(taken ? 0.5f : 0, taken ? 0.7f : 1);
        };
        reward.Taken().Subscribe(scope, show);
        reward.Available().Subscribe(scope, show);
        Subscribe(cell->Button->Clicked, scope, [this, &step, &reward] { Tap(step, reward); });
    }

    // The order of the checks decides the answer: a taken reward is refused before its
    // availability is looked at, and only one that can't be had yet leads to an explanation or to
    // information on the award.
    void Tap(BattlePassStep& step, BattlePassReward& reward) {
        if (reward.Taken().Get()) return Main().Explain(Refusal::AlreadyDone);
        if (reward.Available().Get()) return Take(step, reward);
        const Award award = Meta().Common().GetAward(reward.Award());
        const bool isReached = step.Free().Available().Get();
        // Only a paid reward can get here on a reached level, as a free one would have been
        // available and taken above. So what is lacking is the pass, and the message says what it
        // would bring.
        if (isReached) return Main().Refuse("pass-needed", InWords(Game(), {award}));
        if (const auto more = InformationOn(award, Main())) {
            more->Open(*this);
        } else {
            Main().Refuse("pass-locked");
        }
    }

    void Take(BattlePassStep& step, BattlePassReward& reward) {
        const auto taken = Meta().BattlePass().TakeReward(reward);
        if (!taken) return Main().Explain(taken.Why());
        // The reward doesn't say which side it is on, so its address is compared with that of the
        // paid one. This needs the step's own object, not a copy.
        const bool isPaid = &reward == &step.Paid();
        // Side and level are noted now, while further offers wait until the awards window is done.
        AwardsWindow(Main(), *taken)->Open(*this).Then(*this, [this, isPaid, level = reward.Index()](Unit) {
            OfferMore(isPaid, level);
        });
    }

    // Some levels are a good moment to speak of what else there is.
    void OfferMore(bool isPaid, std::int32_t level) {
        // An empty status equals no value and is less than each of them, so neither offer below is
        // made without a status.
        const auto status = Pass().Status().Get();
        const auto* season = Pass().CurrentBattlePass().Get();
        // The season may have ended while the awards were on show, so it is fetched again and may
        // be null.
        if (!season) return;
        if (status == BattlePassStatus::Default && level == season->PopupPurchaseStep) {
            BattlePassPurchaseWindow(Main())->Open(*this);
        } else if (status > BattlePassStatus::Default && isPaid && level == season->PopupNextSeasonStep) {
            NextSeasonsWindow(Main())->Open(*this);
        }
    }

    // What every further block of kills brings after the last level.
    void BindEndless(Handle<PassView> view, Scope& scope) {
        const auto cell = view->EndlessReward;
        ShowAward(Pass().CurrentBattlePass().Get()->InfiniteStepReward, cell, scope);
        // This reward is earned again with further kills, so it switches between available and
        // locked and is never marked as taken.
        cell->Taken->SetActive(false);
        // The count appears from two upwards: one waiting reward shows no number, three show "x3".
        Pass().InfiniteStepsAvailable().Subscribe(scope, [view, cell](std::int32_t waiting) {
            cell->Available->SetActive(waiting > 0);
            cell->Locked->SetActive(waiting <= 0);
            view->EndlessCount->Owner().SetActive(waiting > 1);
            view->EndlessCount->SetText("x" + std::to_string(waiting));
        });
        Subscribe(cell->Button->Clicked, scope, [this] {
            // The number is read again at the tap, as it may have changed since the cell was
            // bound.
            if (Pass().InfiniteStepsAvailable().Get() <= 0) return Main().Refuse("pass-locked");
            const auto taken = Meta().BattlePass().TakeInfiniteStep();
            if (!taken) return Main().Explain(taken.Why());
            AwardsWindow(Main(), *taken)->Open(*this);
        });
    }

    void ShowAward(const std::string& award, Handle<PassRewardView> cell, Scope& scope) {
        Show::Award(scope, Game(), Meta().Common().GetAward(award), cell->Award);
    }

    // ---- where it opens

    // Each season passes by once, from its last reward to the first.
    bool IsNewSeason() const {
        constexpr const char* Introduced = "BP_Scrolled";
        auto& memory = engine::Platform::Current().Memory;
        const auto& season = Pass().CurrentBattlePass().Get()->Name;
        // The memory holds a single name, that of the season introduced last. Another name
        // replaces it, so the introduction plays once and then waits for the next season.
        if (engine::SameIgnoringCase(memory.GetText(Introduced), season)) return false;
        memory.SetText(Introduced, season);
        return true;
    }

    // The first level that still has something for the player, with its neighbours.
    void ShowNextLevel() {
        // Without the pass only free rewards count. With it, a level is also open while its paid
        // reward is untaken.
        const bool isBought = Pass().Purchased().Get();
        const auto next = std::ranges::find_if(_steps, [isBought](const auto& step) {
            return !step->Free().Taken().Get() || (isBought && !step->Paid().Taken().Get());
        });
        const auto place = static_cast<std::size_t>(next - _steps.begin());
        // Near the end the endless reward is shown instead. With 10 rows that begins at place 8,
        // and it also covers the case that nothing is left, where place equals the number of
        // steps.
        if (place + 2 >= _rows.size()) return _view->Scroll->Show(_view->EndlessReward->Owner());
        // Two calls bring the neighbours into view: for place 5 first row 7, then row 4. For place
        // 0 the subtraction is capped, so it is row 2 and then row 0, and the unsigned index can't
        // wrap.
        _view->Scroll->Show(_rows[place + 2]->Owner());
        _view->Scroll->Show(_rows[place - std::min<std::size_t>(place, 1)]->Owner());
    }

    void OnOpened() override {
        // The introduction has this opening to itself: it returns before the note below is
        // touched, so the purchase offer is left for a later one.
        if (_introduces) return IntroduceSeason();
        auto& memory = engine::Platform::Current().Memory;
        constexpr const char* Offered = configuration::Constants::Meta::BATTLEPASS_POPUP;
        if (Pass().Status().Get() != BattlePassStatus::Default || memory.GetInt(Offered) > 0) return;
        memory.SetInt(Offered, 1);
        // UseTodaysOffer uses up the day's offer when it agrees, so it is asked last, after all
        // other conditions hold.
        if (UseTodaysOffer(Main())) BattlePassPurchaseWindow(Main())->Open(*this);
    }

    // A tap ends it.
    void IntroduceSeason() {
        // Half a second of rest and 6.5 seconds of scrolling, in real time. Skip stays active
        // until completion, so the list can't be used meanwhile.
        const auto scroll = engine::ScrollTo(*_view->Scroll, {0, 1}, 6.5f)
                                .SetDelay(0.5f)
                                .SetEase(engine::Easing::InOutCubic)
                                .SetRealTime()
                                .OnComplete([skip = _view->Skip] { skip->Owner().SetActive(false); });
        Add(framework::AsDisposable(scroll));
        // Completing the tween, rather than stopping it, puts the list at its goal and runs the
        // handler that removes Skip.
        Subscribe(_view->Skip->Pressed, *this, [scroll] { scroll.Complete(); });
    }

    const BattlePassState::StepList _steps = Pass().Steps();  // also while it closes at the season's end
    Handle<PassView> _view;
    std::vector<Handle<PassLevelView>> _rows;  // as the steps
    bool _introduces = false;
};

}  // namespace

Window<> BattlePassWindow(IMainScreenCtx& main) { return Make<BattlePassContext>(main); }

const NamedWindow BattlePass("battle-pass", BattlePassWindow);

}  // namespace game
