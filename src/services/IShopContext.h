#pragma once
#include <cstdint>

#include "framework/promises/Promise.h"
#include "services/IWindowContext.h"

namespace game {

class IGameCtx;
enum class Refusal;

// Where things can be sold: the main screen, or a room of a run. It owns windows that outlive whoever opens
// them.
class IShopContext : public virtual IWindowContext, public virtual framework::IDisposeProvider {
public:
    virtual IGameCtx& GameCtx() const = 0;

    // True at once, or when the player has bought what was missing. Nothing is paid. The window that
    // sells it ends with `opener`, and then there is no answer.
    virtual framework::Promise<bool> EnsureHaveEnoughGems(framework::IDisposeProvider& opener,
                                                          std::int32_t gems) = 0;
    virtual framework::Promise<bool> EnsureHaveEnoughSoft(framework::IDisposeProvider& opener,
                                                          std::int32_t soft) = 0;
    // Says why a tap did nothing, in a line that goes by itself.
    virtual void Explain(Refusal why) = 0;
    // Takes that line away at once: what it was about is over.
    virtual void StopSaying() = 0;
};

}  // namespace game
