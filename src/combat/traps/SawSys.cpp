/*
 * Moves saws to and fro on straight lines and spins them about their own y axis. The constructor
 * puts both kinds into one list: those of the scene run in world space, those made from the
 * template in the pivot's. OnUpdate() works out each position from the time within the current
 * pass.
 */
#include "combat/traps/SawSys.h"

#include <algorithm>

#include "engine/core/Rotations.h"
#include "engine/scene/Template.h"

namespace game {
namespace {

constexpr float SpinSpeed = 1800;  // degrees per second

}  // namespace

SawSys::SawSys(engine::Handle<engine::SceneObject> pivot, const engine::Template* saw,
               const std::vector<Path>& paths, const std::vector<SawView*>& saws, float speed) {
    for (const SawView* view : saws) {
        AddSaw(view->Saw, view->Saw->Position(), view->To->Position(), false, speed);
    }
    if (!saw) return;
    for (const auto& [from, to] : paths) {
        const auto made = saw->Instantiate(pivot.Get());
        made->SetLocalPosition(from);
        made->SetLocalRotation(engine::LookRotation(to - from) * made->LocalRotation());
        AddSaw(made, from, to, true, speed);
    }
}

void SawSys::AddSaw(engine::Handle<engine::SceneObject> saw, const glm::vec3& from, const glm::vec3& to,
                    bool inLocalSpace, float speed) {
    // 6 metres at 3 metres per second make a pass of 3 s. Without speed or distance the result is
    // 0, which OnUpdate() skips and so never divides by.
    const float seconds = speed > 0 ? glm::distance(from, to) / speed : 0;
    _activities.push_back({inLocalSpace, saw, from, to, saw->LocalRotation(), seconds});
}

void SawSys::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    for (SawActivity& act : _activities) {
        if (!act.Saw || act.PassDuration <= 0) continue;
        act.Time += deltaTime;
        if (act.Time > act.PassDuration) {
            // The rest carries over: with a pass of 2 s, a time of 2.1 s becomes 0.1 s of the way
            // back.
            act.Time -= act.PassDuration;
            act.InversePass = !act.InversePass;
        }
        act.Saw->SetLocalRotation(act.OrigRotation *
                                  glm::angleAxis(glm::radians(act.Time * SpinSpeed), glm::vec3(0, 1, 0)));
        // Just one pass is taken off per update, so after a very long frame min() holds the saw at
        // the end of its way.
        const float passed = std::min(act.Time / act.PassDuration, 1.0f);
        const glm::vec3 position =
            glm::mix(act.PositionStart, act.PositionFinish, act.InversePass ? 1 - passed : passed);
        if (act.InLocalSpace) {
            act.Saw->SetLocalPosition(position);
        } else {
            act.Saw->SetPosition(position);
        }
    }
}

}  // namespace game
