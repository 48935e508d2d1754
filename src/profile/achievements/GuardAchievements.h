#pragma once
#include <string>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"

namespace game {

// A faulty achievement doesn't stop the profile. False when `run` threw: then the log has the message after
// `prefix`, and the error itself after `where`.
template <class F>
bool GuardAchievements(const std::string& prefix, const std::string& where, F&& run) {
    try {
        run();
        return true;
    } catch (const std::exception& error) {
        engine::Log::Error(prefix + error.what());
        engine::LogCurrentException(where);
        return false;
    }
}

}  // namespace game
