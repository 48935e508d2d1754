/*
 * Sorts a room's lamps into groups along z and lights them, either one group after the other with
 * sound and effects, or all in one go. The constructor collects the groups once. Both ways of
 * lighting empty the same list, so whichever is called first uses the lamps up and a later call
 * finds none.
 */
#include "level/RoadLights.h"

#include <algorithm>

#include "configuration/view/AudioConfiguration.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr const char* Flare = "lamp_lit";  // an effect
constexpr float Beat = 0.13f;              // seconds from pair to pair; the sound's notes keep it, too
constexpr float Beside = 1.5f;             // metres along the road; lamps so near go on together

}  // namespace

RoadLights::RoadLights(ILevelCtx& level, const engine::SceneObject& room) : _level(level) {
    std::vector<RoadLamp*> lamps;
    room.GetComponentsInChildren(lamps);
    const auto place = [](const RoadLamp* lamp) { return lamp->FlamePosition().z; };
    std::ranges::stable_sort(lamps, {}, place);
    for (RoadLamp* lamp : lamps) {
        // Compared with the first lamp of the group, not the last, so a long row can't chain into
        // one. Lamps at 0, 1 and 2 give {0, 1} and {2}, as 2 - 0 is more than 1.5.
        if (_pairs.empty() || place(lamp) - place(&*_pairs.back().front()) > Beside) _pairs.emplace_back();
        _pairs.back().emplace_back(lamp);
    }
}

void RoadLights::LightUp() {
    IGameCtx& game = _level.JourneyCtx().GameCtx();
    game.Audio().PlaySound(game.Audio().Configuration().RoadLit);
    float at = 0;
    for (Pair& pair : _pairs) {
        Add(game.StartWaitAct(
            [this, lamps = std::move(pair)] {
                Light(lamps);
                for (const auto& lamp : lamps) {
                    // Checked again because a lamp may be gone by the time the wait is over.
                    if (lamp) _level.SpawnVisualEffect(Flare, {.Position = lamp->FlamePosition()});
                }
            },
            at += Beat));
    }
    _pairs.clear();
}

void RoadLights::LightAtOnce() {
    for (const Pair& pair : _pairs) Light(pair);
    _pairs.clear();
}

void RoadLights::Light(const Pair& lamps) {
    for (const auto& lamp : lamps) {
        if (lamp) lamp->Light();
    }
}

}  // namespace game
