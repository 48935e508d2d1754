#pragma once
#include "framework/lifetime/ADisposable.h"
#include "run/Activity.h"
#include "run/IVisualEffectActivity.h"

namespace game {

class ILevelCtx;
class LevelRoom;

// The line across the room that brings the first wave. Until the hero crosses it, a light shines there and
// sparks with a bell show him the way.
class WaveLine final : public framework::ADisposable {
public:
    WaveLine(ILevelCtx& level, const LevelRoom& room, const glm::vec3& place, framework::Action onCrossed);

private:
    void OnBeat();

    ILevelCtx& _level;
    glm::vec3 _light{0}, _from{0};  // the sparks fly from where he stood
    int _beat = 0;
    framework::Lent<IVisualEffectActivity> _shine;
    Operation _beats;
};

}  // namespace game
