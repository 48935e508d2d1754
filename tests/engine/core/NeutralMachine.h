#pragma once
#include <cstdlib>

namespace engine {

// Forgets the machine's language and time zone, which the game would follow. Called before anything else.
inline void ForgetWhereWeAre() {
    ::setenv("LANG", "en_US.UTF-8", 1);
    ::unsetenv("LANGUAGE");
    ::setenv("TZ", "UTC", 1);
}

}  // namespace engine
