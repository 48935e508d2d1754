#pragma once
#include <optional>

namespace game {

class CameraFollowSys;
class ILevelCtx;
class LevelRoom;
struct LevelStart;

// What one sees of a room: while somebody fights there, the room and no woods; then also the road ahead.
class LevelCamera {
public:
    LevelCamera(const ILevelCtx& level, const LevelRoom& room, const LevelStart& start,
                CameraFollowSys& follow);

    void ShowRoadAhead();

private:
    void KeepInPicture(const LevelRoom& room, const LevelStart& start, bool withHints);

    CameraFollowSys& _follow;
    std::optional<float> _nearest;  // see CameraFollowSys
};

}  // namespace game
