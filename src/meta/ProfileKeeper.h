#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/promises/Promise.h"
#include "meta/DefaultSnapshotProvider.h"
#include "meta/PersistentStorageSnapshotProvider.h"

namespace game {

class ICloudSaveService;
class MetaState;
struct ProfileServices;

// Makes the player's profile, loads it once and saves it. The meta context owns it.
class ProfileKeeper final : public framework::ADisposable {
public:
    // Fills in `Loaded` and `Save` of the services. Both arguments must outlive this.
    ProfileKeeper(ProfileServices& services, ICloudSaveService& cloud);

    MetaState& State() const { return *_state; }
    // Resolved when the profile has been restored for the first time. It never fails: what can't be restored
    // is kept beside the new file.
    const framework::Promise<>& Loaded() const { return _loaded; }

    // Takes the profile of this device, or that of the cloud if it is newer. Once.
    void Load();
    // On the disk when it returns; false when the disk refused, which the log tells: it is tried again every
    // few seconds. Before the profile is loaded nothing is written: it is then saved once after that.
    bool Save();
    framework::Event<> Saved;  // it is on the disk
    // Runs it when all that was saved until now is on the disk: at once, unless the disk refused the last
    // time.
    void WhenSaved(framework::Action action);
    // The disk refused the last save.
    bool IsRefused() const { return _refused; }
    // Makes the player a new one, with a new identifier.
    void Reset();

private:
    void Restore(const MetaSnapshot& snapshot);

    ProfileServices& _services;
    ICloudSaveService& _cloud;
    DefaultSnapshotProvider _defaults;
    PersistentStorageSnapshotProvider _file{_defaults};
    framework::Pending<> _loaded;
    framework::Ref<MetaState> _state;
    bool _restoring = true;  // also before the first time
    bool _saveWanted = false;
    std::vector<framework::Action> _waiting;  // for a disk that refused
    bool _refused = false;
};

}  // namespace game
