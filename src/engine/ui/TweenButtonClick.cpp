#include "engine/ui/TweenButtonClick.h"

#include "engine/tween/SceneTweens.h"

namespace engine {

void TweenButtonClick::OnCreated() {
    _clicked = Button->Clicked.Connect([this] { OnClick(); });
}

void TweenButtonClick::OnClick() {
    _tween.Complete();  // so that the next one starts from the usual size
    _tween = engine::PunchScale(Target ? *Target : Button->Owner(), PunchScale, Duration, 0, 0);
}

}  // namespace engine
