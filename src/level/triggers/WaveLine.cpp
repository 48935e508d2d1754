#include "level/triggers/WaveLine.h"

#include <algorithm>

#include "combat/traps/TriggerHandler.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "engine/physics/BoxCollider.h"
#include "level/LevelRoom.h"
#include "level/triggers/LevelTrigger.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr const char *Light = "tutorial_light", *Spark = "beckon";  // effects
constexpr float Beat = 0.13f;                                       // seconds; the sound's notes keep it, too
constexpr int Sparks = 6, Cycle = 35, FirstBeat = Cycle - 8;        // beats

// On ground where nothing hurts, a step behind the line: whoever goes there has crossed it.
glm::vec3 PlaceLight(const LevelRoom& room, const glm::vec3& line) {
    constexpr float Reach = 6, Step = 1.5f, Cell = 1;  // metres
    std::vector<TriggerHandler*> traps;
    room.Pivot().GetComponentsInChildren(traps);
    const glm::vec3 wished = line + glm::vec3(0, 0, Step);
    const auto isBad = [&](const glm::vec3& place) {
        return place.z < line.z || std::ranges::any_of(traps, [&](const TriggerHandler* trap) {
                   return trap->Damage && glm::distance(engine::Flat(trap->Owner().Position()), place) < Cell;
               });
    };
    const auto places = room.PickValidPoints(wished, 0, Reach);
    const auto nearest = std::ranges::min_element(places, {}, [&](const glm::vec3& place) {
        return glm::distance(place, wished) + (isBad(place) ? Reach : 0);
    });
    return nearest == places.end() ? wished : *nearest;
}

}  // namespace

WaveLine::WaveLine(ILevelCtx& level, const LevelRoom& room, const glm::vec3& place,
                   framework::Action onCrossed)
    : _level(level), _light(PlaceLight(room, place)), _beat(FirstBeat) {
    _shine = level.StartVisualEffectActivity(Light, {.Position = _light});
    _beats = Add(level.JourneyCtx().GameCtx().StartPulseAct([this] { OnBeat(); }, Beat));

    const auto line = engine::SceneObject::Create("WaveTrigger", &room.Pivot());
    line->SetLayer(configuration::Constants::Layers::LayerIgnore);
    line->SetPosition(place);
    line->AddComponent<engine::BoxCollider>(glm::vec3(0, 0.5f, 0), glm::vec3(35, 1, 1), true);
    line->AddComponent<TriggerHandler>().SetTriggerHandler(
        std::make_shared<LevelTrigger>([this, line, onCrossed = std::move(onCrossed)] {
            line->SetActive(false);
            _shine.Dispose();
            _beats.Dispose();
            onCrossed();
        }));
}

void WaveLine::OnBeat() {
    const auto& hero = _level.PlayerPivotRefComp().Val;
    const int beat = _beat++ % Cycle;
    if (!hero || beat >= Sparks) return;
    if (beat == 0) {
        _level.JourneyCtx().GameCtx().Audio().PlaySound("beckon");
        _from = hero->Position();
    }
    const float way = static_cast<float>(beat + 1) / Sparks;
    _level.SpawnVisualEffect(Spark, {.Position = glm::mix(_from, _light, way)});
}

}  // namespace game
