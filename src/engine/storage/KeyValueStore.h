#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>

#include "engine/core/OrderedMap.h"

namespace engine {

// Small settings that outlive the program: numbers and texts by key. Every change is on disk when the call
// returns; a disk that refuses is logged, and the value holds until the program ends.
class KeyValueStore {
public:
    explicit KeyValueStore(std::filesystem::path file);
    KeyValueStore(const KeyValueStore&) = delete;
    KeyValueStore& operator=(const KeyValueStore&) = delete;

    // The fallback also stands in for a value of the other kind.
    std::int32_t GetInt(std::string_view key, std::int32_t fallback = 0) const;
    std::string GetText(std::string_view key, std::string_view fallback = {}) const;
    bool Has(std::string_view key) const;

    void SetInt(std::string_view key, std::int32_t value);
    void SetText(std::string_view key, std::string_view value);
    void Delete(std::string_view key);

    struct Values {  // as the file holds them; a key stands in one of the two
        OrderedMap<std::string, std::int32_t> Numbers;
        OrderedMap<std::string, std::string> Texts;
    };

private:
    void Save() const;

    std::filesystem::path _file;
    Values _values;
    bool _writable = true;
};

}  // namespace engine
