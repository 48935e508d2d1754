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

    // Never fails: without an address, a server or a reply that makes sense, the resolution says so.
    framework::Promise<LogInResolution> LogIn() const;
    // The same for tools: all stands still until the reply is there.
    LogInResolution LogInSynchronous() const;

private:
    std::string BuildUrl() const;
    static LogInResolution BuildResolution(const ApplicationContext& context,
                                           const ResolverService::Reply& json);

    ApplicationContext _context;
    ConfigurationResolverSettings _settings;
};

}  // namespace configuration
