#include "enemies/figure/FigurePart.h"

#include "engine/scene/Frame.h"

namespace game {

void FigurePart::OnEnabled() {
    auto& frame = engine::Frame::Current();
    _afterAnimation = frame.LateUpdate.Connect([&] {
        if (Part) Move(*Part, frame.DeltaTime());
    });
}

}  // namespace game
