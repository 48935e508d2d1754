#include "engine/storage/KeyValueStore.h"

#include <boost/json.hpp>

#include "engine/core/Guard.h"
#include "engine/storage/Files.h"

namespace engine {

KeyValueStore::KeyValueStore(std::filesystem::path file) : _file(std::move(file)) {
    Guard("reading the settings",
          [&] { LoadFile(_file, [this](const std::string& text) { return Read(text); }); });
}

std::int32_t KeyValueStore::GetInt(std::string_view key, std::int32_t fallback) const {
    const auto found = _values.find(key);
    const auto* value = found == _values.end() ? nullptr : std::get_if<std::int32_t>(&found->second);
    return value ? *value : fallback;
}

std::string KeyValueStore::GetText(std::string_view key, std::string_view fallback) const {
    const auto found = _values.find(key);
    const auto* value = found == _values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? *value : std::string(fallback);
}

bool KeyValueStore::Has(std::string_view key) const {
    return _values.contains(key);
}

void KeyValueStore::SetInt(std::string_view key, std::int32_t value) {
    Set(key, value);
}
void KeyValueStore::SetText(std::string_view key, std::string_view value) {
    Set(key, std::string(value));
}

void KeyValueStore::Delete(std::string_view key) {
    const auto found = _values.find(key);
    if (found == _values.end()) return;
    _values.erase(found);
    Save();
}

void KeyValueStore::Set(std::string_view key, Value value) {
    const auto found = _values.find(key);
    if (found != _values.end() && found->second == value) return;
    _values.insert_or_assign(std::string(key), std::move(value));
    Save();
}

bool KeyValueStore::Read(const std::string& text) {
    // One broken text must not cost the player all settings.
    boost::json::parse_options options;
    options.allow_invalid_utf8 = true;
    const auto document = boost::json::parse(text, {}, options);
    decltype(_values) values;
    for (const auto& [key, value] : document.as_object()) {
        if (value.is_string()) {
            values.emplace(key, std::string(value.get_string()));
        } else {
            values.emplace(key, value.to_number<std::int32_t>());
        }
    }
    _values = std::move(values);
    return true;
}

void KeyValueStore::Save() const {
    boost::json::object document;
    for (const auto& [key, value] : _values) {
        std::visit([&](const auto& held) { document.emplace(key, held); }, value);
    }
    Guard("saving the settings",
          [&] { ReplaceFile(_file, boost::json::serialize(document), PreviousCopy::Keep); });
}

}  // namespace engine
