#pragma once
#include <string>

#include "engine/core/Callback.h"
#include "engine/core/Describe.h"

namespace engine {

enum class AdShown {
    Completed,
    Skipped,
    Undetermined,
    // From here on it failed.
    NotInitialized,
    NotReady,
    VideoPlayerError,
    InvalidArgument,
    NoConnection,
    AlreadyShowing,
    InternalError,
    UnspecifiedError,
};
DESCRIBE_ENUM(AdShown, Completed, Skipped, Undetermined, NotInitialized, NotReady, VideoPlayerError,
              InvalidArgument, NoConnection, AlreadyShowing, InternalError, UnspecifiedError)

// What went wrong: a name to tell cases apart and a sentence for the log. Without a name all went well.
struct AdError {
    std::string name, message;
    explicit operator bool() const { return !name.empty(); }
};

// Films that a player watches for a reward.
class IAds {
public:
    virtual ~IAds() = default;
    virtual void Initialize(const std::string& appId, Callback<void(const AdError&)> done) = 0;
    // Fetches the film that the next Show of this placement plays.
    virtual void Load(const std::string& placement, Callback<void(const AdError&)> done) = 0;
    virtual void Show(const std::string& placement,
                      Callback<void(AdShown, const std::string& message)> done) = 0;
};

}  // namespace engine
