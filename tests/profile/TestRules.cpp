#include "profile/TestRules.h"

namespace game {

using namespace configuration;

LogicalConfiguration TestRules() {
    LogicalConfiguration rules;
    return rules;
}

}  // namespace game
