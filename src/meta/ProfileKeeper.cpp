/*
 * Holds the profile and moves it between memory, the file and the cloud. Load picks the newer of
 * the two stored copies and Restore puts it into the state. Save writes to both places, and while
 * the disk refuses, actions given to WhenSaved queue up.
 */
#include "meta/ProfileKeeper.h"

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "profile/MetaState.h"
#include "services/ICloudSaveService.h"

namespace game {

ProfileKeeper::ProfileKeeper(ProfileServices& services, ICloudSaveService& cloud)
    : _services(services), _cloud(cloud), _defaults(services.Rules, services.Device, services.Random) {
    services.Loaded = _loaded;
    services.Save = [this] { Save(); };
    _state = Add(framework::Make<MetaState>(services, _defaults.Load()));
    // A full disk may have room again.
    services.Time.SubscribeChanges(*this, [this](const TimeInfo& now) {
        constexpr int64_t Pause = 5;  // seconds
        // Tries again when the timestamp divides by 5: refused at 1003, the next try comes at
        // 1005.
        if (_refused && now.Timestamp() % Pause == 0) _services.Save();
    });
}

void ProfileKeeper::Load() {
    auto local = std::make_shared<const MetaSnapshot>(_file.Load());
    using Copy = std::shared_ptr<const MetaSnapshot>;
    _cloud.Load()
        .Catch([](std::exception_ptr failure) {
            try {
                std::rethrow_exception(failure);
            } catch (...) {
                engine::LogCurrentException("Exception while loading");
            }
            // An empty pointer stands for a failed load, and the local copy is used.
            return Copy();
        })
        .Then([self = framework::Self(this), local](const Copy& cloud) {
            // With equal times the local copy wins.
            const bool newer = cloud && cloud->SnapshotTime > local->SnapshotTime;
            if (!newer) self->_saveWanted = true;  // so that a new player has a file from the start
            self->Restore(newer ? *cloud : *local);
            self->_loaded.Resolve();
        });
}

void ProfileKeeper::Restore(const MetaSnapshot& snapshot) {
    _restoring = true;
    // The next save would write over what the game couldn't make sense of.
    if (!_state->Restore(snapshot)) {
        _file.SetAside();
        _saveWanted = true;
    }
    _restoring = false;
    if (_saveWanted) _services.Save();  // with what else the start changes
}

bool ProfileKeeper::Save() {
    // A save during a restore would store a half-filled state. It is only noted here, and Restore
    // makes it at the end.
    _saveWanted = _restoring;
    if (_restoring) return false;
    const MetaSnapshot snapshot = _state->Store();
    _cloud.Save(snapshot);
    _refused = !_file.Save(snapshot);
    if (_refused) return false;
    for (const auto& action : std::exchange(_waiting, {})) engine::Guard("what a save allows", action);
    Saved.Raise();
    return true;
}

void ProfileKeeper::WhenSaved(framework::Action action) {
    // Queues only after a refused save; otherwise the action runs before this returns.
    if (!_refused) return action();
    _waiting.push_back(std::move(action));
}

void ProfileKeeper::Reset() {
    _saveWanted = true;
    Restore(_defaults.Load());
}

}  // namespace game
