#include <optional>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "configuration/view/AudioConfiguration.h"
#include "engine/tween/SceneTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/services/ILocalizationService.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/currency/ExperienceState.h"
#include "profile/talents/TalentsState.h"
#include "services/AudioSystem.h"
#include "ui/screen/Pages.h"
#include "ui/screen/TalentsWindows.h"
#include "ui/window/APage.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct TalentCellView final : View {
    Picture Rarity, Icon;
    Text Level;
    Widget Lock, Selected, Watched;
    Button Tell;
};
COMPONENT(TalentCellView, Rarity, Icon, Level, Lock, Selected, Watched, Tell)

struct TalentsTierView final : View {
    Text Title;
    Widget Closed;
    List Talents;
};
COMPONENT(TalentsTierView, Title, Closed, Talents)

struct TalentsView final : View {
    Handle<engine::ScrollView> Scroll;
    List Tiers;
    Text Name, Description;
    Handle<PriceButton> Learn;
    Text Requirement;
    Widget Pointer;
    Button Skip;  // covers the page while the wheel turns
};
COMPONENT(TalentsView, Scroll, Tiers, Name, Description, Learn, Requirement, Pointer, Skip)

// The player's talents, tier by tier. The next one is chosen by a wheel of fortune that ends on what has been
// bought already, so that nothing can come between.
class TalentsContext final : public APage<TalentsView> {
public:
    explicit TalentsContext(IMainScreenCtx& main) : APage(main, LayoutOf(MainScreenTab::Talents)) {}

private:
    using Entry = std::shared_ptr<TalentEntry>;
    using Talent = configuration::Talent;

    const TalentsState& Talents() const { return Profile().Talents(); }

    void OnOpen(Handle<TalentsView> view, Scope& scope) override {
        _view = view;
        std::vector<const TalentsTier*> tiers;
        for (const auto& tier : Talents().Tiers()) tiers.push_back(tier.get());
        Show::List<TalentsTierView>(
            scope, tiers, view->Tiers,
            [this](const TalentsTier* tier, auto row, auto& ofRow) { BindTier(*tier, *row, ofRow); });
        _watched.Subscribe(scope, [this](const Entry& talent) { Tell(talent); });

        const auto ofCost = DisposeWith(Make<framework::CompositeDisposable>(), scope);
        Talents().Cost().Subscribe(scope, [this, ofCost](std::int32_t cost) {
            ofCost->Dispose();
            Sell(*ofCost, Main(), _view->Learn, cost > 0 ? Price::Coins(cost) : Price(),
                 [this] { return Learn(); });
        });
        const auto showNext = [this](auto&&) { ShowNext(); };
        view->Skip->Owner().SetActive(false);
        Talents().LevelRequired().Subscribe(scope, showNext);
        Talents().Obtained().Subscribe(scope, showNext);
        Profile().Experience().Level().Subscribe(scope, showNext);
        Show::Visible(scope, Meta().Transforms().TutorialTalentAvailable(), view->Pointer);
        Subscribe(view->Skip->Clicked, scope, [this] { _wheel.Complete(); });
    }

    void OnSelect(Handle<TalentsView>) override {
        _watched.Set(nullptr);
        if (const auto* tier = Actual()) ScrollTo(*tier);
    }

    // The last one that is open.
    const TalentsTier* Actual() const {
        const TalentsTier* actual = nullptr;
        for (const auto& tier : Talents().Tiers()) {
            if (tier->Available().Get()) actual = tier.get();
        }
        return actual;
    }
    void ScrollTo(const TalentsTier& tier) { _view->Scroll->Show(_tiers.at(&tier)->Owner()); }

    void BindTier(const TalentsTier& tier, TalentsTierView& row, Scope& scope) {
        _tiers[&tier] = Handle(&row);
        row.Title->SetText(Game().LocalizationService().Localize("talents-tier-header", tier.UnlockLevel(),
                                                                 LastLevelOf(tier)));
        tier.Available().Subscribe(scope, [closed = row.Closed](bool open) { closed->SetActive(!open); });
        Show::List<TalentCellView>(
            scope, tier.Talents(), row.Talents,
            [this](const Entry& talent, auto cell, auto& ofCell) { BindTalent(talent, cell, ofCell); });
    }

    // The level before the next tier opens; of the last one where its last talent comes.
    std::int32_t LastLevelOf(const TalentsTier& tier) const {
        const auto& all = Talents().Tiers();
        for (std::size_t i = 0; i + 1 < all.size(); ++i) {
            if (all[i].get() == &tier) return all[i + 1]->UnlockLevel() - 1;
        }
        std::int32_t last = tier.UnlockLevel();
        for (const auto& step : Game().GameConfig().Logic().Talents.Sequence)
            last = std::max(last, step.Level);
        return last;
    }

    void BindTalent(const Entry& talent, Handle<TalentCellView> cell, Scope& scope) {
        _cells[talent->Talent()] = cell;
        talent->Level().Subscribe(scope, [this, talent](std::int32_t) {
            if (!_isBuying) ShowTalent(*talent);  // else the wheel tells
        });
        _watched.Subscribe(scope,
                           [cell, talent](const Entry& now) { cell->Watched->SetActive(now == talent); });
        Subscribe(cell->Tell->Clicked, scope, [this, talent] { _watched.Set(talent); });
    }

