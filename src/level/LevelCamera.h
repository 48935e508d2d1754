#pragma once
#include <glm/glm.hpp>
#include <optional>

namespace game {

class CameraFollowSys;
class ILevelCtx;
class LevelRoom;
struct LevelStart;

// What one sees of a room: while somebody fights there, the room and no woods; then also the road ahead.
// A window that is wider than 3:4 shows it in its middle.
class LevelCamera {
public:
    LevelCamera(const ILevelCtx& level, const LevelRoom& room, const LevelStart& start,
                CameraFollowSys& follow);

    // False: the window has the shape that it had, and nothing was to do.
    bool FitWindow();
    void ShowRoadAhead();

private:
    void KeepInPicture();

    const LevelRoom& _room;
    const LevelStart& _start;
    CameraFollowSys& _follow;
    const float _phoneSize;  // the camera's, as the scene has it
    const bool _withHints;
    bool _showsRoad = false;
    glm::vec2 _canvas{0};           // that it was fitted to
    glm::vec4 _insets{0};           // likewise
    std::optional<float> _nearest;  // see CameraFollowSys
};

}  // namespace game
