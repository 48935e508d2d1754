/*
 * Carries a change through a graph of values in two passes: publishing marks and queues what
 * follows from a value, settling recomputes the queue and then tells it. An open batch delays the
 * second pass. The queue is shared, and a subscriber may start another settling inside the present
 * one.
 */
#include "framework/reactive/Dependency.h"

#include <exception>
#include <utility>

#include "framework/reactive/Batch.h"

namespace framework::detail {
namespace {

int batches = 0;
std::exception_ptr failure;  // the first one of a conversion that nobody has been told yet

// What has changed or may have. A change made while others are told stands behind them and ends first.
std::vector<std::shared_ptr<Dependency>>& Changes() {
    static std::vector<std::shared_ptr<Dependency>> changes;
    return changes;
}
std::size_t settled = 0;  // how many of them are being told already

}  // namespace

Dependency::~Dependency() {
    for (auto& source : _sources) std::erase(source->_followers, this);
}

void Dependency::DependOn(std::shared_ptr<Dependency> source) {
    source->_followers.push_back(this);
    _sources.push_back(std::move(source));
}

void Dependency::Publish() {
    _untold = true;
    if (batches == 0 && _followers.empty()) return Tell();
    Changes().push_back(shared_from_this());
    for (auto* follower : _followers) follower->_sourceChanged = true;
    MarkFollowers();
    if (batches == 0) Settle();
}

void Dependency::MarkFollowers() {
    for (auto* follower : _followers) {
        // A stale follower has been reached on another path: with b and c computed from a, and d
        // from both, d is queued once.
        if (std::exchange(follower->_stale, true)) continue;
        Changes().push_back(follower->shared_from_this());
        follower->MarkFollowers();
    }
}

void Dependency::Recompute() {
    _stale = false;
    for (auto& source : _sources) source->BringUpToDate();
    // Sources that really changed have set this flag while they were brought up to date; without
    // it the old value stands and nothing is computed.
    if (!std::exchange(_sourceChanged, false)) return;
    try {
        if (!Compute()) return;
    } catch (...) {
        if (!failure) failure = std::current_exception();
        return;
    }
    for (auto* follower : _followers) follower->_sourceChanged = true;
}

void Dependency::Settle() {
    auto& changes = Changes();
    const auto begin = settled;
    for (auto i = begin; i < changes.size(); ++i) std::shared_ptr(changes[i])->BringUpToDate();
    // With three entries here, a subscriber's change lands at index 3; the inner Settle starts
    // there and cuts the list back to three before this one goes on.
    const auto end = settled = changes.size();
    const auto failed = std::exchange(failure, nullptr);
    for (auto i = begin; i < end; ++i) {
        const auto changed = changes[i];
        if (changed->_untold) changed->Tell();
    }
    changes.resize(begin);
    settled = begin;
    if (failed) std::rethrow_exception(failed);
}

void OpenBatch() { ++batches; }

void CloseBatch() {
    if (--batches == 0) Dependency::Settle();
}

}  // namespace framework::detail
