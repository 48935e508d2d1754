#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"

namespace game {

class ILevelCtx;

// An ability that is offered, with the level that the hero would have of it and what that does.
class AbilityCellView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Icon, Border, Stars;
    engine::Handle<engine::Picture> Card;  // behind all, in the colour of the ability's kind; optional
    engine::Handle<engine::Label> Name, Description;

    void Show(ILevelCtx& level, configuration::PlayerAbilityId ability);
    void ShowLevel(ILevelCtx& level, configuration::PlayerAbilityId ability);
    void HideLevel(ILevelCtx& level);

private:
    void ShowFrame(ILevelCtx& level, std::int32_t index);
};
COMPONENT(AbilityCellView, Icon, Border, Stars, NOTE(Card, "optional"), Name, Description)

}  // namespace game