    void ShowTalent(const TalentEntry& talent) {
        const auto& ui = Game().GameConfig().View().UI;
        const auto cell = _cells.at(talent.Talent());
        const std::int32_t level = talent.Level().Get();
        cell->Rarity->SetSprite(ui.TalentRarityBackgrounds.at(talent.Rarity()).Get());
        cell->Icon->SetSprite(GetTalentIcon(ui, talent.Icon()));
        cell->Icon->Owner().SetActive(level > 0);
        cell->Lock->SetActive(level < 1);
        cell->Level->SetText(level > 0 ? std::to_string(level) + "/" + std::to_string(talent.MaximumLevel())
                                       : "");
    }

    void Tell(const Entry& talent) {
        if (!talent) {
            framework::Localize(*_view->Name, "talents-title");
            framework::Localize(*_view->Description, "talents-description");
            return;
        }
        using configuration::Constants::Localization::Talent;
        const std::int32_t level = talent->Level().Get();
        const auto& texts = Game().LocalizationService();
        _view->Name->SetText(texts.Localize(level > 0 ? Talent(talent->Talent()) : "talent-unknown"));
        const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(talent->Ability());
        const auto& abilities = Game().AbilitiesService();
        _view->Description->SetText(level < 1 ? texts.Localize("talents-unknown-desc")
                                    : ability ? abilities.GetAbilityLocalizedDescription(*ability, level)
                                              : "");
    }

    // What can be done about the next one: learn it, wait for a level, or nothing any more.
    void ShowNext() {
        const auto next = Meta().Common().GetNextTalent();
        const bool canCome = next || next.Why() == Refusal::NotEnoughCoins;
        _view->Learn->SetActive(canCome && !IsTurning());
        _view->Requirement->Owner().SetActive(!canCome);
        if (canCome) return;
        if (next.Why() == Refusal::LevelTooLow) {
            framework::Localize(*_view->Requirement, "talents-upgrade-requirement",
                                Talents().LevelRequired().Get());
        } else {
            framework::Localize(*_view->Requirement, "talents-upgrade-obtained");
        }
    }

    bool IsTurning() const { return _view->Skip->Owner().ActiveSelf(); }

    Result<Talent> Learn() {
        if (IsTurning()) return Refusal::Unavailable;
        _isBuying = true;
        const auto bought = Meta().Common().BuyTalent();
        _isBuying = false;
        if (bought) Spin(*bought);
        return bought;
    }

    // Runs over the talents of its tier, slower and slower, and stops on this one.
    void Spin(Talent bought) {
        _watched.Set(nullptr);
        _view->Skip->Owner().SetActive(true);
        ShowNext();
        std::vector<Talent> round;
        for (const auto& tier : Talents().Tiers()) {
            if (std::ranges::none_of(tier->Talents(),
                                     [&](auto& talent) { return talent->Talent() == bought; }))
                continue;
            for (const auto& talent : tier->Talents()) round.push_back(talent->Talent());
            ScrollTo(*tier);
        }
        const auto end = static_cast<std::size_t>(std::ranges::find(round, bought) - round.begin());
        const std::size_t steps = 2 * round.size() + end;
        const engine::Sequence wheel;
        for (std::size_t i = 0; i <= steps; ++i) {
            const float part = static_cast<float>(i) / static_cast<float>(steps);
            wheel.AppendCallback([this, talent = round[i % round.size()]] { Light(talent); });
            wheel.AppendInterval(0.04f + 0.26f * part * part * part);
        }
        const auto cell = _cells.at(bought);
        wheel.Append(engine::ScaleTo(cell->Owner(), glm::vec3(1.25f), 0.15f))
            .Append(engine::ScaleTo(cell->Owner(), glm::vec3(1), 0.25f).SetEase(engine::Easing::OutBack));
        _wheel = wheel.SetRealTime().OnComplete([this, bought] { Reveal(bought); });
        // Who leaves has seen enough: no window opens over another page.
        Visit().AddDisposable(Make<framework::DeferredDisposable>([this] { _wheel.Complete(); }));
    }

    void Light(std::optional<Talent> talent) {
        for (const auto& [name, cell] : _cells) cell->Selected->SetActive(talent == name);
        if (talent) Game().Audio().PlaySound(Game().Audio().Configuration().TalentSelection);
    }

    void Reveal(Talent bought) {
        Light({});
        const TalentEntry& talent = Talents().Get(bought);
        ShowTalent(talent);
        _view->Skip->Owner().SetActive(false);
        ShowNext();
        const std::int32_t level = talent.Level().Get();
        TalentWindow(Main(), bought, level - 1, level, talent.MaximumLevel())->Open(Visit());
    }

    Handle<TalentsView> _view;
    std::map<const TalentsTier*, Handle<TalentsTierView>> _tiers;
    std::map<Talent, Handle<TalentCellView>> _cells;
    framework::ReactiveProperty<Entry> _watched;
    engine::Tween _wheel;
    bool _isBuying = false;
};

}  // namespace

std::shared_ptr<IPage> TalentsPage(IMainScreenCtx& main) { return Make<TalentsContext>(main); }

}  // namespace game
