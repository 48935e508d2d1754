#pragma once
#include "framework/lifetime/ADisposable.h"

namespace game {

// Reports every error of the log to the makers of the game. The game context owns it.
class InsightIncidentSys final : public framework::ADisposable {
public:
    InsightIncidentSys();

private:
    void Init();
    void Report();
};

}  // namespace game
