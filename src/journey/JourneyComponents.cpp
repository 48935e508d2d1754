#include "journey/JourneyComponents.h"

#include "engine/scene/ComponentTypes.h"
#include "journey/dialogs/EventWayView.h"
#include "journey/dialogs/JourneyEndView.h"
#include "journey/dialogs/PauseView.h"
#include "journey/dialogs/PlayerDeadView.h"
#include "journey/dialogs/RunAbilities.h"

namespace game {

void RegisterJourneyComponents() {
    using engine::ComponentTypes;
    ComponentTypes::Add<EventPathEntryView>("EventPathEntryView");
    ComponentTypes::Add<EventWayView>("EventWayView");
    ComponentTypes::Add<JourneyEndView>("JourneyEndView");
    ComponentTypes::Add<PauseView>("PauseView");
    ComponentTypes::Add<PlayerDeadView>("PlayerDeadView");
    ComponentTypes::Add<RunAbilityView>("RunAbilityView");
}

}  // namespace game
