#pragma once
#include <algorithm>
#include <type_traits>

#include "engine/core/GameError.h"
#include "engine/core/OrderedMap.h"

// Small questions asked of lists and maps everywhere.
namespace framework {

// The first row of a key wins.
template <class Rows, class GetKey, class GetValue>
auto ToDictionarySafe(const Rows& rows, GetKey getKey, GetValue getValue) {
    using Row = decltype(*std::begin(rows));
    engine::OrderedMap<std::decay_t<std::invoke_result_t<GetKey&, Row>>,
                       std::decay_t<std::invoke_result_t<GetValue&, Row>>>
        made;
    for (auto& row : rows) made.Add(getKey(row), getValue(row));
    return made;
}

// The element of a list, the last one for an index beyond its end; T() when it is empty.
template <class List>
typename List::value_type ByIndexClamped(const List& list, int index) {
    if (index < 0) throw engine::GameError("index");
    if (list.empty()) return {};
    return list[std::min(static_cast<std::size_t>(index), list.size() - 1)];
}

template <class K, class V>
V GetOrDefault(const engine::OrderedMap<K, V>& map, const typename engine::OrderedMap<K, V>::Key& key,
               std::type_identity_t<V> fallback = {}) {
    const V* value = map.Find(key);
    return value ? *value : std::move(fallback);
}

}  // namespace framework
