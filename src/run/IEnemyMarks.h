#pragma once

namespace game {

// How large marks are on an enemy, and how high. On the object that is his pivot.
class IEnemyMarks {
public:
    virtual ~IEnemyMarks() = default;

    virtual float TargetMarkerScale() const = 0;  // of the hero's aim
    virtual float FreezeMarkerScale() const = 0;
    virtual float Lift() const = 0;  // of his body above the pivot, as he measures: who flies has some
};

}  // namespace game
