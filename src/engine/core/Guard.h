#pragma once
#include <exception>
#include <string_view>

namespace engine {

// Logs the exception that is being handled, at level Exception. `where` names the kind of callback.
void LogCurrentException(std::string_view where) noexcept;

// The boundary at which exceptions stop: each callback that the engine calls runs in one.
// True when `run` returned normally; otherwise its error has been logged.
template <class F>
bool Guard(std::string_view where, F&& run) noexcept {
    try {
        run();
        return true;
    } catch (...) {
        LogCurrentException(where);
        return false;
    }
}

}  // namespace engine
