#pragma once
#include <string>

namespace engine {

class KeyValueStore;

enum class DeviceKind { Android, IPhone, Other };

// What the game may know of the machine it runs on.
struct Device {
    std::string id;        // made up at the first start, the same from then on
    std::string language;  // two-letter code, "en" when the system doesn't say
    DeviceKind kind = DeviceKind::Other;

    static Device Read(KeyValueStore& memory);
};

// False when the machine certainly has no connection; true promises nothing.
bool IsNetworkReachable();

}  // namespace engine
