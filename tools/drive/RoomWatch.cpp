/*
 * Watches a room while it is played and throws a GameError when something stays wrong for too
 * long: no music, or a living body that isn't drawn, is off the ground or is outside the room.
 * Look acts at most four times a second and shares the time since its last look through
 * _sinceLook. Faults are timed from look to look in _before and _now, so a short one is forgiven.
 */
#include "RoomWatch.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "configuration/view/AudioConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/GameError.h"
#include "engine/render/Figure.h"
#include "engine/scene/SceneSystem.h"
#include "engine/services/Platform.h"
#include "hero/pets/PetView.h"
#include "level/LevelCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace {

bool IsDrawn(const engine::SceneObject& body) {
    std::vector<engine::Figure*> figures;
    body.GetComponentsInChildren(figures);
    return std::ranges::any_of(figures, [](const engine::Figure* figure) {
        return figure->IsActiveAndEnabled() && figure->Surface.Colour.a > 0.1f &&
               figure->Owner().LossyScale().y > 0.1f;
    });
}

// In the walls around it, or behind them; the doorway belongs to it.
bool IsOutside(const game::LevelRoom& room, const glm::vec3& place) {
    constexpr float HalfCell = 0.5f, Doorway = 2;  // metres
    const auto& gates = room.Gates();
    if (gates && glm::distance(gates->Owner().Position(), place) < Doorway) return false;
    glm::vec3 from = place, to = place;
    // The box starts as the place alone and grows to cover the valid cells; a place still on its
    // edge lies outside. With cells from x = 0 to 10 the edges are -0.5 and 10.5, so 10.2 is
    // inside and 11 is not. Without any cells the place counts as outside.
    for (const glm::vec3& cell : room.PickValidPoints(place, 0, 1000)) {
        from = glm::min(from, cell - HalfCell);
        to = glm::max(to, cell + HalfCell);
    }
    return from.x == place.x || from.z == place.z || to.x == place.x || to.z == place.z;
}

}  // namespace

void RoomWatch::Look(game::LevelCtx& room, float seconds) {
    constexpr float Period = 0.25f;  // seconds
    _sinceLook += seconds;
    if (_sinceLook < Period) return;
    Listen(room.GameCtx().Audio());
    if (!room.Hud().Pause().Get()) LookAtEverybody(room);
    // Reset last, because Listen and LookAt add _sinceLook to their times.
    _sinceLook = 0;
}

void RoomWatch::Listen(const game::AudioSystem& audio) {
    constexpr float Patience = 5;  // seconds
    const auto* device =
        dynamic_cast<const engine::SilentAudioDevice*>(&engine::Platform::Current().Audio.Device());
    const auto isMusic = [&](const auto& voice) {
        return voice.volume > 0.01f && audio.Configuration().GetMusicClip(voice.clip, 0);
    };
    // With any other audio device the cast gives null, and silence is never found.
    const bool isSilent = device && std::ranges::none_of(device->Voices(), isMusic);
    _silence = isSilent ? _silence + _sinceLook : 0;
    if (_silence > Patience) throw engine::GameError("there is no music");
}

void RoomWatch::LookAtEverybody(game::LevelCtx& room) {
    // _now begins empty, so a fault that isn't noted in this look loses the time it had gathered.
    _before = std::exchange(_now, {});
    const auto& hero = room.PlayerPivotRefComp().Val;
    if (hero && !room.JourneyCtx().PlayerHp()->Dead()) LookAt("the hero", *hero, room);
    std::vector<game::PetView*> pets;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(pets, true);
    for (const auto* pet : pets) LookAt("a pet", pet->Owner(), room);
    room.IterateOverAbilityTargets([&](game::IAbilityTarget& target) {
        const auto* enemy = dynamic_cast<game::EnemyCtx*>(&target);
        if (enemy && enemy->IsAlive()) {
            LookAt(enemy->EnemyConfig().Name + " " + enemy->DebugId(), *enemy->Pivot(), room);
        }
    });
}

void RoomWatch::LookAt(const std::string& who, const engine::SceneObject& body, const game::LevelCtx& room) {
    constexpr float Patience = 3;  // seconds: longer than any jump, fall or way of who teleports
    constexpr float Step = 0.15f;  // metres
    const auto note = [&](const std::string& fault) {
        // Assigned and not added up, so two pets, who share one name, don't count the same time
        // twice. With looks 0.25 s apart, the 13th in a row is the first to pass 3 seconds.
        const float seconds = _now[who + fault] = _before[who + fault] + _sinceLook;
        if (seconds > Patience) throw engine::GameError(who + fault);
    };
    const glm::vec3 place = body.Position();
    if (!IsDrawn(body)) return note(" lives and isn't drawn");
    if (place.y > Step) note(" is above the ground");
    if (place.y < -Step) note(" is under the ground");
    if (IsOutside(room.Room(), place)) note(" is outside the room");
}
