#pragma once
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <type_traits>

#include "engine/core/Callback.h"
#include "engine/core/RecycledMemory.h"
#include "engine/scene/Handle.h"
#include "engine/tween/Easing.h"

namespace engine {

struct Curve;

// What a tween changes. Both functions run inside the guard.
class Motion {
public:
    virtual ~Motion() = default;
    // Reads where it starts from; once, when the tween's own time begins.
    virtual void Begin() = 0;
    // 0 is the start, 1 the end; easings may go a little beyond.
    virtual void Apply(float part) = 0;

    void* operator new(std::size_t size) { return TakeBlock(size); }
    void operator delete(void* motion, std::size_t size) { GiveBlock(motion, size); }
};

// A change of a value over time, started by making it. This is a handle: copies mean the same tween, all is
// harmless once it has ended, and dropping it doesn't stop the tween.
//     Tween::To(getAlpha, setAlpha, 1.0f, 0.3f).LinkTo(view).SetEase(Easing::InCubic).OnComplete(done);
class Tween {
public:
    Tween() = default;
    // From what `get` answers when the tween starts (not now) to `end`.
    template <class T>
    static Tween To(Callback<std::type_identity_t<T>()> get, Callback<void(std::type_identity_t<T>)> set,
                    T end, float seconds);
    template <class T>
    static Tween Between(T from, T to, float seconds, Callback<void(std::type_identity_t<T>)> set);
    static Tween Make(std::unique_ptr<Motion> motion, float seconds);

    // Ends silently, without its completion, when the object is destroyed.
    Tween LinkTo(Handle<Object> target) const;
    // Without it a single tween eases out (OutQuad), a sequence runs evenly.
    Tween SetEase(Easing easing) const;
    Tween SetEase(const Curve& curve) const;
    Tween SetDelay(float seconds) const;
    // How often it runs; -1 is for ever. Each time from the same start. Before it is put into a sequence.
    Tween SetLoops(int count) const;
    // Goes on while the game is paused. Inside a sequence the sequence's setting counts.
    Tween SetRealTime() const;
    // Stays after its end, for Restart; whoever keeps it calls Kill.
    Tween SetKept() const;
    // After each change.
    Tween OnUpdate(Action call) const;
    // Exactly once, at its natural end or by Complete. Replaces the one set before.
    Tween OnComplete(Action call) const;

    bool IsActive() const;
    // To the end at once, with all callbacks on the way. An endless one ends with its present round.
    void Complete() const;
    // Stops where it is, without its completion.
    void Kill() const;
    // From its beginning, with the start values it had.
    void Restart() const;

private:
    friend class TweenSystem;
    std::uint32_t _index = 0, _generation = 0;
};

// Tweens, callbacks and pauses on one timeline, which owns what is put into it.
//     Sequence().Append(a).Join(b).AppendInterval(0.5f).AppendCallback(f).SetRealTime();
class Sequence : public Tween {
public:
    Sequence();
    // After everything so far.
    Sequence Append(const Tween& tween) const;
    // Together with what was appended last.
    Sequence Join(const Tween& tween) const;
    // At a time from the beginning, in seconds.
    Sequence Insert(float at, const Tween& tween) const;
    Sequence AppendInterval(float seconds) const;
    Sequence AppendCallback(Action call) const;
    Sequence InsertCallback(float at, Action call) const;
};

// ---- how values mix ----

template <class T>
T MixValues(const T& from, const T& to, float part) {
    if (part == 0) return from;
    if (part == 1) return to;  // exactly, whatever the rounding
    if constexpr (std::is_same_v<T, glm::quat>) {
        return glm::slerp(from, to, part);
    } else if constexpr (std::is_integral_v<T>) {
        return static_cast<T>(std::llround(static_cast<double>(from) +
                                           (static_cast<double>(to) - static_cast<double>(from)) * part));
    } else {
        return from + (to - from) * part;
    }
}

template <class T>
class ValueMotion final : public Motion {
public:
    ValueMotion(Callback<T()> get, Callback<void(T)> set, T from, T to)
        : _get(std::move(get)), _set(std::move(set)), _from(from), _to(to) {}
    void Begin() override {
        if (_get) _from = _get();
    }
    void Apply(float part) override { _set(MixValues(_from, _to, part)); }

private:
    Callback<T()> _get;
    Callback<void(T)> _set;
    T _from, _to;
};

template <class T>
Tween Tween::To(Callback<std::type_identity_t<T>()> get, Callback<void(std::type_identity_t<T>)> set, T end,
                float seconds) {
    return Make(std::make_unique<ValueMotion<T>>(std::move(get), std::move(set), end, end), seconds);
}

template <class T>
Tween Tween::Between(T from, T to, float seconds, Callback<void(std::type_identity_t<T>)> set) {
    return Make(std::make_unique<ValueMotion<T>>(nullptr, std::move(set), from, to), seconds);
}

}  // namespace engine
