#pragma once
#include "engine/core/Log.h"

namespace game {

// Keeps errors that a test provokes off the screen.
class QuietLog {
public:
    QuietLog() { engine::Log::SetMinimum(engine::LogLevel::Assert); }
    QuietLog(const QuietLog&) = delete;
    QuietLog& operator=(const QuietLog&) = delete;
    ~QuietLog() { engine::Log::SetMinimum(_before); }

private:
    engine::LogLevel _before = engine::Log::Minimum();
};

}  // namespace game
