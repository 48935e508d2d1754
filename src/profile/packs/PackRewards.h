#pragma once
#include <string>

#include "profile/Award.h"

namespace game {

struct ProfileServices;

// The awards of a list such as "soft_100,hard_5".
Awards GetAwards(const ProfileServices& services, std::string_view texts);

}  // namespace game
