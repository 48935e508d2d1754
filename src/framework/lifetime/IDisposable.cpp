/*
 * Counts living disposables and gives those that Make constructs a weak link to their own memory.
 */
#include "framework/lifetime/IDisposable.h"

#include <functional>

#include "framework/lifetime/Make.h"

namespace framework {
namespace {

long liveCount = 0;

}  // namespace

constinit detail::Birth* detail::birth = nullptr;

IDisposable::IDisposable() {
    ++liveCount;
    const auto* birth = detail::birth;
    if (!birth) return;
    const auto* at = reinterpret_cast<const char*>(this);
    const auto* start = static_cast<const char*>(birth->memory);
    // Only an address inside the block under construction takes its life: a member of the object
    // does, a plain local of its constructor doesn't. std::less orders even unrelated pointers.
    if (std::less_equal<>()(start, at) && std::less<>()(at, start + birth->size)) _life = *birth->self;
}

IDisposable::~IDisposable() { --liveCount; }

long IDisposable::LiveCount() { return liveCount; }

}  // namespace framework
