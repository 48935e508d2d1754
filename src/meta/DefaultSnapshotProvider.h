#pragma once
#include "meta/ISnapshotProvider.h"

namespace configuration {
struct LogicalConfiguration;
}
namespace engine {
class IClock;
class IRandom;
}  // namespace engine

namespace game {

// Makes the profile of a new player from the rules, each time with an identifier of its own. Stores nothing.
class DefaultSnapshotProvider final : public ISnapshotProvider {
public:
    DefaultSnapshotProvider(const configuration::LogicalConfiguration& rules, const engine::IClock& device,
                            engine::IRandom& random)
        : _rules(rules), _device(device), _random(random) {}

    MetaSnapshot Load() override;
    bool Save(const MetaSnapshot&) override { return true; }
    void Reset() override {}

private:
    const configuration::LogicalConfiguration& _rules;
    const engine::IClock& _device;
    engine::IRandom& _random;
};

}  // namespace game
