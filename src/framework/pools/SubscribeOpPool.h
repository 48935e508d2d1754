#pragma once
#include "framework/pools/Pool.h"
#include "framework/pools/SubscribeOp.h"

namespace framework {

// Callbacks waiting for the same thing, which its system announces with Invoke.
template <class... Args>
class SubscribeOpPool : public Pool<SubscribeOp<Args...>> {
public:
    // Null once the pool is disposed.
    Lent<IOperation<Args...>> Subscribe(Callback<void(Args...)> onComplete, bool once) {
        auto* op = this->GetFreeObject();
        if (!op) return nullptr;
        op->Reset(std::move(onComplete), once);
        return Lent<IOperation<Args...>>(op);
    }
    void Invoke(Args... args) {
        this->Visit([&](auto& op) { op.Invoke(args...); });
    }
};

}  // namespace framework
