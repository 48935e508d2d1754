#include "profile/idle/TimeRewardState.h"

#include "engine/core/Numbers.h"

namespace game {

int32_t TimeRewardState::TotalMaterialsCount() const {
    int32_t total = 0;
    for (const auto& entry : _materials) total = engine::AddSaturated(total, entry->Count.Get());
    return total;
}

void TimeRewardState::AddMaterial(const std::string& material, int32_t count) {
    for (const auto& entry : _materials) {
        if (entry->Material != material) continue;
        framework::ReactiveProperty<int32_t> known = entry->Count;
        return known.Set(engine::AddSaturated(known.Get(), count));
    }
    _materials.Add(std::make_shared<const TimeRewardMaterialState>(
        material, framework::ReactiveProperty<int32_t>(count)));
}

void TimeRewardState::Reset(int64_t now) {
    _soft.Set(0);
    if (_materials.Count() > 0) _materials.Clear();
    _lastCollect.Set(now);
}

}  // namespace game
