#include "engine/ui/BackButton.h"

#include "engine/core/GameError.h"
#include "engine/core/Reversed.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Inspection.h"
#include "engine/ui/UiSystem.h"

namespace engine {

void BackButton::TapFrontmost() {
    UiSystem& ui = UiSystem::Get();
    for (const auto& canvas : Reversed(ui.Canvases())) {
        std::vector<BackButton*> buttons;
        canvas->Owner().GetComponentsInChildren(buttons);
        for (const auto* button : Reversed(buttons)) {
            const auto place = TouchPoint(button->Owner());
            if (!place) continue;
            ui.Touches().Press(Finger, *place);
            ui.Touches().Release(Finger, *place);
            return;
        }
    }
}

}  // namespace engine
