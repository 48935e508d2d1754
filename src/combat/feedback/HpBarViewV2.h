#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"

namespace game {

// A health bar: what is left, and behind it what has just been lost.
class HpBarViewV2 final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Front, Trail;
    engine::Handle<engine::Label> Text;  // optional

    float ValueFront() const { return Front->FillAmount(); }
    float ValueTrail() const { return Trail->FillAmount(); }
    void UpdateFront(float value) { Front->SetFillAmount(value); }
    void UpdateTrail(float value) { Trail->SetFillAmount(value); }
    void UpdateText(std::string_view text) {
        if (Text) Text->SetText(text);
    }
};
COMPONENT(HpBarViewV2, Front, Trail, NOTE(Text, "optional"))

}  // namespace game
