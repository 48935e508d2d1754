#pragma once
#include "framework/lifetime/IDisposable.h"

namespace framework {

// Builds the next scope when a node opens it. Null is a valid answer: the node then has no scope.
using CreateScope = Callback<std::shared_ptr<IDisposable>()>;

// Where a scope switch is asked for.
class ISelectorTarget : public virtual IDisposable {
public:
    // Asks for a switch at the end of the frame: the old scope is disposed, then the factory runs. Of several
    // requests the highest priority wins, among equal ones the first.
    virtual void PushNextScope(CreateScope scopeFactory, int priority) = 0;
};

}  // namespace framework
