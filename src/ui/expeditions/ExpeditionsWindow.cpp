/*
 * Shows the heroes' expeditions as cards together with the common pot, and runs the actions on
 * both. Click handlers ask the expeditions controller to act and don't touch the cards themselves;
 * subscriptions to status, level and duration redraw them from the profile. On opening, the list
 * scrolls to the first card that Calls picks out. Sending a hero and calling him back go through
 * Do, which either explains a refusal or plays a sound.
 */
#include <algorithm>
#include <optional>

#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/Greyscale.h"
#include "engine/ui/ScrollView.h"
#include "meta/ReactiveTransforms.h"
#include "meta/expeditions/ExpeditionsController.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/expeditions/HeroExpeditionState.h"
#include "profile/heroes/HeroesState.h"
#include "services/AudioSystem.h"
#include "ui/expeditions/ExpeditionGoods.h"
#include "ui/screen/ExpeditionsWindows.h"
#include "ui/screen/HeroesWindows.h"
#include "ui/screen/MenuWindows.h"

namespace game {
namespace {

// Text keys for the countdown on a card, one for days and one for hours.
constexpr Show::TimeTexts AwayTime{"expeditions-in-progress-days", "expeditions-in-progress-hours"};

struct ExpeditionCardView final : View {
    Handle<engine::Greyscale> Grey;  // of the card and the portrait
    Picture Face;
    Text Name, State, Level;
    List Goods;
    // ShowStatus turns on one of the first five by status; Tell stays available throughout.
    Button Send, CallBack, Take, Train, Buy, Tell;
    Widget Lock, Away, TrainNews, Trip, Back;
    Text Timer, Hours;  // until he is back; how long he will be away
};
COMPONENT(ExpeditionCardView, Grey, Face, Name, State, Level, Goods, Send, CallBack, Take, Train, Buy, Tell,
          Lock, Away, TrainNews, Trip, Back, Timer, Hours)

struct ExpeditionsView final : View {
    Handle<ResourcesInfoView> Resources;
    Widget Pot;
    Text PotTotal, PotRate;
    Picture PotFill;
    Button TakePot;
    Handle<engine::ScrollView> Scroll;
    List Heroes;
};
COMPONENT(ExpeditionsView, Resources, Pot, PotTotal, PotRate, PotFill, TakePot, Scroll, Heroes)

// Who is away and what he'll bring, who could go, and the pot of coins that fills by itself.
class ExpeditionsContext final : public MainWindow<ExpeditionsView> {
public:
    explicit ExpeditionsContext(IMainScreenCtx& main) : MainWindow(main, "views/expeditions/expeditions") {}

private:
    using Expedition = std::shared_ptr<HeroExpeditionState>;

    const ExpeditionsState& Expeditions() const { return Profile().Expeditions(); }

    void OnOpen(Handle<ExpeditionsView> view, Scope& scope) override {
        Show::Balances(scope, Profile(), view->Resources);
        BindPot(*view, scope);
        // Filled by the row callback through a reference and read right after the list is built,
        // so the rows have to be bound during that call.
        Handle<ExpeditionCardView> first;
        Show::List<ExpeditionCardView>(scope, Expeditions().Expeditions(), view->Heroes,
                                       [&, this](const Expedition& one, auto card, auto& ofCard) {
                                           BindHero(one, card, ofCard);
                                           // Cards arrive in list order and the first match is
                                           // kept. With a Ready hero before a Finished one, the
                                           // Ready one is refused, because somebody is back, and
                                           // the list scrolls to the second card.
                                           if (!first && Calls(*one)) first = card;
                                       });
        // When no card calls, first stays empty and the list keeps its starting position.
        if (first) view->Scroll->Show(first->Owner());
    }

    // Who is back; without any, who could go. Where nobody could go, also who could be met.
    bool Calls(const HeroExpeditionState& expedition) const {
        // Reads the statuses of the whole list afresh for each card, so the answer doesn't depend
        // on which cards are already bound.
        const auto isAny = [this](ExpeditionStatus status) {
            return std::ranges::any_of(Expeditions().Expeditions(),
                                       [status](const auto& one) { return one->Status().Get() == status; });
        };
        switch (expedition.Status().Get()) {
            case ExpeditionStatus::Finished: return true;
            case ExpeditionStatus::Ready: return !isAny(ExpeditionStatus::Finished);
            // Covers heroes who are away or locked. One who is owned doesn't call, since he can
            // neither be sent now nor be met.
            default: return !expedition.Hero().Owned().Get() && !isAny(ExpeditionStatus::Ready);
        }
    }

