#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"

namespace game {

// A number or word that flies up from somebody. The view itself stays with him, its text moves.
class ScrollingCombatTextViewV2 final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Text;
};
COMPONENT(ScrollingCombatTextViewV2, Text)

}  // namespace game
