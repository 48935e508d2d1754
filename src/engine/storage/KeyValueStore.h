#pragma once
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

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

private:
    using Value = std::variant<std::int32_t, std::string>;

    bool Read(const std::string& text);
    void Set(std::string_view key, Value value);
    void Save() const;

    std::filesystem::path _file;
    std::map<std::string, Value, std::less<>> _values;
};

}  // namespace engine
