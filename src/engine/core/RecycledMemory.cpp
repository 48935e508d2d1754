#include "engine/core/RecycledMemory.h"

#include <new>

namespace engine {
namespace {

#if !defined(__has_feature)
#define __has_feature(name) 0
#endif
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
constexpr std::size_t Largest = 0;
#else
constexpr std::size_t Largest = 1024;
#endif
constexpr std::size_t Step = 16;

struct Free {
    Free* next;
};
// Plain pointers without a destructor: callbacks are still released while the program ends.
thread_local Free* lists[Largest / Step + 1];

std::size_t ListOf(std::size_t size) { return (size + Step - 1) / Step; }

}  // namespace

void* TakeBlock(std::size_t size) {
    if (size > Largest) return ::operator new(size);
    const std::size_t list = ListOf(size);
    Free* block = lists[list];
    if (!block) return ::operator new(list* Step);
    lists[list] = block->next;
    return block;
}

void GiveBlock(void* block, std::size_t size) noexcept {
    if (size > Largest) return ::operator delete(block);
    const std::size_t list = ListOf(size);
    lists[list] = ::new (block) Free{lists[list]};
}

}  // namespace engine
