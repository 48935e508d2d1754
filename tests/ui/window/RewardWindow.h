#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/reactive/ReactiveProperty.h"
#include "framework/ui/AUIView.h"
#include "ui/window/AWindow.h"

// A window as small as one can be.
namespace example {

using namespace framework;
using namespace game;
using engine::Handle;

class RewardView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Amount;
    engine::Handle<engine::Button> Take;
};
COMPONENT(RewardView, Amount, Take)

class RewardWindow final : public AWindow<RewardView, bool> {
public:
    RewardWindow(IWindowContext& context, framework::ReadOnlyProperty<int> gems,
                 std::string layout = "views/reward")
        : AWindow(context, std::move(layout)), _gems(std::move(gems)) {}

    void AnswerLate() { Close(true); }

private:
    void OnOpen(engine::Handle<RewardView> view, framework::IDisposeProvider& scope) override {
        _gems.Subscribe(scope, [view](int gems) { view->Amount->SetText(std::to_string(gems)); });
        Subscribe(view->Take->Clicked, scope, [this] { Close(true); });
    }

    framework::ReadOnlyProperty<int> _gems;
};

}  // namespace example
