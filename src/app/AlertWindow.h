#pragma once
#include <deque>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/services/IModalPresenter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/shell/AppearDialogAnimator.h"

namespace game {

// Shows the system's alerts and the questions of the services, one at a time, above everything else. Its
// scene object is active for good, the window below it only while there is something to say.
class AlertWindow final : public engine::Component, public engine::IModalPresenter {
public:
    engine::Handle<engine::SceneObject> Window, Timer;
    engine::Handle<engine::Label> Title, Message, Seconds;
    std::vector<engine::Handle<engine::Button>> Buttons;  // as many as a question may have answers
    engine::Handle<AppearDialogAnimator> Animator;

    void Show(const engine::Modal& modal, engine::Callback<void(int)> closed) override;

private:
    struct Question {
        engine::Modal modal;
        engine::Callback<void(int)> closed;
    };

    void OnUpdate(float deltaTime) override;
    void Open();
    void Answer(int button);

    std::deque<Question> _questions;  // the first one is open
    std::vector<engine::Connection> _clicks;
    float _left = 0;  // real seconds
};

DESCRIBE(AlertWindow, Window, Timer, Title, Message, Seconds, Buttons, Animator)

}  // namespace game
