#pragma once
#include "framework/nodes/IContext.h"

namespace game {

class Windows;

// A context that windows open on, such as the main screen's or a level's.
class IWindowContext : public virtual framework::IContext {
public:
    virtual game::Windows& Windows() const = 0;
};

}  // namespace game
