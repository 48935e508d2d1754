#include "configuration/application/GameSettings.h"

#include "engine/core/GameError.h"
#include "engine/services/Device.h"
#include "engine/storage/KeyValueStore.h"

namespace configuration {
namespace {

constexpr std::string_view KEY_LANGUAGE = "SETTINGS_LANGUAGE_V2";

GameSettings* current = nullptr;

std::string LanguageFor(std::string_view device) {
    if (device == "eu" || device == "ca" || device == "es") return "es";  // Basque and Catalan read Spanish
    if (device == "pt" || device == "ru") return std::string(device);
    return "en";
}

}  // namespace

GameSettings::GameSettings(engine::KeyValueStore& memory, const engine::Device& device) : _memory(memory) {
    std::string language = memory.GetText(KEY_LANGUAGE);
    if (language.empty()) {
        language = LanguageFor(device.language);
        memory.SetText(KEY_LANGUAGE, language);
    }
    _language.Set(std::move(language));
    current = this;
}

GameSettings::~GameSettings() { current = nullptr; }

GameSettings& GameSettings::Current() {
    if (!current) throw engine::GameError("The game isn't running");
    return *current;
}

bool GameSettings::UpdateLanguage(const std::string& language) {
    if (language == _language.Get()) return false;
    _language.Set(language);
    _memory.SetText(KEY_LANGUAGE, language);
    return true;
}

}  // namespace configuration
