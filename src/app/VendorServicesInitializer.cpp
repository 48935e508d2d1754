/*
 * Starts the platform's online services; the callback holds its own share of the flag, so an
 * answer that comes after the initializer is gone still has somewhere to go.
 */
#include "app/VendorServicesInitializer.h"

#include "configuration/constants/Constants.h"
#include "engine/core/Log.h"
#include "engine/services/Platform.h"

namespace game {

void VendorServicesInitializer::Initialize() const {
    engine::Platform::Current().OnlineServices->Initialize(
        configuration::Constants::Services::Environment,
        [initialized = _initialized](const std::string& error) {
            *initialized = error.empty();
            if (!error.empty()) engine::Log::Write(engine::LogLevel::Exception, error);
        });
}

}  // namespace game
