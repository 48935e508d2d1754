#pragma once
#include <memory>

#include "framework/promises/Promise.h"

namespace game {

struct MetaSnapshot;

// A second home for the player's profile.
class ICloudSaveService {
public:
    virtual ~ICloudSaveService() = default;
    // Null when there is none.
    virtual framework::Promise<std::shared_ptr<const MetaSnapshot>> Load() = 0;
    virtual void Save(const MetaSnapshot& snapshot) = 0;
    virtual void Update() = 0;
};

// The game has no such home yet.
class EmptyCloudSaveService final : public ICloudSaveService {
public:
    framework::Promise<std::shared_ptr<const MetaSnapshot>> Load() override {
        return framework::Promise<std::shared_ptr<const MetaSnapshot>>::Resolved();
    }
    void Save(const MetaSnapshot&) override {}
    void Update() override {}
};

}  // namespace game
