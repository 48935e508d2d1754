#pragma once
#include "configuration/application/ApplicationContext.h"
#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "configuration/resolver/LogInResolution.h"
#include "configuration/resolver/ResolverService.h"

namespace configuration {

// Says hello to the configuration server, at each start of the game. A value: it may go while the login runs.
class LogInResolverService {
public:
    LogInResolverService(ApplicationContext context, ConfigurationResolverSettings settings)
        : _context(std::move(context)), _settings(std::move(settings)) {}

    // Without an address, and when the server can't be reached, the resolution says so. Fails only when the
    // server's reply makes no sense.
    framework::Promise<LogInResolution> LogIn() const;
    // For tools.
    LogInResolution LogInSynchronous() const;

private:
    std::string BuildUrl() const;
    static LogInResolution BuildResolution(const ApplicationContext& context,
                                           const ResolverService::Reply& json);

    ApplicationContext _context;
    ConfigurationResolverSettings _settings;
};

}  // namespace configuration
