/*
 * Keeps the settings in memory and writes the whole file anew after a call that changes something.
 * The constructor fills them through LoadFile, and the getters don't touch the disk. When loading
 * throws, saving stays off for the rest of the run.
 */
#include "engine/storage/KeyValueStore.h"

#include "engine/core/Describe.h"
#include "engine/core/Guard.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

// Sets a value in the map of its kind. False when that changes nothing.
template <class T, class Other>
bool Replace(OrderedMap<std::string, T>& values, OrderedMap<std::string, Other>& others, std::string_view key,
             const T& value) {
    const T* old = values.Find(key);
    if (old && *old == value) return false;
    // A key that held the number 5 and now gets a text loses the number, so it keeps one kind.
    others.erase(key);
    values[key] = value;
    return true;
}

}  // namespace

DESCRIBE(KeyValueStore::Values, Numbers, Texts)

KeyValueStore::KeyValueStore(std::filesystem::path file) : _file(std::move(file)) {
    // What can't be read now is not written over.
    _writable = Guard("reading the settings", [&] {
        LoadFile(_file, [this](const std::string& text) {
            // Text that makes ReadJson throw is refused, and LoadFile then offers NAME.old.
            _values = ReadJson<Values>(text);
            return true;
        });
    });
}

std::int32_t KeyValueStore::GetInt(std::string_view key, std::int32_t fallback) const {
    const auto* value = _values.Numbers.Find(key);
    return value ? *value : fallback;
}

std::string KeyValueStore::GetText(std::string_view key, std::string_view fallback) const {
    const auto* value = _values.Texts.Find(key);
    return value ? *value : std::string(fallback);
}

bool KeyValueStore::Has(std::string_view key) const {
    return _values.Numbers.contains(key) || _values.Texts.contains(key);
}

void KeyValueStore::SetInt(std::string_view key, std::int32_t value) {
    if (Replace(_values.Numbers, _values.Texts, key, value)) Save();
}

void KeyValueStore::SetText(std::string_view key, std::string_view value) {
    if (Replace(_values.Texts, _values.Numbers, key, std::string(value))) Save();
}

void KeyValueStore::Delete(std::string_view key) {
    // The second erase runs only when the first found nothing, as the setters leave a key in one
    // map.
    if (_values.Numbers.erase(key) || _values.Texts.erase(key)) Save();
}

void KeyValueStore::Save() const {
    if (!_writable) return;
    Guard("saving the settings", [&] { ReplaceFile(_file, WriteJson(_values), PreviousCopy::Keep); });
}

}  // namespace engine
