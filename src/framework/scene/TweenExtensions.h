#pragma once
#include "engine/tween/Tween.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/promises/Promise.h"

namespace framework {

// Disposing it takes the tween to its end.
inline std::shared_ptr<IDisposable> AsDisposable(const engine::Tween& tween) {
    return Make<DeferredDisposable>([tween] { tween.Complete(); });
}

// Resolved when the tween completes; never when it is stopped before. Takes the place of its OnComplete.
inline Promise<> ToPromise(const engine::Tween& tween) {
    Pending<> completed;
    tween.OnComplete([completed] { completed.Resolve(); });
    return completed;
}

}  // namespace framework
