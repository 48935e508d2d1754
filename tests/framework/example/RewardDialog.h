/*
 * Opens a dialog that shows a number of gems and runs a callback when its button is clicked. The
 * context's node calls OpenDialog for its first scope, and that scope owns the dialog object and
 * both subscriptions, so ending it ends them all.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/nodes/ANodeScope.h"
#include "framework/nodes/ASimpleNodeCtx.h"
#include "framework/nodes/NodeFactories.h"
#include "framework/reactive/ReactiveProperty.h"
#include "framework/services/DestroyObjectItem.h"
#include "framework/ui/AUIView.h"

// The dialog that src/framework/README.md explains.
namespace example {

using namespace framework;
using engine::Handle;

class RewardView final : public AUIView {
public:
    Handle<engine::Label> Gems;
    Handle<engine::Button> Take;
};
DESCRIBE(RewardView, Gems, Take)

class RewardCtx final : public ASimpleNodeCtx {
public:
    RewardCtx(IContext& parent, ReadOnlyProperty<int> gems, Action onTake)
        : ASimpleNodeCtx(parent), _gems(std::move(gems)), _onTake(std::move(onTake)) {}

    std::shared_ptr<INode> CreateCtxNode() override {
        // The lambda holds a bare this, so the node has to end before its context does.
        return NodeFactories().CreateNode([this] { return OpenDialog(); });
    }

private:
    std::shared_ptr<IDisposable> OpenDialog() {
        const auto dialog = engine::Resources::Current().Load<engine::Template>("reward")->Instantiate();
        const Handle<RewardView> view = dialog->GetComponent<RewardView>();
        const auto scope = Make<NodeScope>();
        scope->AddChild(Make<DestroyObjectItem>(dialog));
        // Subscribing delivers the current value at once, which fills the label before any change;
        // later changes rewrite it until the scope ends.
        _gems.Subscribe(*scope, [view](int gems) { view->Gems->SetText(std::to_string(gems)); });
        // A click does nothing but run the callback. Closing the dialog is left to whoever
        // supplied it.
        Subscribe(view->Take->Clicked, *scope, _onTake);
        return scope;
    }

    ReadOnlyProperty<int> _gems;
    Action _onTake;
};

}  // namespace example
