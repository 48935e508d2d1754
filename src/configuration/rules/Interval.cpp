/*
 * Picks a random amount from an integer or float interval, with one template behind both overloads
 * so that they check the bounds alike.
 */
#include "configuration/rules/Interval.h"

#include <string>

#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"

namespace configuration {
namespace {

template <class T>
T Peek(const Interval<T>& interval, engine::IRandom& random) {
    // Checked before the generator is used, so a failure draws no number. Equal bounds pass, while
    // From 5 and To 3 throws.
    if (interval.From > interval.To) {
        throw engine::GameError("Cannot peek random value from interval: minValue '" +
                                engine::ToText(interval.From) + "' is greater than maxValue '" +
                                engine::ToText(interval.To) + "'");
    }
    return random.Range(interval.From, interval.To);
}

}  // namespace

int32_t PeekRandom(const IntegerInterval& interval, engine::IRandom& random) {
    return Peek(interval, random);
}
float PeekRandom(const FloatInterval& interval, engine::IRandom& random) { return Peek(interval, random); }

}  // namespace configuration
