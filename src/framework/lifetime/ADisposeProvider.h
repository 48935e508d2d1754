#pragma once
#include "framework/lifetime/CompositeDisposable.h"

namespace framework {

// An owner that can be disposed and filled again. Unlike ADisposable it cleans up itself first and then
// disposes its children, oldest first; every call does both.
class ADisposeProvider : public virtual IDisposable, public virtual IDisposeProvider {
public:
    void AddDisposable(std::shared_ptr<IDisposable> child) override {
        _children.AddDisposable(std::move(child));
    }
    void Dispose() override {
        OnDispose();
        _children.Dispose();
    }

protected:
    virtual void OnDispose() {}

private:
    CompositeDisposable _children;
};

}  // namespace framework
