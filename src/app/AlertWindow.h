#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/services/IModalPresenter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/window/AWindow.h"

namespace game {

class RootCtx;

class AlertView final : public framework::AUIView {
public:
    engine::Handle<engine::SceneObject> Timer;
    engine::Handle<engine::Label> Title, Message, Seconds;
    std::vector<engine::Handle<engine::Button>> Buttons;  // as many as a question may have answers
};
COMPONENT(AlertView, Timer, Title, Message, Seconds, Buttons)

// An alert of the system or a question of a service. Its result is the place of the pressed button.
class AlertWindow final : public AWindow<AlertView, std::optional<int>, RootCtx> {
public:
    AlertWindow(RootCtx& root, engine::Modal modal);

private:
    void OnOpen(engine::Handle<AlertView> view, framework::IDisposeProvider& scope) override;

    engine::Modal _modal;
    float _left = 0;  // real seconds
};

// Shows alerts one at a time, above everything else.
class AlertPresenter final : public framework::ADisposable, public engine::IModalPresenter {
public:
    explicit AlertPresenter(RootCtx& root) : _root(root) {}

    void Show(const engine::Modal& modal, engine::Callback<void(int)> closed) override;

private:
    struct Question {
        engine::Modal modal;
        engine::Callback<void(int)> closed;
    };
    void Ask();

    RootCtx& _root;
    std::deque<Question> _questions;  // the first one is open
};

}  // namespace game
