#pragma once
#include <optional>

#include "engine/tween/Tween.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/SubscribeOpPool.h"
#include "hero/input/JoystickView.h"
#include "run/Activity.h"
#include "run/stats/References.h"

namespace game {

// Steers the hero with a stick that appears where the finger begins to drag. It keeps its state: whoever
// starts to listen while it is held hears of it at once.
class JoystickSys final : public framework::ADisposable {
public:
    JoystickSys(engine::Handle<JoystickView> view, HeldStick& held);

    // Once, when the stick is held.
    Operation StartIdleActivity(framework::Action onDrag);
    // Keeps the stick's direction, of a length up to 1, in `direction`, and zero once it ends. onRelease is
    // called once, when the stick isn't held any more.
    Operation StartDragHandlerActivity(framework::Action onRelease, std::shared_ptr<DirectionComp> direction);

    bool IsHeld() const { return _finger.has_value(); }

protected:
    void OnDispose() override;

private:
    struct JoystickDragHandlerAct final : framework::SubscribeOp<> {
        std::shared_ptr<DirectionComp> direction;
        void Dispose() override {
            if (direction) direction->Val = {0, 0};
            direction = nullptr;
            SubscribeOp::Dispose();
        }
    };

    void OnBeginDrag(const engine::TouchEvent& event);
    void OnDrag(const engine::TouchEvent& event);
    void OnEndDrag(const engine::TouchEvent& event);
    glm::vec2 ToLocal(glm::vec2 position) const;
    void ShowStick(glm::vec2 offset);
    void FadeTo(float alpha);

    engine::Handle<JoystickView> _view;
    framework::SubscribeOpPool<> _idle;
    framework::Pool<JoystickDragHandlerAct> _drags;

    HeldStick& _held;
    std::optional<int> _finger;  // that holds it; others are ignored
    glm::vec2 _direction{0};
    glm::vec2 _basePosition{0};  // where the base rests
    engine::Tween _fade;
};

}  // namespace game
