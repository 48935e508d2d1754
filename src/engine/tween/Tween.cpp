#include "engine/tween/Tween.h"

#include "engine/tween/TweenSystem.h"

namespace engine {

Tween Tween::Make(std::unique_ptr<Motion> motion, float seconds) {
    return TweenSystem::Get().Add(std::move(motion), seconds);
}

Tween Tween::LinkTo(Handle<Object> target) const {
    if (auto* record = TweenSystem::Get().Find(*this)) {
        record->target = target;
        record->linked = true;
    }
    return *this;
}

Tween Tween::SetEase(Easing easing) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->easing = easing;
    return *this;
}

Tween Tween::SetEase(const Curve& curve) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->curve = curve;
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->delay = seconds;
    return *this;
}

Tween Tween::SetLoops(int count) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->loops = count;
    return *this;
}

Tween Tween::SetRealTime() const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->realTime = true;
    return *this;
}

Tween Tween::SetKept() const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->kept = true;
    return *this;
}

Tween Tween::OnUpdate(Action call) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->onUpdate = std::move(call);
    return *this;
}

Tween Tween::OnComplete(Action call) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->onComplete = std::move(call);
    return *this;
}

bool Tween::IsActive() const {
    const auto* record = TweenSystem::Get().Find(*this);
    return record && record->state != TweenSystem::Record::State::Finished;
}

void Tween::Complete() const {
    TweenSystem& system = TweenSystem::Get();
    if (auto* record = system.Find(*this)) system.Complete(*record);
}

void Tween::Kill() const { TweenSystem::Get().Kill(*this); }

void Tween::Restart() const { TweenSystem::Get().Restart(*this); }

Sequence::Sequence() : Tween(Make(nullptr, 0)) { SetEase(Easing::Linear); }

Sequence Sequence::Append(const Tween& tween) const {
    TweenSystem& system = TweenSystem::Get();
    if (auto* record = system.Find(*this)) system.Insert(*this, record->duration, tween);
    return *this;
}

Sequence Sequence::Join(const Tween& tween) const {
    TweenSystem& system = TweenSystem::Get();
    if (auto* record = system.Find(*this)) system.Insert(*this, record->lastStart, tween);
    return *this;
}

Sequence Sequence::Insert(float at, const Tween& tween) const {
    TweenSystem::Get().Insert(*this, at, tween);
    return *this;
}

Sequence Sequence::AppendInterval(float seconds) const {
    if (auto* record = TweenSystem::Get().Find(*this)) record->duration += seconds;
    return *this;
}

Sequence Sequence::AppendCallback(Action call) const {
    return Append(Make(nullptr, 0).OnComplete(std::move(call)));
}

Sequence Sequence::InsertCallback(float at, Action call) const {
    return Insert(at, Make(nullptr, 0).OnComplete(std::move(call)));
}

}  // namespace engine
