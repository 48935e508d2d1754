#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "level/traps/PortalView.h"
#include "run/level/ILevelEffects.h"
#include "run/stats/References.h"

namespace game {

// Carries the hero from one pad of a pair to the other. Afterwards both rest for a while.
class PortalSystemContext {
public:
    // Finds the pads below the pivot. Those that don't make exactly a pair stay dead.
    PortalSystemContext(const engine::SceneObject& pivot, const PivotRefComp& hero, ILevelEffects& effects);

    // After everything else in the frame.
    void Update(float deltaTime);

private:
    struct Group {
        std::vector<PortalView*> Portals;
        float Cooldown = -1;  // seconds left
        bool Shining = false;

        void ShowWhetherReady();
    };
    void Request(Group& group, const PortalView& target);

    const PivotRefComp& _hero;
    ILevelEffects& _effects;
    std::vector<std::unique_ptr<Group>> _groups;
    std::optional<glm::vec3> _targetPosition;
};

}  // namespace game
