#pragma once
#include <array>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/progress/ITutorialState.h"
#include "profile/snapshots/TutorialSnapshot.h"

namespace game {

class TutorialState final : public framework::ADisposable,
                            public ITutorialState,
                            public IPersistentState<TutorialSnapshot> {
public:
    const framework::ReadOnlyProperty<bool>& Reached(TutorialStep step) const override {
        return _reached.at(static_cast<std::size_t>(step));
    }
    void Reach(TutorialStep step) { _reached.at(static_cast<std::size_t>(step)).Set(true); }

    // Everything can be taught again, except that the game knows a journey was started.
    void Reset();

    TutorialSnapshot Store() const override;
    void Restore(const TutorialSnapshot* snapshot) override;

private:
    std::array<framework::ReactiveProperty<bool>, 13> _reached;
};

}  // namespace game
