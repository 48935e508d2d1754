#pragma once
#include <cstddef>
#include <optional>

#include "enemies/BehaviourSequence.h"
#include "framework/fsm/FsmEvent.h"

// What leads an enemy from one state to the next; see EnemyNodeFactory. Of several in a frame, death comes
// first.
namespace game {

struct IdleEvent : framework::AFsmEvent<IdleEvent> {};
struct MoveEvent : framework::AFsmEvent<MoveEvent> {
    explicit MoveEvent(std::size_t index) : Index(index) {}
    std::size_t Index;
};
struct AttackEvent : framework::AFsmEvent<AttackEvent> {
    explicit AttackEvent(std::size_t index) : Index(index) {}
    std::size_t Index;
};
struct FreezeEvent : framework::AFsmEvent<FreezeEvent> {
    FreezeEvent() : AFsmEvent(framework::FsmEventPropagation::Exact, 5) {}
};
// He leaves this place for another one.
struct VanishEvent : framework::AFsmEvent<VanishEvent> {
    VanishEvent() : AFsmEvent(framework::FsmEventPropagation::Exact, 4) {}
};
struct FreezeBrokenEvent : framework::AFsmEvent<FreezeBrokenEvent> {
    FreezeBrokenEvent() : AFsmEvent(framework::FsmEventPropagation::Exact, 6) {}
};
// A step is over. Nothing: he has come, or was frozen.
struct ExitEvent : framework::AFsmEvent<ExitEvent> {
    explicit ExitEvent(std::optional<BehaviourSequenceAction> from = {})
        : AFsmEvent(framework::FsmEventPropagation::Exact, 9), From(from) {}
    std::optional<BehaviourSequenceAction> From;
};
struct DeadEvent : framework::AFsmEvent<DeadEvent> {
    DeadEvent() : AFsmEvent(framework::FsmEventPropagation::Exact, 10) {}
};

}  // namespace game
