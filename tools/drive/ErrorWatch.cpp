/*
 * Hears each log entry as it is written and sorts the errors by the texts they contain. Nothing is
 * thrown while the game is logging; Check and Settle do that later.
 */
#include "ErrorWatch.h"

#include <algorithm>

#include "engine/core/GameError.h"

ErrorWatch::ErrorWatch()
    : _hearing(engine::Log::Captured().Connect([this](const engine::LogEntry& entry) { Hear(entry); })) {}

void ErrorWatch::Hear(const engine::LogEntry& entry) {
    _lines.push_back(entry.text);
    if (entry.level < engine::LogLevel::Error) return;
    const auto isMeant = [&](const std::string& text) { return entry.text.find(text) != std::string::npos; };
    if (const auto found = std::ranges::find_if(_expected, isMeant); found != _expected.end()) {
        // One error uses up one expectation, so the same text expected twice needs two errors.
        // After that, repeats pass as known.
        _known.push_back(*found);
        _expected.erase(found);
    } else if (std::ranges::none_of(_known, isMeant)) {
        _unexpected.push_back(entry.text + "\n" + entry.stackTrace);
    }
}

void ErrorWatch::Check() const {
    if (!_unexpected.empty()) throw engine::GameError("unexpected error: " + _unexpected.front());
}

void ErrorWatch::Settle() const {
    Check();
    if (!_expected.empty()) throw engine::GameError("the expected error didn't come: " + _expected.front());
}
