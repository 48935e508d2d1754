#include "app/AlertWindow.h"

#include <cmath>

#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"

namespace game {

void AlertWindow::Show(const engine::Modal& modal, engine::Callback<void(int)> closed) {
    _questions.push_back({modal, std::move(closed)});
    if (_questions.size() == 1) Open();
}

void AlertWindow::Open() {
    const engine::Modal& modal = _questions.front().modal;
    Window->SetActive(true);
    Title->SetText(modal.title);
    Message->SetText(modal.text);
    Timer->SetActive(modal.seconds > 0);
    _left = modal.seconds;
    _clicks.clear();
    for (std::size_t i = 0; i < Buttons.size(); ++i) {
        const bool isUsed = i < modal.buttons.size();
        Buttons[i]->Owner().SetActive(isUsed);
        if (!isUsed) continue;
        Buttons[i]->Owner().GetComponentInChildren<engine::Label>()->SetText(modal.buttons[i]);
        _clicks.push_back(Buttons[i]->Clicked.Connect([this, i] { Answer(static_cast<int>(i)); }));
    }
    Animator->Play();
}

void AlertWindow::OnUpdate(float) {
    if (_questions.empty() || _questions.front().modal.seconds <= 0) return;
    _left -= engine::Frame::Current().RealDeltaTime();
    Seconds->SetText(std::to_string(static_cast<int>(std::ceil(std::max(_left, 0.0f)))));
    if (_left <= 0) Answer(engine::Modal::TimeRanOut);
}

void AlertWindow::Answer(int button) {
    const Question answered = std::move(_questions.front());
    _questions.pop_front();
    Window->SetActive(false);
    if (!_questions.empty()) Open();
    answered.closed(button);
}

}  // namespace game
