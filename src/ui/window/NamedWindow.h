#pragma once
#include <functional>
#include <map>
#include <string>

#include "services/IWindow.h"

namespace game {

class ILevelCtx;
class IMainScreenCtx;

// Lets scripts and tests open a window, with data of the present profile or run. It stands beside the window
// itself:
//
//     const NamedWindow Energy("energy", EnergyWindow);
//     const NamedWindow LevelUp("level-up", [](auto& main) { return LevelUpWindow(main, 2); });
//     const NamedRunWindow Potions("potions", PotionsWindow);
template <class TContext>
class NamedWindowOf {
public:
    // Opens it for that owner. False: there is nothing that it could show.
    using Opener = std::function<bool(TContext& context, framework::IDisposeProvider& owner)>;

    // `make` may give null.
    template <class F>
    NamedWindowOf(const char* name, F make) {
        Known()[name] = [make](TContext& context, framework::IDisposeProvider& owner) {
            const auto window = make(context);
            if (window) window->Open(owner);
            return window != nullptr;
        };
    }

    static const std::map<std::string, Opener, std::less<>>& All() { return Known(); }

private:
    static auto& Known() {
        static std::map<std::string, Opener, std::less<>> known;
        return known;
    }
};

using NamedWindow = NamedWindowOf<IMainScreenCtx>;  // of the main menu
using NamedRunWindow = NamedWindowOf<ILevelCtx>;    // over a room

}  // namespace game
