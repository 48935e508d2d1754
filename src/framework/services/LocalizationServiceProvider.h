#pragma once
#include <memory>

#include "framework/services/ILocalizationService.h"

namespace framework {

// The localisation that the whole program shows. Labels find it here; code gets it from its context.
class LocalizationServiceProvider {
public:
    // Null until the tables are loaded.
    static const std::shared_ptr<ILocalizationService>& Value();
    static void Inject(std::shared_ptr<ILocalizationService> service);
    // Told when another service takes over; ask for Value first.
    static Event<ILocalizationService&>& Resolved();
};

}  // namespace framework
