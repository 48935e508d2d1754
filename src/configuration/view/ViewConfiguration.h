#pragma once
#include "configuration/view/AudioConfiguration.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "configuration/view/HudViewConfiguration.h"
#include "configuration/view/PlayerViewConfiguration.h"
#include "configuration/view/ProjectilesViewConfiguration.h"
#include "configuration/view/UIViewConfiguration.h"
#include "configuration/view/VisualEffectsViewConfiguration.h"
#include "engine/render/PostEffects.h"

namespace engine {
class Resources;
}

namespace configuration {

// The looks of dropped rewards.
struct ItemsViewConfiguration {
    TemplateAsset Sprite;              // has a SpriteRenderer
    float SpriteSize = 1;              // metres
    std::string ExperienceProjectile;  // how experience flies to the hero
};

struct PetsViewConfiguration {
    TemplateAsset DefaultView;
    std::vector<TemplateAsset> Views;  // the rules know them by name
};

struct PostProcessingProfile {
    std::string Name;  // the rules choose one
    engine::PostEffects Effects;
};

// How everything looks and sounds that the rules speak of: content/view.xml. Read once and shared.
struct ViewConfiguration {
    PlayerViewConfiguration Player;
    PetsViewConfiguration Pets;
    EnemiesViewConfiguration Enemies;
    ProjectilesViewConfiguration Projectiles;
    VisualEffectsViewConfiguration VisualEffects;
    ItemsViewConfiguration Items;
    HudViewConfiguration Hud;
    UIViewConfiguration UI;
    AudioConfiguration Audio;

    TemplateAsset JourneyEndView;
    TemplateAsset RectFollowView;  // an empty rectangle of the HUD that follows a figure
    TemplateAsset Saw;
    TemplateAsset TargetMarker;  // under the enemy that the hero aims at
    TemplateAsset MerchantTrigger, AngelTrigger, DevilTrigger;
    std::vector<PostProcessingProfile> PostProcessingProfiles;

    // For Resources::Load<ViewConfiguration>("view"). What is wrong in the file is logged together, with
    // places; those members keep their defaults.
    static std::shared_ptr<const ViewConfiguration> Load(engine::Resources& resources,
                                                         const std::string& path);
};

DESCRIBED(ItemsViewConfiguration)
DESCRIBED(PetsViewConfiguration)
DESCRIBED(PostProcessingProfile)
DESCRIBED(ViewConfiguration)

}  // namespace configuration
