#include "profile/idle/TimeRewardState.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace game {

int32_t TimeRewardState::TotalMaterialsCount() const {
    int32_t total = 0;
    for (const auto& entry : _materials) total = engine::AddSaturated(total, entry->Count().Get());
    return total;
}

void TimeRewardState::AddMaterial(const std::string& material) {
    const auto known = std::ranges::find(_materials, material, [](auto& entry) { return entry->Material(); });
    if (known != _materials.end()) {
        (*known)->_count.Set(engine::AddSaturated((*known)->Count().Get(), 1));
    } else {
        _materials.Add(std::make_shared<TimeRewardMaterialState>(material));
    }
}

void TimeRewardState::Reset(int64_t now) {
    _soft.Set(0);
    if (_materials.Count() > 0) _materials.Clear();
    _lastCollect.Set(now);
}

}  // namespace game
