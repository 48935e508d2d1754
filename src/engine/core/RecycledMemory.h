#pragma once
#include <cstddef>

namespace engine {

// Small blocks that come and go all the time, such as the bodies of callbacks, are kept per thread and handed
// out again. A build that checks memory allocates each anew, so that no mistake is hidden.
void* TakeBlock(std::size_t size);
void GiveBlock(void* block, std::size_t size) noexcept;

// The same for std::allocate_shared and containers.
template <class T>
struct RecycledMemory {
    using value_type = T;

    RecycledMemory() = default;
    template <class U>
    RecycledMemory(const RecycledMemory<U>&) {}

    T* allocate(std::size_t count) {
        static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
        return static_cast<T*>(TakeBlock(count * sizeof(T)));
    }
    void deallocate(T* block, std::size_t count) noexcept { GiveBlock(block, count * sizeof(T)); }

    template <class U>
    bool operator==(const RecycledMemory<U>&) const {
        return true;
    }
};

}  // namespace engine
