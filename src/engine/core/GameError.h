#pragma once
#include <stdexcept>

namespace engine {

// Base of every failure the game reports by exception. The message is part of the behaviour.
class GameError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace engine
