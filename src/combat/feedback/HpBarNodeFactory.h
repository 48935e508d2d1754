#pragma once
#include "framework/nodes/ANodeFactory.h"
#include "run/level/ILevelCtx.h"

namespace game {

// The node of somebody's health bar, which hangs on the point of the screen that follows him.
class HpBarNodeFactory final : public framework::ANodeFactory {
public:
    HpBarNodeFactory(ILevelCtx& level, bool isPlayer, MobGradeType grade, float heightOffset,
                     std::shared_ptr<RectTransformRefComp> rect, std::shared_ptr<HealthComp> health);

protected:
    void InitNode(framework::ISelectorTarget& node, framework::IFsmEventDispatcher* parent) override;

private:
    ILevelCtx& _level;
    bool _isPlayer;
    MobGradeType _grade;
    float _heightOffset;
    std::shared_ptr<RectTransformRefComp> _rect;
    std::shared_ptr<HealthComp> _health;
};

}  // namespace game
