#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Log.h"

// Notices every error in the game's log that the script didn't announce.
class ErrorWatch {
public:
    ErrorWatch();

    // An error with this text must come before the next Settle. It may come again.
    void Expect(std::string text) { _expected.push_back(std::move(text)); }
    // An error with this text may come at any time.
    void Allow(std::string text) { _known.push_back(std::move(text)); }
    // Throws GameError when an error came that nobody expected.
    void Check() const;
    // Throws GameError when an expected one didn't come.
    void Settle() const;

    // The log since the last call.
    std::vector<std::string> TakeLines() { return std::exchange(_lines, {}); }

private:
    void Hear(const engine::LogEntry& entry);

    std::vector<std::string> _expected, _known, _unexpected, _lines;
    engine::Connection _hearing;
};
