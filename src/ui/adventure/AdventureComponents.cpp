/*
 * Registers the view types of the adventure page and its windows with the engine's component
 * table, each under a text name. One call does all of it, and the entries do not depend on one
 * another.
 */
#include "ui/adventure/AdventureComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "ui/adventure/AdventurePage.h"
#include "ui/adventure/ContinueJourneyWindow.h"
#include "ui/adventure/HardmodeSplashWindow.h"
#include "ui/adventure/LevelUpWindow.h"
#include "ui/adventure/PotionPickerWindow.h"
#include "ui/adventure/RaidAvailableWindow.h"
#include "ui/adventure/RaidPreviewWindow.h"
#include "ui/adventure/RaidStartWindow.h"
#include "ui/adventure/SelectRaidWindow.h"
#include "ui/adventure/StageRewardsWindow.h"

namespace game {

// A new view needs its header included above and one more line here.
void RegisterAdventureComponents() {
    using engine::ComponentTypes;
    // The type and the text are independent: the compiler checks the type, but a misspelled text
    // still builds. When a class is renamed, the text does not follow by itself, and whatever
    // looks the component up by name has to use the same spelling.
    ComponentTypes::Add<AbilityEntryUIView>("AbilityEntryUIView");
    ComponentTypes::Add<AdventureTabView>("AdventureTabView");
    ComponentTypes::Add<BattlePassView>("BattlePassView");
    ComponentTypes::Add<DialogAdventureLevelUIView>("DialogAdventureLevelUIView");
    ComponentTypes::Add<DialogContinueJourneyUIView>("DialogContinueJourneyUIView");
    ComponentTypes::Add<DialogHardmodeSplashUIView>("DialogHardmodeSplashUIView");
    ComponentTypes::Add<DialogRaidAvailableUIView>("DialogRaidAvailableUIView");
    ComponentTypes::Add<DialogRaidStartPreviewUIView>("DialogRaidStartPreviewUIView");
    ComponentTypes::Add<DialogRaidStartPotionsUIView>("DialogRaidStartPotionsUIView");
    ComponentTypes::Add<DialogRaidStartUIView>("DialogRaidStartUIView");
    ComponentTypes::Add<DialogSelectRaidUIView>("DialogSelectRaidUIView");
    ComponentTypes::Add<DialogStageRewardsUIView>("DialogStageRewardsUIView");
    ComponentTypes::Add<PotionCategoryUIView>("PotionCategoryUIView");
    ComponentTypes::Add<PotionEffectUIView>("PotionEffectUIView");
    ComponentTypes::Add<PotionEntryUIView>("PotionEntryUIView");
    ComponentTypes::Add<RaidEntryUIView>("RaidEntryUIView");
    ComponentTypes::Add<RaidStartPotionCategoryUIView>("RaidStartPotionCategoryUIView");
    ComponentTypes::Add<SideButtonView>("SideButtonView");
    ComponentTypes::Add<StageRewardEntryUIView>("StageRewardEntryUIView");
}

}  // namespace game
