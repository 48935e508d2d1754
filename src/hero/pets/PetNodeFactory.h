#pragma once
#include "framework/fsm/AFsmNodeFactory.h"

namespace game {

class PetContext;

// What the pet does: it runs to a place near the hero, shoots some times, and runs again.
class PetNodeFactory final : public framework::AFsmNodeFactory {
public:
    enum class StateId { Init, Idle, Attack, Movement };

    explicit PetNodeFactory(PetContext& pet);

protected:
    void OnCreateFsmNode(framework::IFsmEventDispatcher& fsm) override;
};

}  // namespace game
