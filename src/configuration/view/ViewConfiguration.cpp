/*
 * Describes the root of the view configuration and loads it from an XML file in the resource
 * folder.
 */
#include "configuration/view/ViewConfiguration.h"

#include "configuration/view/ViewReader.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"

namespace configuration {

DESCRIPTION(ItemsViewConfiguration, Sprite, SpriteSize, NOTE(ExperienceProjectile, "projectile"))
DESCRIPTION(PetsViewConfiguration, DefaultView, Views)
DESCRIPTION(PostProcessingProfile, Name, Effects)
DESCRIPTION(ViewConfiguration, Player, Pets, Enemies, Projectiles, VisualEffects, Items, Hud, UI, Audio,
            JourneyEndView, RectFollowView, Saw, TargetMarker, MerchantTrigger, AngelTrigger, DevilTrigger,
            PostProcessingProfiles)

std::shared_ptr<const ViewConfiguration> ViewConfiguration::Load(engine::Resources& resources,
                                                                 const std::string& path) {
    auto view = std::make_shared<ViewConfiguration>();
    // The path comes without its ending: "view" reads view.xml.
    const std::string faults = ReadView(engine::XmlFile(resources.Folder(), path + ".xml"), *view);
    // Faults don't stop the load. They go to the log as one message, and the caller still gets the
    // view with what could be read.
    if (!faults.empty()) engine::Log::Error(faults);
    return view;
}

}  // namespace configuration
