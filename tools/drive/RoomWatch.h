#pragma once
#include <map>
#include <string>

namespace engine {
class SceneObject;
}
namespace game {
class AudioSystem;
class LevelCtx;
}  // namespace game

// What a player sees and hears at once, and no count of victories tells: somebody who is where he can't be,
// or lives unseen, and a room without music.
class RoomWatch {
public:
    // After each frame. Throws GameError when something has been wrong for some seconds.
    void Look(game::LevelCtx& room, float seconds);

private:
    void LookAtEverybody(game::LevelCtx& room);
    void LookAt(const std::string& who, const engine::SceneObject& body, const game::LevelCtx& room);
    void Listen(const game::AudioSystem& audio);

    std::map<std::string, float> _before, _now;  // what is wrong, and for how many seconds
    float _sinceLook = 0, _silence = 0;          // seconds
};
