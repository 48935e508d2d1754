#pragma once
#include <string>
#include <vector>

#include "framework/lifetime/IDisposable.h"

namespace game {

class IMainScreenCtx;

// A window of the main menu as scripts and tests open it: with data of the present profile.
struct NamedWindow {
    const char* name;
    // False when the game doesn't have it yet.
    bool (*open)(IMainScreenCtx& main, framework::IDisposeProvider& owner);
};
const std::vector<NamedWindow>& NamedWindows();

}  // namespace game
