/*
 * Sends each line through two signals, one before and one after the filter by level, and prints
 * those that pass to stderr between the two. The minimum level and the signals are shared by the
 * whole program. Exceptions take the same path once they have been turned into text.
 */
#include "engine/core/Log.h"

#include <cstdio>
#include <exception>

#include "engine/core/Guard.h"
#include "engine/core/StackTrace.h"

namespace engine {
namespace {

LogLevel minimum = LogLevel::Log;

const char* Label(LogLevel level) {
    switch (level) {
        case LogLevel::Log: return "log";
        case LogLevel::Warning: return "warning";
        case LogLevel::Error: return "error";
        case LogLevel::Exception: return "exception";
        case LogLevel::Assert: return "assert";
    }
    return "?";
}

}  // namespace

void Log::Write(LogLevel level, std::string_view text) {
    const bool isFault = level >= LogLevel::Error;
    // Relies on the order of the levels: Error and those after it carry a stack trace.
    const LogEntry entry{level, std::string(text), isFault ? StackTrace(__builtin_return_address(0)) : ""};
    Captured().Raise(entry);
    if (level < minimum) return;
    std::fprintf(stderr, "%s: %s\n", Label(level), entry.text.c_str());
    // A listener whose own failure is logged must not hear of it for ever.
    static bool telling = false;
    if (telling) return;
    telling = true;
    Written().Raise(entry);
    telling = false;
}

LogLevel Log::Minimum() { return minimum; }
void Log::SetMinimum(LogLevel level) { minimum = level; }

Signal<const LogEntry&>& Log::Captured() {
    // Never deleted, so that destructors that run at program exit can still log.
    static auto* signal = new Signal<const LogEntry&>;
    return *signal;
}

Signal<const LogEntry&>& Log::Written() {
    static auto* signal = new Signal<const LogEntry&>;
    return *signal;
}

void LogCurrentException(std::string_view where) noexcept {
    try {
        std::string text(where);
        try {
            // Throws the current exception again to learn its type. Call this only from within a
            // catch block: with no exception at hand, it ends the program.
            throw;
        } catch (const std::exception& error) {
            text += ": ";
            text += error.what();
        } catch (...) {
            text += ": unknown error";
        }
        Log::Write(LogLevel::Exception, text);
    } catch (...) {
        std::fputs("exception: the log itself failed\n", stderr);
    }
}

}  // namespace engine
