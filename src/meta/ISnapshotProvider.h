#pragma once

namespace game {

struct MetaSnapshot;

// Where a saved profile comes from and goes to.
class ISnapshotProvider {
public:
    virtual ~ISnapshotProvider() = default;

    virtual MetaSnapshot Load() = 0;
    // False when it couldn't be stored; the log says why. It is on the disk when this returns.
    virtual bool Save(const MetaSnapshot& snapshot) = 0;
    // Back to the profile of a new player.
    virtual void Reset() = 0;
};

}  // namespace game
