#pragma once
#include "meta/ISnapshotProvider.h"

namespace game {

// The profile in "snapshot.json" in the player's folder. Whatever stops a save, the file is the last good
// one; the one before it stays beside it and is used when the file can't be read. Unreadable files are set
// aside.
class PersistentStorageSnapshotProvider final : public ISnapshotProvider {
public:
    // `defaults` gives the profile of a new player. It must outlive this.
    explicit PersistentStorageSnapshotProvider(ISnapshotProvider& defaults) : _defaults(defaults) {}

    MetaSnapshot Load() override;
    bool Save(const MetaSnapshot& snapshot) override;
    void Reset() override;
    // Keeps the present file under another name, for people to look at.
    void SetAside();

private:
    ISnapshotProvider& _defaults;
};

}  // namespace game
