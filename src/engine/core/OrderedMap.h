#pragma once
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/TypeInfo.h"

namespace engine {

[[noreturn]] void ThrowMissingKey(std::string_view key);

// A map that keeps its entries in the order in which they were added: what players, files and rules see never
// depends on a hash. Text keys are found by string_view. Adding and erasing moves entries: keep no references
// across either. Never change a key through an iterator. Erasing takes time in proportion to the size.
template <class K, class V>
class OrderedMap {
public:
    using value_type = std::pair<K, V>;
    using iterator = typename std::vector<value_type>::iterator;
    using const_iterator = typename std::vector<value_type>::const_iterator;
    using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

    OrderedMap() = default;
    // The first entry of a key wins.
    OrderedMap(std::initializer_list<value_type> entries) {
        for (auto& entry : entries) Add(entry.first, entry.second);
    }

    iterator begin() { return _entries.begin(); }
    iterator end() { return _entries.end(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }
    std::size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }

    // Null when there is none.
    V* Find(const Key& key) {
        const std::size_t at = PositionOf(key);
        return at == Nowhere ? nullptr : &_entries[at].second;
    }
    const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool contains(const Key& key) const { return Find(key) != nullptr; }

    // Throws a GameError that names a missing key.
    V& at(const Key& key) {
        if (V* value = Find(key)) return *value;
        ThrowMissingKey(ToText(K(key)));
    }
    const V& at(const Key& key) const { return const_cast<OrderedMap*>(this)->at(key); }

    V& operator[](const Key& key) {
        if (V* value = Find(key)) return *value;
        return Append(std::piecewise_construct, std::forward_as_tuple(key), std::forward_as_tuple());
    }

    // False, and nothing changes, when the key is there already.
    bool Add(K key, V value) {
        if (contains(key)) return false;
        Append(std::move(key), std::move(value));
        return true;
    }

    bool erase(const Key& key) {
        const std::size_t at = PositionOf(key);
        if (at == Nowhere) return false;
        _entries.erase(_entries.begin() + static_cast<std::ptrdiff_t>(at));
        BuildIndex();
        return true;
    }

    void clear() {
        _entries.clear();
        _index.clear();
    }

    // The same entries in the same order.
    friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a._entries == b._entries; }

private:
    static constexpr std::size_t Nowhere = static_cast<std::size_t>(-1);
    static constexpr std::size_t SearchedInTurn = 8;  // up to this size an index would only cost

    static std::size_t HashOf(const Key& key) {
        // Multiplied, as the standard hash of a number is the number itself.
        return std::hash<Key>()(key) * 0x9E3779B97F4A7C15u >> 20;
    }

    std::size_t PositionOf(const Key& key) const {
        if (_index.empty()) {
            for (std::size_t i = 0; i < _entries.size(); ++i) {
                if (_entries[i].first == key) return i;
            }
            return Nowhere;
        }
        for (std::size_t i = HashOf(key);; ++i) {
            const std::uint32_t position = _index[i & (_index.size() - 1)];
            if (position == 0) return Nowhere;
            if (_entries[position - 1].first == key) return position - 1;
        }
    }

    template <class... Args>
    V& Append(Args&&... entry) {
        _entries.emplace_back(std::forward<Args>(entry)...);
        if (_entries.size() > SearchedInTurn && _entries.size() * 2 > _index.size()) {
            BuildIndex();
        } else if (!_index.empty()) {
            Enter(_entries.size() - 1);
        }
        return _entries.back().second;
    }

    void BuildIndex() {
        _index.clear();
        if (_entries.size() <= SearchedInTurn) return;
        std::size_t size = 4 * SearchedInTurn;
        while (size < _entries.size() * 3) size *= 2;
        _index.resize(size);
        for (std::size_t i = 0; i < _entries.size(); ++i) Enter(i);
    }

    void Enter(std::size_t position) {
        std::size_t i = HashOf(_entries[position].first);
        while (_index[i & (_index.size() - 1)] != 0) ++i;
        _index[i & (_index.size() - 1)] = static_cast<std::uint32_t>(position + 1);
    }

    std::vector<value_type> _entries;
    std::vector<std::uint32_t> _index;  // open hash table of positions + 1; 0 is free
};

template <class K, class V>
const TypeInfo& DescribeType(Tag<OrderedMap<K, V>>) {
    using Map = OrderedMap<K, V>;
    using Entry = typename Map::value_type;
    static constexpr MapInfo info{
        MakeInfo<Map>(Kind::Map, "map"),
        &TypeOf<K>,
        &TypeOf<V>,
        [](const void* map) -> Elements {
            auto& entries = *static_cast<Map*>(const_cast<void*>(map));
            if (entries.empty()) return {};
            return {reinterpret_cast<std::byte*>(&*entries.begin()), entries.size(), sizeof(Entry)};
        },
        offsetof(Entry, second),
        [](void* map, const void* key) -> void* {
            return &(*static_cast<Map*>(map))[*static_cast<const K*>(key)];
        },
        [](void* map, const void* key) { static_cast<Map*>(map)->erase(*static_cast<const K*>(key)); }};
    return info;
}

}  // namespace engine
