#pragma once
#include <optional>
#include <string>
#include <vector>

namespace game {

enum class BehaviourSequenceAction { Attack, Movement };

// In which order an enemy moves and attacks. Its texts: "a1" is the first attack, "m2" the second movement,
// "a" any attack; any other letter leaves all of it to chance. Without texts he moves and attacks by turns.
class BehaviourSequence {
public:
    struct Choice {
        BehaviourSequenceAction Next;
        std::size_t Index;  // of the row's attacks or movements
    };

    BehaviourSequence(const std::vector<std::string>& texts, std::size_t attacks, std::size_t movements);

    // Nothing: he was interrupted, or has just come; it begins anew.
    Choice GetNext(std::optional<BehaviourSequenceAction> previous);

private:
    struct Binding {
        std::optional<BehaviourSequenceAction> Type;
        std::optional<std::size_t> Index;
    };

    std::size_t CountOf(BehaviourSequenceAction type) const {
        return type == BehaviourSequenceAction::Attack ? _attacks : _movements;
    }

    std::vector<Binding> _bindings;
    std::size_t _next = 0;
    std::size_t _attacks, _movements;
};

}  // namespace game
