#pragma once
#include <iterator>

namespace engine {

// A container from its last element to its first. The phone's compiler doesn't take std::views::reverse.
template <class T>
class Reversed {
public:
    explicit Reversed(const T& container) : _container(container) {}

    auto begin() const { return std::rbegin(_container); }
    auto end() const { return std::rend(_container); }

private:
    const T& _container;
};

}  // namespace engine
