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

    // Throws a StorageError when there is a file that can't be read now: nothing may be saved then.
    MetaSnapshot Load() override;
    bool Save(const MetaSnapshot& snapshot) override;
    void Reset() override;
    // Keeps the present file under another name, for people to look at.
    void SetAside();

private:
    ISnapshotProvider& _defaults;
    bool _keepPrevious = true;  // the present file is worth it
};

}  // namespace game
