#pragma once
#include <functional>
#include <map>
#include <string>

#include "services/IWindow.h"
#include "ui/window/IMainScreenCtx.h"

namespace game {

// Lets scripts and tests open a window of the main menu, with data of the present profile. It stands beside
// the window itself:
//
//     const NamedWindow Energy("energy", EnergyWindow);
//     const NamedWindow LevelUp("level-up", [](auto& main) { return LevelUpWindow(main, 2); });
class NamedWindow {
public:
    // Opens it for that owner. False: there is nothing that it could show.
    using Opener = std::function<bool(IMainScreenCtx& main, framework::IDisposeProvider& owner)>;

    // `make` may give null.
    template <class F>
    NamedWindow(const char* name, F make) {
        Add(name, [make](IMainScreenCtx& main, framework::IDisposeProvider& owner) {
            const auto window = make(main);
            if (window) window->Open(owner);
            return window != nullptr;
        });
    }

    static const std::map<std::string, Opener, std::less<>>& All();

private:
    static void Add(const char* name, Opener open);
};

}  // namespace game
