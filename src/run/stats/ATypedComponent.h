#pragma once
#include "engine/core/OrderedMap.h"

namespace game {

// Sums of bonuses that count for one kind of event or for all. TInterface is what others see of it, TType the
// kind they ask for, TSource what the bonuses are given for.
template <class TInterface, class TType, class TSource>
class ATypedComponent : public TInterface {
public:
    void AddAbsolute(TSource type, float value) { _absolute[type] += value; }
    void AddMultiplier(TSource type, float value) { _multipliers[type] += value; }
    void Reset() {
        _absolute.clear();
        _multipliers.clear();
    }

    float GetAbsoluteValue(TType type) const override { return GetCombined(type, _absolute); }
    float GetMultiplier(TType type) const override { return GetCombined(type, _multipliers); }

protected:
    using Sums = engine::OrderedMap<TSource, float>;

    virtual float GetCombined(TType type, const Sums& sums) const = 0;
    static float Get(TSource type, const Sums& sums) {
        const float* sum = sums.Find(type);
        return sum ? *sum : 0;
    }

private:
    Sums _absolute, _multipliers;
};

}  // namespace game
