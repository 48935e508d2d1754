#pragma once
#include "framework/nodes/ANodeScope.h"

namespace framework {

// The scope of one context and its node: `return Make<CtxNodeScope>(Make<ShopCtx>(game));`
class CtxNodeScope final : public ANodeScope {
public:
    explicit CtxNodeScope(std::shared_ptr<INodeContext> context) : _ctx(context) {
        AddCtxNode(std::move(context));
    }

    // False once the scope has ended.
    const Ref<INodeContext>& Ctx() const { return _ctx; }

protected:
    void OnDispose() override { _ctx = nullptr; }

private:
    Ref<INodeContext> _ctx;
};

}  // namespace framework
