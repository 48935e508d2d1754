/*
 * Runs the queued actions in push order, each under a guard, then empties the queue.
 */
#include "framework/nodes/NodeUpdaterSrv.h"

#include "engine/core/Guard.h"

namespace framework {

void NodeUpdaterSrv::Update() {
    for (std::size_t i = 0; i < _actions.size(); ++i) {
        // Moved out first, because an action that pushes another may reallocate the vector.
        const auto action = std::move(_actions[i]);
        engine::Guard("scope switch", action);
    }
    _actions.clear();
}

}  // namespace framework
