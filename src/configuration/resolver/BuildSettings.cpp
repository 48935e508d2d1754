// Hands the values of settings.cmake to the code. Nothing else sees them.
#include <string_view>

#include "configuration/constants/Constants.h"
#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "configuration/resolver/SecurityUtilities.h"

namespace configuration {

// Only the exact text "ON" switches EmulateConnectionFail on; "on" or "1" leaves it false. The
// string_view makes == compare letters, where two bare literals would compare addresses. The value
// given here takes precedence over the default in the class.
ConfigurationResolverSettings::ConfigurationResolverSettings()
    : Localization(SETTING_LOCALIZATION),
      LogInAddress(SETTING_LOGIN_ADDRESS),
      LoggerAddress(SETTING_LOGGER_ADDRESS),
      GrabberAddress(SETTING_GRABBER_ADDRESS),
      ResolverAddress(SETTING_RESOLVER_ADDRESS),
      EmulateConnectionFail(std::string_view(SETTING_EMULATE_CONNECTION_FAIL) == "ON") {}

const char* const SecurityUtilities::SECURITY_KEY = SETTING_SECURITY_KEY;
// The 1 is the closing zero, which sizeof counts in a literal. The test has to use the macro,
// since sizeof SECURITY_KEY would give the size of a pointer.
static_assert(sizeof SETTING_SECURITY_KEY == 30 + 1, "The scrambling key has 30 characters");

const char* const Constants::GOOGLE_PLAY_UPDATE_URL = SETTING_STORE_PAGE;
const char* const Constants::Social::AppId = SETTING_SOCIAL_APP_ID;
const char* const Constants::Social::ClientToken = SETTING_SOCIAL_CLIENT_TOKEN;

}  // namespace configuration
