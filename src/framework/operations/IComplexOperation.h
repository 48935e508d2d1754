#pragma once
#include "framework/lifetime/IDisposable.h"

namespace framework {

// An activity of several steps. It runs once, calls `onCompleted` and disposes itself; disposed earlier, it
// ends its running steps and calls nothing. Built by OperationBuilder.
class IComplexOperation : public virtual IBaseDisposableEx {
public:
    virtual void Invoke(Action onCompleted) = 0;
};

// The same with an answer.
class IConditionalOperation : public virtual IBaseDisposableEx {
public:
    virtual void Invoke(Callback<void(bool)> onCompleted) = 0;
};

}  // namespace framework
