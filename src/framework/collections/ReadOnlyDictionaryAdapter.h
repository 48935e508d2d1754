#pragma once
#include <optional>
#include <utility>

#include "engine/core/OrderedMap.h"

namespace framework {

// Another map seen through a conversion of its values, such as states as their read-only interfaces. Nothing
// is copied: it shows the source as it is now, converts at every read, and must not outlive it.
template <class K, class V, class F>
class ReadOnlyDictionaryAdapter {
    using Source = engine::OrderedMap<K, V>;

public:
    using Value = std::decay_t<std::invoke_result_t<const F&, const V&>>;

    ReadOnlyDictionaryAdapter(const Source& source, F getter)
        : _source(&source), _getter(std::move(getter)) {}

    std::size_t size() const { return _source->size(); }
    bool contains(const typename Source::Key& key) const { return _source->contains(key); }
    // Throws a GameError that names a missing key.
    Value at(const typename Source::Key& key) const { return _getter(_source->at(key)); }
    std::optional<Value> Find(const typename Source::Key& key) const {
        const V* value = _source->Find(key);
        return value ? std::optional<Value>(_getter(*value)) : std::nullopt;
    }

    class Iterator {
    public:
        Iterator(typename Source::const_iterator at, const F* getter) : _at(at), _getter(getter) {}
        std::pair<const K&, Value> operator*() const { return {_at->first, (*_getter)(_at->second)}; }
        Iterator& operator++() {
            ++_at;
            return *this;
        }
        bool operator==(const Iterator& other) const { return _at == other._at; }

    private:
        typename Source::const_iterator _at;
        const F* _getter;
    };
    Iterator begin() const { return {_source->begin(), &_getter}; }
    Iterator end() const { return {_source->end(), &_getter}; }

private:
    const Source* _source;
    F _getter;
};

}  // namespace framework
