#include "engine/services/Device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <cstdio>
#include <random>

#include "engine/storage/KeyValueStore.h"

namespace engine {
namespace {

std::string MakeId() {
    std::random_device random;
    std::string id;
    for (int i = 0; i < 4; ++i) {
        char part[9];
        std::snprintf(part, sizeof part, "%08x", static_cast<unsigned>(random()));
        id += part;
    }
    return id;
}

std::string SystemLanguage() {
    std::string language = "en";
    if (SDL_Locale* preferred = SDL_GetPreferredLocales()) {
        if (preferred->language) language = preferred->language;
        SDL_free(preferred);
    }
    return language;
}

}  // namespace

Device Device::Read(KeyValueStore& memory) {
    constexpr std::string_view IdKey = "DEVICE_ID";
    if (!memory.Has(IdKey)) memory.SetText(IdKey, MakeId());
    Device device{memory.GetText(IdKey), SystemLanguage()};
#if defined(__ANDROID__)
    device.kind = DeviceKind::Android;
#elif defined(__IPHONEOS__)
    device.kind = DeviceKind::IPhone;
#endif
    return device;
}

bool IsNetworkReachable() {
    ifaddrs* interfaces = nullptr;
    if (::getifaddrs(&interfaces) != 0) return true;
    bool reachable = false;
    for (const ifaddrs* each = interfaces; each; each = each->ifa_next) {
        constexpr unsigned Connected = IFF_UP | IFF_RUNNING;
        const bool hasAddress =
            each->ifa_addr && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
        reachable |=
            hasAddress && (each->ifa_flags & Connected) == Connected && !(each->ifa_flags & IFF_LOOPBACK);
    }
    ::freeifaddrs(interfaces);
    return reachable;
}

}  // namespace engine
