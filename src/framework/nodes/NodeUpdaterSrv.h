#pragma once
#include <vector>

#include "framework/lifetime/IDisposable.h"

namespace framework {

// Applies the scope switches of a frame at its end. One exists; the root context owns it and calls Update.
class NodeUpdaterSrv final : public virtual IDisposable {
public:
    void PushAction(Action action) { _actions.push_back(std::move(action)); }

    // Also runs what is pushed meanwhile. A failing action is logged; the others still run.
    void Update();
    void Dispose() override { _actions.clear(); }

private:
    std::vector<Action> _actions;
};

}  // namespace framework