    void BindPot(const ExpeditionsView& view, Scope& scope) {
        // Ignores the value it is given and reads both total and maximum again, so that one
        // function can serve both subscriptions below.
        const auto show = [this, &view](std::int32_t) {
            const std::int32_t most = Expeditions().CommonMax().Get(),
                               total = Expeditions().CommonTotal().Get();
            view.Pot->SetActive(most > 0);
            // Without a maximum the pot is hidden, and leaving here also avoids a division by
            // zero. A total of 30 out of 120 gives the text 30/120 and a fill of 0.25.
            if (most < 1) return;
            view.PotTotal->SetText(std::to_string(total) + "/" + std::to_string(most));
            view.PotFill->SetFillAmount(static_cast<float>(total) / static_cast<float>(most));
            framework::Localize(*view.PotRate, "expeditions-in-hour", Expeditions().CommonHourReward().Get());
        };
        Expeditions().CommonTotal().Subscribe(scope, show);
        Expeditions().CommonMax().Subscribe(scope, show);
        // An unopened pot can't be tapped but stays visible; its visibility depends on the maximum
        // alone.
        Expeditions().CommonUnlocked().Subscribe(
            scope, [take = view.TakePot](bool open) { take->SetInteractable(open); });
        Subscribe(view.TakePot->Clicked, scope,
                  [this] { ShowReceived(Main(), Meta().Expeditions().TakeCommon()); });
    }

    void BindHero(const Expedition& expedition, Handle<ExpeditionCardView> card, Scope& scope) {
        IHeroState& hero = expedition->Hero();
        const auto& ui = Game().GameConfig().View().UI;
        card->Face->SetSprite(GetHeroPortrait(ui, hero.Configuration().Portrait));
        framework::Localize(*card->Name, hero.Configuration().NameKey);
        // Belongs to the goods of the current tier. It is emptied at each level change before new
        // goods are listed, and released with the card's scope.
        const auto ofTier = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        hero.Level().Subscribe(scope, [this, &hero, card, ofTier, &ui](std::int32_t level) {
            ofTier->Dispose();
            ShowLevel(hero, level, *card->Level);
            // TierNow may give null for a hero who has reached no tier; then no goods are listed.
            if (const auto* tier = Expeditions().TierNow(hero)) ShowGoods(*ofTier, *tier, ui, card->Goods);
        });
        // In seconds, as a 64-bit number to match the duration it is subtracted from below.
        const std::int64_t whole = hero.Configuration().ExpeditionTime;
        framework::Localize(*card->Hours, "expeditions-for-time", whole / 3600);
        // CurrentDuration is the time already spent, so the countdown needs the remainder: 7200 in
        // all with 1800 spent leaves 5400.
        Show::TimeLeft(
            scope, Derive([whole](std::int64_t away) { return whole - away; }, expedition->CurrentDuration()),
            AwayTime, card->Timer);
        Show::Visible(scope, Meta().Transforms().BuildHeroUpgradeAvailable(hero), card->TrainNews);
        // The one place where a status change reaches the card. The handlers below change the
        // profile and leave the buttons to this subscription.
        expedition->Status().Subscribe(scope, [card](ExpeditionStatus status) { ShowStatus(*card, status); });

        // The same tap that sends him must not call him back: the two stand apart.
        Subscribe(card->Send->Clicked, scope,
                  [this, &hero] { Do(Meta().Expeditions().StartExpedition(hero), "hero_sent"); });
        Subscribe(card->CallBack->Clicked, scope,
                  [this, &hero] { Do(Meta().Expeditions().FinishExpedition(hero), "hero_back"); });
        // Doesn't go through Do: the sound plays before the expedition is completed, and the
        // result goes to ShowReceived.
        Subscribe(card->Take->Clicked, scope, [this, &hero] {
            Game().Audio().PlaySound("hero_back");
            ShowReceived(Main(), Meta().Expeditions().CompleteExpedition(hero));
        });
        // The windows opened below take shared ownership of the hero, while the expedition gives
        // out a plain reference, so the matching pointer is looked up once here.
        const auto shown = HeroOf(hero);
        Subscribe(card->Tell->Clicked, scope,
                  [this, shown] { ExpeditionWindow(Main(), shown)->Open(*this); });
        Subscribe(card->Train->Clicked, scope, [this, shown] { HeroWindow(Main(), shown)->Open(*this); });
        Subscribe(card->Buy->Clicked, scope, [this, shown] { HeroesWindow(Main(), shown)->Open(*this); });
    }

