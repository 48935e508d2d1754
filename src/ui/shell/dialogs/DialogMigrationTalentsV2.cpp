/*
 * Puts the amount of the compensation into the localized description; that is all this window
 * fills in, and it neither pays nor subscribes to anything.
 */
#include "ui/shell/dialogs/DialogMigrationTalentsV2.h"

#include "configuration/constants/Localization.h"
#include "framework/ui/LocalizedText.h"

namespace game {

void DialogMigrationTalentsV2::OnOpen(engine::Handle<DialogMigrationTalentsV2UIView> view,
                                      framework::IDisposeProvider&) {
    using configuration::Constants::Localization::MIGRATION_TALENTS_V2_DESCRIPTION;
    framework::Localize(*view->Description, MIGRATION_TALENTS_V2_DESCRIPTION, _compensation);
}

}  // namespace game
