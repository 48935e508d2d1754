#include "level/tutorial/SpecialTutorialContext.h"

#include <algorithm>
#include <sstream>

#include "combat/traps/TriggerHandler.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/physics/SphereCollider.h"
#include "level/LevelCtx.h"
#include "level/triggers/LevelTrigger.h"

namespace game {
namespace {

constexpr const char* Light = "tutorial_light";          // an effect
constexpr float AnnounceTime = 0.75f;                    // seconds before an enemy stands there
constexpr float NearestEnemy = 3, FarthestEnemy = 4.2f;  // metres from the light

}  // namespace

SpecialTutorialContext::SpecialTutorialContext(LevelCtx& level, const std::string& queue,
                                               std::vector<std::string> enemies)
    : _level(level), _enemies(std::move(enemies)) {
    const std::size_t known = std::min(_enemies.size(), level.Room().SpawnPoints().size());
    std::istringstream entries(queue);
    for (std::string entry; std::getline(entries, entry, ';');) {
        const std::string_view text = entry;
        const std::size_t colon = std::min(text.find(':'), text.size());
        const auto point = engine::ParseNumber<std::int32_t>(engine::Trim(text.substr(0, colon)));
        const auto radius =
            engine::ParseNumber<float>(engine::Trim(text.substr(std::min(colon + 1, text.size()))));
        if (point && radius && *point >= 0 && static_cast<std::size_t>(*point) < known) {
            _steps.push_back({static_cast<std::size_t>(*point), *radius});
        } else {
            engine::Log::Error("A step of the tutorial can't be played: " + entry);
        }
    }
    Begin();
}

void SpecialTutorialContext::Begin() {
    if (Completed()) return;
    const Step& step = _steps[_step];
    const glm::vec3 place = _level.Room().SpawnPoints()[step.Point]->Position();
    const auto& hero = _level.PlayerPivotRefComp().Val;
    const bool isAhead = !hero || hero->Position().z < place.z;  // he may have run past it in the fight
    _level.Hud().ShowHint("special-tutorial-step-" + std::to_string(_step + 1), isAhead);
    _light = _level.StartVisualEffectActivity(Light, {.Position = place}, {});

    const auto spot = engine::SceneObject::Create("TutorialTrigger", &_level.Room().Pivot());
    spot->SetLayer(configuration::Constants::Layers::LayerIgnore);
    spot->SetPosition(place);
    spot->AddComponent<engine::SphereCollider>(glm::vec3(0), step.Radius, true);
    spot->AddComponent<TriggerHandler>().SetTriggerHandler(std::make_shared<LevelTrigger>([this, spot] {
        OnReached();
        spot->Destroy();
    }));
}

// The hero stands in the light: his enemy appears a few steps further up the road.
glm::vec3 SpecialTutorialContext::PlaceAhead(const glm::vec3& light) const {
    const auto places = _level.Room().PickValidPoints(light, NearestEnemy, FarthestEnemy);
    const auto ahead = std::ranges::max_element(
        places, {}, [&](const glm::vec3& place) { return place.z - std::abs(place.x - light.x); });
    return ahead == places.end() ? light : *ahead;
}

void SpecialTutorialContext::OnReached() {
    const std::size_t point = _steps[_step].Point;
    _light.Dispose();
    _level.Enemies().SpawnSoon(_enemies[point], PlaceAhead(_level.Room().SpawnPoints()[point]->Position()),
                               AnnounceTime);
    _level.Hud().ShowHint("special-tutorial-step-" + std::to_string(_step + 1) + "-spawned", false);
}

void SpecialTutorialContext::OnEnemyGone() {
    if (Completed() || !_level.Enemies().IsEmpty()) return;
    ++_step;
    Begin();
}

}  // namespace game
