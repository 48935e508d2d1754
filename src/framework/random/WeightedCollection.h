#pragma once
#include <cstddef>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/IRandom.h"

namespace framework {

// The position of a weight, drawn in proportion to it; nothing when they add up to zero.
std::optional<std::size_t> PickWeighted(const std::vector<float>& weights, engine::IRandom& random);

// Entries of which some are drawn more often than others. Weights are in any unit, 0 or more.
template <class T>
class WeightedCollection {
public:
    void Add(T entry, float weight) {
        _entries.push_back(std::move(entry));
        _weights.push_back(weight);
    }
    const std::vector<T>& Entries() const { return _entries; }
    const std::vector<float>& Weights() const { return _weights; }

    // T() when there is nothing to draw.
    T PeekRandom(engine::IRandom& random) const {
        const auto at = PickWeighted(_weights, random);
        return at ? _entries[*at] : T();
    }
    // Repeated draws give different entries.
    T PeekRandomAndRemove(engine::IRandom& random) {
        const auto at = PickWeighted(_weights, random);
        if (!at) return T();
        T entry = std::move(_entries[*at]);
        _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(*at));
        _weights.erase(_weights.begin() + static_cast<std::ptrdiff_t>(*at));
        return entry;
    }

private:
    std::vector<T> _entries;
    std::vector<float> _weights;
};

template <class List, class F>
auto ToWeightedCollection(const List& source, F getWeight) {
    WeightedCollection<typename List::value_type> made;
    for (auto& entry : source) made.Add(entry, getWeight(entry));
    return made;
}

}  // namespace framework
