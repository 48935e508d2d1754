/*
 * Makes a label count from one value of a source to the next. A change is first kept in
 * _nextValue; Apply, called from the subscription or by the owner, starts the tween that writes
 * the numbers on the way.
 */
#include "ui/parts/ObservableIntegerScroll.h"

#include "engine/ui/Label.h"

namespace game {

ObservableIntegerScroll::ObservableIntegerScroll(const framework::ReadOnlyProperty<std::int32_t>& source,
                                                 engine::Handle<engine::Label> text, float seconds,
                                                 bool autoApply,
                                                 framework::Callback<void(std::int32_t)> onApply)
    : _text(text),
      _seconds(seconds),
      _onApply(std::move(onApply)),
      _value(source.Get()),
      _nextValue(source.Get()) {
    Write(_value);
    source.Subscribe(*this, [this, autoApply](std::int32_t now) {
        _nextValue = now;
        if (autoApply) Apply();
    });
}

void ObservableIntegerScroll::Apply() {
    // A tween started after OnDispose would have nobody to complete it, though its callbacks use
    // this object.
    if (IsDisposed()) return;
    _tween.Complete();
    const std::int32_t change = _nextValue - _value;
    _tween = engine::Tween::Between<std::int32_t>(_value, _nextValue, _seconds,
                                                  [this](std::int32_t now) { Write(now); })
                 .LinkTo(_text)
                 .OnComplete([this] { Write(_value = _nextValue); });
    if (_onApply) _onApply(change);
}

void ObservableIntegerScroll::Write(std::int32_t value) {
    // The label may be gone already when the last write comes from disposal.
    if (_text) _text->SetText(std::to_string(value));
}

}  // namespace game
