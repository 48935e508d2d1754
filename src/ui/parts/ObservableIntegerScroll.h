#pragma once
#include "engine/scene/Handle.h"
#include "engine/tween/Tween.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"

namespace engine {
class Label;
}

namespace game {

// A number that counts to each new value of its source. Without `autoApply` it waits for Apply.
class ObservableIntegerScroll final : public framework::ADisposable {
public:
    // `onApply` hears by how much the number is going to change.
    ObservableIntegerScroll(const framework::ReadOnlyProperty<std::int32_t>& source,
                            engine::Handle<engine::Label> text, float seconds, bool autoApply,
                            framework::Callback<void(std::int32_t)> onApply = nullptr);

    void Apply();

private:
    void OnDispose() override { _tween.Complete(); }
    void Write(std::int32_t value);

    engine::Handle<engine::Label> _text;
    float _seconds;
    framework::Callback<void(std::int32_t)> _onApply;
    std::int32_t _value, _nextValue;
    engine::Tween _tween;
};

}  // namespace game
