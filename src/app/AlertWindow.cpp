#include "app/AlertWindow.h"

#include <algorithm>
#include <cmath>

#include "app/RootCtx.h"

namespace game {

AlertWindow::AlertWindow(RootCtx& root, engine::Modal modal)
    : AWindow(root, "views/start/alert"), _modal(std::move(modal)) {}

void AlertWindow::OnOpen(engine::Handle<AlertView> view, framework::IDisposeProvider& scope) {
    view->Title->SetText(_modal.title);
    view->Message->SetText(_modal.text);
    for (std::size_t i = 0; i < view->Buttons.size(); ++i) {
        const auto& button = view->Buttons[i];
        const bool isUsed = i < _modal.buttons.size();
        button->Owner().SetActive(isUsed);
        if (!isUsed) continue;
        button->Owner().GetComponentInChildren<engine::Label>()->SetText(_modal.buttons[i]);
        Subscribe(button->Clicked, scope, [this, i] { Close(static_cast<int>(i)); });
    }
    view->Timer->SetActive(_modal.seconds > 0);
    if (_modal.seconds <= 0) return;
    _left = _modal.seconds;
    const auto tick = [this, view](float seconds) {
        _left -= seconds;
        view->Seconds->SetText(std::to_string(static_cast<int>(std::ceil(std::max(_left, 0.0f)))));
        if (_left <= 0) Close(engine::Modal::TimeRanOut);
    };
    tick(0);
    Context().OnRealtimeUpdateEvent.Subscribe(scope, tick);
}

void AlertPresenter::Show(const engine::Modal& modal, engine::Callback<void(int)> closed) {
    _questions.push_back({modal, std::move(closed)});
    if (_questions.size() == 1) Ask();
}

void AlertPresenter::Ask() {
    const auto answered = [this](std::optional<int> button) {
        const Question question = std::move(_questions.front());
        _questions.pop_front();
        if (!_questions.empty()) Ask();
        question.closed(button.value_or(engine::Modal::TimeRanOut));
    };
    framework::Make<AlertWindow>(_root, _questions.front().modal)->Open(*this).Then(*this, answered);
}

}  // namespace game
