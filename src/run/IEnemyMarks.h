#pragma once

namespace game {

// How large marks are on an enemy. On the object that is his pivot.
class IEnemyMarks {
public:
    virtual ~IEnemyMarks() = default;

    virtual float TargetMarkerScale() const = 0;  // of the hero's aim
    virtual float FreezeMarkerScale() const = 0;
};

}  // namespace game
