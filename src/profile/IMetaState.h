#pragma once

namespace game {

class ICurrencyState;

// The player's profile as everybody but the controllers of the meta game sees it.
class IMetaState {
public:
    virtual ~IMetaState() = default;

    virtual ICurrencyState& Currency() const = 0;
};

}  // namespace game
