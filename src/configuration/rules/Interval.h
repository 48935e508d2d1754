#pragma once
#include <cstddef>
#include <cstdint>

#include "engine/core/Describe.h"

namespace engine {
class IRandom;
}

namespace configuration {

// A range of amounts. Bounds are stored as given: a reversed interval exists but can't be picked from.
template <class T>
struct Interval {
    T From{};
    T To{};

    bool operator==(const Interval&) const = default;
};

using IntegerInterval = Interval<int32_t>;
using FloatInterval = Interval<float>;

// Documents hold each bound under two names.
template <class T>
const engine::TypeInfo& DescribeType(engine::Tag<Interval<T>>) {
    static constexpr engine::Member members[] = {{"_from", offsetof(Interval<T>, From), &engine::TypeOf<T>},
                                                 {"_to", offsetof(Interval<T>, To), &engine::TypeOf<T>},
                                                 {"From", offsetof(Interval<T>, From), &engine::TypeOf<T>},
                                                 {"To", offsetof(Interval<T>, To), &engine::TypeOf<T>}};
    static constexpr engine::RecordInfo info = engine::MakeRecord<Interval<T>>("interval", members);
    return info;
}

// A random whole number from `From` up to but excluding `To`; `From` when both are equal. Fails when
// reversed.
int32_t PeekRandom(const IntegerInterval& interval, engine::IRandom& random);
float PeekRandom(const FloatInterval& interval, engine::IRandom& random);

}  // namespace configuration