    // Compares addresses, not contents. The hero must be one of the profile's own objects, as the
    // search result is dereferenced at once.
    std::shared_ptr<const HeroState> HeroOf(const HeroState& hero) const {
        const auto& all = Profile().Heroes().Heroes();
        return *std::ranges::find_if(all, [&](const auto& one) { return one.get() == &hero; });
    }

    // His level, and from which one he brings more.
    void ShowLevel(IHeroState& hero, std::int32_t level, engine::Label& text) const {
        const auto next = NextTier(Expeditions().TiersFor(hero), level);
        next ? framework::Localize(text, "expeditions-level", level, *next)
             : framework::Localize(text, "expeditions-level-last", level);
    }

    // The lowest tier level above the given one, or nothing when the last tier is reached. The
    // tiers needn't be sorted: for 20, 1 and 10 at level 5, next becomes 20, skips 1 and ends at
    // 10.
    static std::optional<std::int32_t> NextTier(const std::vector<const ExpeditionsState::Tier*>& tiers,
                                                std::int32_t level) {
        std::optional<std::int32_t> next;
        for (const auto* tier : tiers) {
            // Strictly greater, so a tier reached at exactly this level doesn't count as the next.
            // For the first match value_or compares the level with itself.
            if (tier->HeroLevel > level) next = std::min(next.value_or(tier->HeroLevel), tier->HeroLevel);
        }
        return next;
    }

    // Sets each part that depends on the status, on or off, so nothing from the former status is
    // left behind. A new status has to be considered in every line here: one not named gets no
    // button and the expeditions-ready text.
    static void ShowStatus(const ExpeditionCardView& card, ExpeditionStatus status) {
        // Switches the object that holds the button, which hides it entirely instead of just
        // disabling it.
        const auto show = [](Button button, bool on) { button->Owner().SetActive(on); };
        const bool isAway = status == ExpeditionStatus::InProgress;
        show(card.Send, status == ExpeditionStatus::Ready);
        show(card.Take, status == ExpeditionStatus::Finished);
        show(card.CallBack, isAway);
        show(card.Train, status == ExpeditionStatus::UnavailableByLevel);
        show(card.Buy, status == ExpeditionStatus::NeedBuyHero);
        // Either reason to be locked greys the card and shows the lock; the state text and the
        // button tell which of the two it is.
        const bool isLocked =
            status == ExpeditionStatus::UnavailableByLevel || status == ExpeditionStatus::NeedBuyHero;
        card.Grey->SetValues(isLocked ? 0.85f : 0, isLocked ? 0.8f : 1);
        card.Back->SetActive(status == ExpeditionStatus::Finished);
        card.Away->SetActive(isAway);
        // The length of the trip matters before he leaves, so it is shown for ready and locked
        // heroes and gives way to the timer while he is away.
        card.Trip->SetActive(!isAway && status != ExpeditionStatus::Finished);
        card.Lock->SetActive(isLocked);
        const char* text = isAway                                           ? "expeditions-away"
                           : status == ExpeditionStatus::UnavailableByLevel ? "expeditions-level-required"
                           : status == ExpeditionStatus::NeedBuyHero        ? "expeditions-needbuy"
                           : status == ExpeditionStatus::Finished           ? "expeditions-back"
                                                                            : "expeditions-ready";
        framework::Localize(*card.State, text);
    }

    // The sound key is played only on success; a refusal is explained to the player and stays
    // silent.
    void Do(const Result<>& done, const char* sound) {
        if (!done) return Main().Explain(done.Why());
        Game().Audio().PlaySound(sound);
    }
};

}  // namespace

Window<> ExpeditionsWindow(IMainScreenCtx& main) { return Make<ExpeditionsContext>(main); }

const NamedWindow Expeditions("expeditions", ExpeditionsWindow);

}  // namespace game
