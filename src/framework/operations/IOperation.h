#pragma once
#include "framework/lifetime/IDisposable.h"

namespace framework {

// A wait for something, lent out by a pool: a timer, a click on the joystick. Dispose cancels it.
template <class... Args>
class IOperation : public virtual IBaseDisposable {
public:
    // Runs after the operation's own callback, each time.
    virtual void SetOnNext(Callback<void(Args...)> onNext) = 0;
};

}  // namespace framework
