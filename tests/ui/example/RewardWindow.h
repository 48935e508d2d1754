#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/reactive/ReactiveProperty.h"
#include "framework/ui/AUIView.h"
#include "ui/window/AWindow.h"

// The window that src/ui/README.md explains.
namespace example {

using namespace framework;
using namespace game;
using engine::Handle;

class RewardView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Amount;
    engine::Handle<engine::Button> Take;
};
DESCRIBE(RewardView, Amount, Take)

class RewardWindow final : public AWindow<RewardView, bool> {
public:
    RewardWindow(IWindowContext& context, framework::ReadOnlyProperty<int> gems)
        : AWindow(context, "views/reward"), _gems(std::move(gems)) {}

private:
    void OnOpen(engine::Handle<RewardView> view, framework::IDisposeProvider& scope) override {
        _gems.Subscribe(scope, [view](int gems) { view->Amount->SetText(std::to_string(gems)); });
        Subscribe(view->Take->Clicked, scope, [this] { Close(true); });
    }

    framework::ReadOnlyProperty<int> _gems;
};

}  // namespace example
