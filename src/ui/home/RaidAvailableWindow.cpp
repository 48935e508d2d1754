#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "framework/services/ILocalizationService.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct AbilityEntryUIView final : View {
    Picture Icon;
};
COMPONENT(AbilityEntryUIView, Icon)

struct RaidAvailableView final : View {
    Text Title, Description;
    Picture Image;
    Widget Abilities;
    List AbilitiesCollection;
    Widget Harder;
    Text Modes;  // harder ones that opened with it
    Widget Awards;
    List AwardsCollection;
};
COMPONENT(RaidAvailableView, Title, Description, Image, Abilities, AbilitiesCollection, Harder, Modes, Awards,
          AwardsCollection)

using configuration::GameDifficulty;

const char* TitleOf(GameDifficulty difficulty) {
    switch (difficulty) {
        case GameDifficulty::Normal: return "unlock-title-normal";
        case GameDifficulty::Hard: return "unlock-title-hard";
        default: return "unlock-title-nightmare";
    }
}

// A new chapter: what the run to it has brought, where it leads, and the abilities that may be found from now
// on.
class RaidAvailableContext final : public MainWindow<RaidAvailableView> {
public:
    RaidAvailableContext(IMainScreenCtx& main, UnlockedRaidsInfo unlocks, Awards awards)
        : MainWindow(main, "views/home/raid-available"),
          _unlocks(std::move(unlocks)),
          _awards(std::move(awards)) {}

private:
    void OnOpen(Handle<RaidAvailableView> view, Scope& scope) override {
        const auto& game = Game();
        const auto* raid = configuration::FindRaid(game.GameConfig().Logic(), _unlocks.Mainline.value_or(""));
        if (!raid) return Close();
        const auto& texts = game.LocalizationService();
        view->Title->SetText(texts.Localize(raid->Localization));
        view->Description->SetText(texts.Localize(raid->LocalizationDescription));
        view->Image->SetSprite(GetRaidImage(game.GameConfig().View().UI, raid->Image));

        // What the completed chapter has opened. Those that don't wait for any are no news.
        const std::int32_t completed = raid->Index - 1;
        const auto abilities = completed > 0 ? game.AbilitiesService().GetUnlockedAbilitiesForRaid(completed)
                                             : std::vector<configuration::PlayerAbilityId>();
        view->Abilities->SetActive(!abilities.empty());
        const auto bindAbility = [&game](configuration::PlayerAbilityId ability, auto cell, auto&) {
            cell->Icon->SetSprite(GetAbilityIcon(game.GameConfig(), ability));
        };
        Show::List<AbilityEntryUIView>(scope, abilities, view->AbilitiesCollection, bindAbility);

        std::string modes;
        for (const auto& mode : _unlocks.Modes) {
            const auto* harder = configuration::FindRaid(game.GameConfig().Logic(), mode.Raid);
            if (harder)
                modes += (modes.empty() ? "" : "\n") +
                         texts.Localize(TitleOf(mode.Difficulty), texts.Localize(harder->Localization));
        }
        view->Harder->SetActive(!modes.empty());
        view->Modes->SetText(modes);

        view->Awards->SetActive(!_awards.empty());
        Show::Awards(scope, game, _awards, view->AwardsCollection, &Main());
    }

    UnlockedRaidsInfo _unlocks;
    Awards _awards;
};

}  // namespace

Window<> RaidAvailableWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks, Awards awards) {
    return Make<RaidAvailableContext>(main, std::move(unlocks), std::move(awards));
}

const NamedWindow RaidAvailable("raid-available", [](auto& main) {
    const auto& raids = main.GameCtx().GameConfig().Logic().Raids.Raids;
    return RaidAvailableWindow(main, {raids[2].Name, {{raids[1].Name, configuration::GameDifficulty::Hard}}},
                               {SoftCurrencyAward{500}, HardCurrencyAward{5}});
});

}  // namespace game
