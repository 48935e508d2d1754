#pragma once
#include <memory>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"

namespace configuration {

// What the game is (Logic) and how it looks and sounds (View). Made at the start and never changed.
class GameConfiguration {
public:
    GameConfiguration(std::shared_ptr<const ViewConfiguration> view,
                      std::shared_ptr<const LogicalConfiguration> logic)
        : _view(std::move(view)), _logic(std::move(logic)) {}

    const ViewConfiguration& View() const { return *_view; }
    const LogicalConfiguration& Logic() const { return *_logic; }

private:
    std::shared_ptr<const ViewConfiguration> _view;
    std::shared_ptr<const LogicalConfiguration> _logic;
};

}  // namespace configuration
