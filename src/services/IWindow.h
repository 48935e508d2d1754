#pragma once
#include <memory>

#include "framework/lifetime/IDisposable.h"
#include "framework/promises/Promise.h"

namespace game {

// A window that can be opened, for those who needn't know which class it is.
template <class TResult = framework::Unit>
class IWindow : public virtual framework::IDisposable {
public:
    // It stands at the end of the frame and ends with its owner, if the player doesn't close it before. The
    // promise is resolved when the window has gone, so it may be opened again at once; with an owner that has
    // gone it never is.
    virtual framework::Promise<TResult> Open(framework::IDisposeProvider& owner) = 0;
};

// What the functions give that open the windows, one for each:
//
//     AwardsWindow(main, awards)->Open(*this).Then(*this, [this](Unit) { … });
template <class TResult = framework::Unit>
using Window = std::shared_ptr<IWindow<TResult>>;

}  // namespace game
