/*
 * Parses an enemy's behaviour texts into bindings and picks his next step from them. The
 * constructor reads the texts once; GetNext goes round the bindings in a circle and leaves to
 * chance what a binding doesn't fix. Without bindings the previous step decides.
 */
#include "enemies/BehaviourSequence.h"

#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"

namespace game {

using Action = BehaviourSequenceAction;

BehaviourSequence::BehaviourSequence(const std::vector<std::string>& texts, std::size_t attacks,
                                     std::size_t movements)
    : _attacks(attacks), _movements(movements) {
    for (const std::string& written : texts) {
        const std::string text = configuration::RowKey(written);
        if (text.empty()) continue;
        // Added before the text is understood, so that another letter keeps its place in the order
        // with nothing fixed.
        Binding& binding = _bindings.emplace_back();
        if (text[0] != 'a' && text[0] != 'm') continue;
        binding.Type = text[0] == 'a' ? Action::Attack : Action::Movement;
        const auto number = engine::ParseNumber<std::int32_t>(std::string_view(text).substr(1));
        if (!number || *number <= 0) continue;
        // Texts count from 1 and indices from 0: "m2" gives a Movement with Index 1. "a0" has left
        // the loop above and counts as "a".
        binding.Index = static_cast<std::size_t>(*number - 1);
        if (*binding.Index >= CountOf(*binding.Type))
            engine::Log::Error("No enemy's behaviour is \"" + text + "\"");
    }
}

BehaviourSequence::Choice BehaviourSequence::GetNext(std::optional<Action> previous) {
    engine::IRandom& random = *engine::Platform::Current().Random;
    Binding binding;
    if (_bindings.empty()) {
        // With nothing before, he begins with a movement.
        binding.Type = previous == Action::Movement ? Action::Attack : Action::Movement;
    } else {
        if (!previous) _next = 0;
        binding = _bindings[_next];
        _next = (_next + 1) % _bindings.size();
    }
    const Action next =
        binding.Type ? *binding.Type : (random.Range(0.0f, 1.0f) > 0.5f ? Action::Attack : Action::Movement);
    const auto count = static_cast<std::int32_t>(CountOf(next));
    return {next, binding.Index ? *binding.Index : static_cast<std::size_t>(random.Range(0, count))};
}

}  // namespace game
