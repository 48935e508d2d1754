#pragma once
#include <string>
#include <string_view>

#include "engine/core/Signal.h"

namespace engine {

enum class LogLevel { Log, Warning, Error, Exception, Assert };

struct LogEntry {
    LogLevel level = LogLevel::Log;
    std::string text;
    std::string stackTrace;  // who logged it; only of errors
};

// The program's log. Lines below the minimum level go nowhere but to `Captured`.
class Log {
public:
    static void Info(std::string_view text) { Write(LogLevel::Log, text); }
    static void Warning(std::string_view text) { Write(LogLevel::Warning, text); }
    static void Error(std::string_view text) { Write(LogLevel::Error, text); }
    static void Write(LogLevel level, std::string_view text);

    static LogLevel Minimum();
    static void SetMinimum(LogLevel level);

    static Signal<const LogEntry&>& Captured();  // every line, before the filter: for tests and the driver
    static Signal<const LogEntry&>& Written();   // the lines that passed the filter
};

}  // namespace engine
