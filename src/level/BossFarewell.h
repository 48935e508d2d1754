#pragma once
#include "engine/tween/Tween.h"
#include "framework/lifetime/ADisposable.h"

namespace game {

class ILevelCtx;

// The moment in which a boss falls: time almost stands still, the music holds its breath, light breaks out of
// him. Then all goes on, with the music of the road.
class BossFarewell final : public framework::ADisposable {
public:
    BossFarewell(ILevelCtx& level, const glm::vec3& place);

protected:
    void OnDispose() override;

private:
    void SetPace(float pace);
    void SetMusic(float volume);
    void BringMusicBack();

    ILevelCtx& _level;
    engine::Sequence _course;
    bool _isMusicBack = false;
};

}  // namespace game
