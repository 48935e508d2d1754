#include "engine/core/RecycledMemory.h"

#include <algorithm>
#include <array>
#include <bit>
#include <new>
#include <utility>

namespace engine {
namespace {

#if !defined(__has_feature)
#define __has_feature(name) 0
#endif
#if defined(__SANITIZE_ADDRESS__) || __has_feature(address_sanitizer)
constexpr std::size_t LargestRecycled = 0;
#else
constexpr std::size_t LargestRecycled = 64 * 1024;
#endif
// Sizes are rounded up to a step, beyond the small ones to a power of two.
constexpr std::size_t Step = 16, LargestSmall = 1024;
constexpr std::size_t SlabSize = 512 * 1024;  // blocks are cut out of these, which never go back

struct Free {
    Free* next;
};
struct Slab {
    std::byte* at = nullptr;
    std::size_t left = 0;
};
// Plain pointers without a destructor: callbacks are still released while the program ends.
thread_local std::array<Free*, LargestSmall / Step + 1 + std::bit_width(LargestRecycled / LargestSmall)>
    lists;
thread_local Slab slab;

std::size_t RoundedUp(std::size_t size) {
    return size <= LargestSmall ? std::max((size + Step - 1) / Step * Step, Step) : std::bit_ceil(size);
}

std::size_t ListOf(std::size_t rounded) {
    return rounded <= LargestSmall ? rounded / Step
                                   : LargestSmall / Step + std::bit_width(rounded / LargestSmall) - 1;
}

void* Cut(std::size_t rounded) {
    if (slab.left < rounded) {
        // The rest serves small blocks.
        while (slab.left >= Step) {
            const std::size_t piece = std::min(slab.left, LargestSmall);
            slab.left -= piece;
            GiveBlock(slab.at + slab.left, piece);
        }
        slab = {static_cast<std::byte*>(::operator new(SlabSize)), SlabSize};
    }
    slab.left -= rounded;
    return slab.at + slab.left;
}

}  // namespace

void* TakeBlock(std::size_t size) {
    if (size > LargestRecycled) return ::operator new(size);
    const std::size_t rounded = RoundedUp(size);
    Free*& list = lists[ListOf(rounded)];
    if (!list) return Cut(rounded);
    return std::exchange(list, list->next);
}

void GiveBlock(void* block, std::size_t size) noexcept {
    if (size > LargestRecycled) return ::operator delete(block);
    Free*& list = lists[ListOf(RoundedUp(size))];
    list = ::new (block) Free{list};
}

}  // namespace engine
