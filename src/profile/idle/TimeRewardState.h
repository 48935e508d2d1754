#pragma once
#include <memory>
#include <string>

#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

class TimeRewardMaterialState {
public:
    explicit TimeRewardMaterialState(std::string material) : _material(std::move(material)) {}

    const std::string& Material() const { return _material; }
    const framework::ReadOnlyProperty<int32_t>& Count() const { return _count; }

private:
    friend class TimeRewardState;

    std::string _material;
    framework::ReactiveProperty<int32_t> _count{1};
};

// What has gathered since the player last collected it. Only the idle state changes it.
class TimeRewardState {
public:
    TimeRewardState() = default;
    TimeRewardState(const TimeRewardState&) = delete;
    TimeRewardState& operator=(const TimeRewardState&) = delete;

    const framework::ReadOnlyProperty<int32_t>& Soft() const { return _soft; }
    // In the order in which they first came up.
    const framework::ReadOnlyCollection<std::shared_ptr<TimeRewardMaterialState>>& Materials() const {
        return _materials;
    }
    const framework::ReadOnlyProperty<int64_t>& LastCollectTimestamp() const { return _lastCollect; }

private:
    friend class IdleState;

    int32_t TotalMaterialsCount() const;
    void AddMaterial(const std::string& material);
    void Reset(int64_t now);

    framework::ReactiveProperty<int32_t> _soft;
    framework::ReactiveCollection<std::shared_ptr<TimeRewardMaterialState>> _materials;
    framework::ReactiveProperty<int64_t> _lastCollect;
};

}  // namespace game
