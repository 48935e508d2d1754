#pragma once
#include <string>

#include "framework/reactive/ReactiveProperty.h"

namespace engine {
struct Device;
class KeyValueStore;
}  // namespace engine

namespace configuration {

// What the player has chosen for the whole game. One exists while the game runs, made right after the
// platform, whose memory keeps the choices.
class GameSettings {
public:
    // At the first start the language is that of the device, if the game speaks it.
    GameSettings(engine::KeyValueStore& memory, const engine::Device& device);
    GameSettings(const GameSettings&) = delete;
    GameSettings& operator=(const GameSettings&) = delete;
    ~GameSettings();
    // Throws GameError when the game isn't running.
    static GameSettings& Current();

    // A code such as "en".
    const framework::ReadOnlyProperty<std::string>& Language() const { return _language; }
    // False, and nothing happens, when it is the present one.
    bool UpdateLanguage(const std::string& language);

private:
    engine::KeyValueStore& _memory;
    framework::ReactiveProperty<std::string> _language;
};

}  // namespace configuration
