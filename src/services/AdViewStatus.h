#pragma once
#include "engine/core/Describe.h"

namespace game {

// What came of the wish to watch a film for a reward. Only Ok earns it; BattlePass stands for a film that the
// player no longer has to watch.
enum class AdViewStatus {
    Ok,
    BattlePass,
    NotReady,
    InternetNotReachable,
    Skipped,
    Repeated,
    Failed,
    InitializationFailed,
};
DESCRIBE_ENUM(AdViewStatus, Ok, BattlePass, NotReady, InternetNotReachable, Skipped, Repeated, Failed,
              InitializationFailed)

}  // namespace game
