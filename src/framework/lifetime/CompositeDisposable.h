#pragma once
#include <vector>

#include "framework/lifetime/Owned.h"

namespace framework {

// A list of things disposed together, in the order added. Can be filled and disposed again.
class CompositeDisposable final : public virtual IDisposable, public virtual IDisposeProvider {
public:
    void AddDisposable(std::shared_ptr<IDisposable> child) override;

    // Also takes what is added meanwhile. An exception reaches the caller; the entry that threw stays first
    // and is tried again by the next call.
    void Dispose() override;

private:
    OwnedList _children;
    std::size_t _next = 0;  // entries before it are being disposed or are done
};

}  // namespace framework
