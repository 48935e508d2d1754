#include "engine/ui/TweenBouncyJump.h"

#include "engine/tween/SceneTweens.h"

namespace engine {

void TweenBouncyJump::OnCreated() {
    _rect = Owner().GetComponent<RectTransform>();
    if (!_rect) throw GameError("\"" + Owner().Name() + "\" has no rectangle that could jump");
    _position = _rect->AnchoredPosition();
    _scale = Owner().LocalScale();
}

void TweenBouncyJump::OnEnabled() {
    _rect->SetAnchoredPosition(_position);
    Owner().SetLocalScale(_scale);
    const Sequence hop, all;
    hop.Append(Tween::Between(0.0f, 1.0f, Duration,
                              [this](float part) {
                                  const float height = 4 * JumpHeight * part * (1 - part);
                                  _rect->SetAnchoredPosition(_position + glm::vec2(0, height));
                              })
                   .SetEase(Easing::Linear))
        .Join(engine::PunchScale(Owner(), PunchScale, Duration, 0, 0))
        .AppendInterval(SmallLoopInterval)
        .SetLoops(SmallLoop);
    all.Append(hop).AppendInterval(BigLoopInterval).SetLoops(-1).LinkTo(this);
    _tween = all;
}

}  // namespace engine
