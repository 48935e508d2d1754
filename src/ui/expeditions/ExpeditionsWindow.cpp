#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/ScrollView.h"
#include "meta/ReactiveTransforms.h"
#include "meta/expeditions/ExpeditionsController.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/expeditions/HeroExpeditionState.h"
#include "profile/heroes/HeroesState.h"
#include "services/AudioSystem.h"
#include "ui/expeditions/ExpeditionGoods.h"
#include "ui/window/ExpeditionsWindows.h"
#include "ui/window/HeroesWindows.h"
#include "ui/window/MenuWindows.h"

namespace game {
namespace {

constexpr Show::TimeTexts AwayTime{"expeditions-in-progress-days", "expeditions-in-progress-hours"};

struct ExpeditionCardView final : View {
    Picture Face;
    Text Name, State;
    List Goods;
    Button Send, CallBack, Take, Train, Buy, Tell;
    Widget Lock, Away, TrainNews, Trip;
    Text Timer, Hours;  // until he is back; how long he will be away
};
COMPONENT(ExpeditionCardView, Face, Name, State, Goods, Send, CallBack, Take, Train, Buy, Tell, Lock, Away,
          TrainNews, Trip, Timer, Hours)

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
        ResourcesInfoPresenter::Bind(view->Resources, Profile(), scope);
        BindPot(*view, scope);
        Handle<ExpeditionCardView> first;
        Show::List<ExpeditionCardView>(scope, Expeditions().Expeditions(), view->Heroes,
                                       [&, this](const Expedition& one, auto card, auto& ofCard) {
                                           BindHero(one, card, ofCard);
                                           if (!first && Calls(*one)) first = card;
                                       });
        if (first) view->Scroll->Show(first->Owner());
    }

    // Who is back; without any, who could go. Where nobody could go, also who could be met.
    bool Calls(const HeroExpeditionState& expedition) const {
        const auto isAny = [this](ExpeditionStatus status) {
            return std::ranges::any_of(Expeditions().Expeditions(),
                                       [status](const auto& one) { return one->Status().Get() == status; });
        };
        switch (expedition.Status().Get()) {
            case ExpeditionStatus::Finished: return true;
            case ExpeditionStatus::Ready: return !isAny(ExpeditionStatus::Finished);
            default: return !expedition.Hero().Owned().Get() && !isAny(ExpeditionStatus::Ready);
        }
    }

    void BindPot(const ExpeditionsView& view, Scope& scope) {
        const auto show = [this, &view](std::int32_t) {
            const std::int32_t most = Expeditions().CommonMax().Get(),
                               total = Expeditions().CommonTotal().Get();
            view.Pot->SetActive(most > 0);
            if (most < 1) return;
            view.PotTotal->SetText(std::to_string(total) + "/" + std::to_string(most));
            view.PotFill->SetFillAmount(static_cast<float>(total) / static_cast<float>(most));
            framework::Localize(*view.PotRate, "expeditions-in-hour", Expeditions().CommonHourReward().Get());
        };
        Expeditions().CommonTotal().Subscribe(scope, show);
        Expeditions().CommonMax().Subscribe(scope, show);
        Expeditions().CommonUnlocked().Subscribe(
            scope, [take = view.TakePot](bool open) { take->SetInteractable(open); });
        Subscribe(view.TakePot->Clicked, scope,
                  [this] { ShowReceived(Main(), Meta().Expeditions().TakeCommon()); });
    }

    void BindHero(const Expedition& expedition, Handle<ExpeditionCardView> card, Scope& scope) {
        IHeroState& hero = expedition->Hero();
        const auto& ui = Game().GameConfig().View().UI;
        card->Face->SetSprite(GetHeroPortraitThumb(ui, hero.Configuration().PortraitThumb));
        framework::Localize(*card->Name, hero.Configuration().NameKey);
        const auto ofTier = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        hero.Level().Subscribe(scope, [this, &hero, card, ofTier, &ui](std::int32_t) {
            ofTier->Dispose();
            if (const auto* tier = Expeditions().TierNow(hero)) ShowGoods(*ofTier, *tier, ui, card->Goods);
        });
        const std::int64_t whole = hero.Configuration().ExpeditionTime;
        framework::Localize(*card->Hours, "expeditions-for-time", whole / 3600);
        Show::TimeLeft(
            scope, Derive([whole](std::int64_t away) { return whole - away; }, expedition->CurrentDuration()),
            AwayTime, card->Timer);
        Show::Visible(scope, Meta().Transforms().BuildHeroUpgradeAvailable(hero), card->TrainNews);
        expedition->Status().Subscribe(scope, [card](ExpeditionStatus status) { ShowStatus(*card, status); });

        // The same tap that sends him must not call him back: the two stand apart.
        Subscribe(card->Send->Clicked, scope,
                  [this, &hero] { Do(Meta().Expeditions().StartExpedition(hero), "hero_sent"); });
        Subscribe(card->CallBack->Clicked, scope,
                  [this, &hero] { Do(Meta().Expeditions().FinishExpedition(hero), "hero_back"); });
        Subscribe(card->Take->Clicked, scope, [this, &hero] {
            Game().Audio().PlaySound("hero_back");
            ShowReceived(Main(), Meta().Expeditions().CompleteExpedition(hero));
        });
        const auto shown = HeroOf(hero);
        Subscribe(card->Tell->Clicked, scope,
                  [this, shown] { ExpeditionWindow(Main(), shown)->Open(*this); });
        Subscribe(card->Train->Clicked, scope, [this, shown] { HeroWindow(Main(), shown)->Open(*this); });
        Subscribe(card->Buy->Clicked, scope, [this, shown] { HeroesWindow(Main(), shown)->Open(*this); });
    }

    std::shared_ptr<const HeroState> HeroOf(const HeroState& hero) const {
        const auto& all = Profile().Heroes().Heroes();
        return *std::ranges::find_if(all, [&](const auto& one) { return one.get() == &hero; });
    }

    static void ShowStatus(const ExpeditionCardView& card, ExpeditionStatus status) {
        const auto show = [](Button button, bool on) { button->Owner().SetActive(on); };
        const bool isAway = status == ExpeditionStatus::InProgress;
        show(card.Send, status == ExpeditionStatus::Ready);
        show(card.Take, status == ExpeditionStatus::Finished);
        show(card.CallBack, isAway);
        show(card.Train, status == ExpeditionStatus::UnavailableByLevel);
        show(card.Buy, status == ExpeditionStatus::NeedBuyHero);
        card.Away->SetActive(isAway);
        card.Trip->SetActive(!isAway && status != ExpeditionStatus::Finished);
        card.Lock->SetActive(status == ExpeditionStatus::UnavailableByLevel ||
                             status == ExpeditionStatus::NeedBuyHero);
        const char* text = isAway                                           ? "expeditions-away"
                           : status == ExpeditionStatus::UnavailableByLevel ? "expeditions-level-required"
                           : status == ExpeditionStatus::NeedBuyHero        ? "expeditions-needbuy"
                           : status == ExpeditionStatus::Finished           ? "expeditions-back"
                                                                            : "expeditions-ready";
        framework::Localize(*card.State, text);
    }

    void Do(const Result<>& done, const char* sound) {
        if (!done) return Main().Explain(done.Why());
        Game().Audio().PlaySound(sound);
    }
};

}  // namespace

Window<> ExpeditionsWindow(IMainScreenCtx& main) { return Make<ExpeditionsContext>(main); }

const NamedWindow Expeditions("expeditions", ExpeditionsWindow);

}  // namespace game
