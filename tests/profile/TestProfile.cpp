#include "profile/TestProfile.h"

#include "engine/core/Json.h"
#include "meta/DefaultSnapshotProvider.h"

namespace game {

TestProfile::TestProfile(configuration::LogicalConfiguration rules, const char* zone)
    : Rules(std::move(rules)), Calendar(zone) {
    Open(DefaultSnapshotProvider(Rules, Device, Random).Load());
}

TestProfile::~TestProfile() {
    Close();
}

void TestProfile::Open(const MetaSnapshot& snapshot) {
    framework::Pending<> loaded;
    _services = std::make_unique<ProfileServices>(ProfileServices{
        .Rules = Rules,
        .Device = Device,
        .Calendar = Calendar,
        .Random = Random,
        .Memory = Memory,
        .Time = Clock.Time(),
        .Today = Clock.Today(),
        .AdsAvailable = AdsAvailable,
        .Loaded = loaded,
        .Save = [this] { ++Saves; },
        .CountQuestAction = [this](auto action, int32_t count) { QuestActions[action] += count; },
        .GenerateMaterial = [this] { return Rules.Items.Materials.begin()->first; },
        .MigrateToTalentsV2 = [this](int32_t levels) { MigratedTalents += levels; },
    });
    _state = framework::Make<MetaState>(*_services, DefaultSnapshotProvider(Rules, Device, Random).Load());
    _state->Restore(snapshot);
    loaded.Resolve();
}

void TestProfile::Close() {
    _state->Dispose();
    _state = nullptr;
    engine::DeferredRelease::Get().Drain();
}

void TestProfile::Advance(int64_t seconds) {
    AdvanceTo(Device.UnixTime() + seconds);
}

void TestProfile::AdvanceTo(int64_t unixTime) {
    Device.SetUnixTime(unixTime);
    Clock.Update();
}

std::string TestProfile::Saved() const {
    return engine::WriteJson(_state->Store());
}

void TestProfile::Restart() {
    Restart(engine::ReadJson<MetaSnapshot>(Saved()));
}

void TestProfile::Restart(const MetaSnapshot& snapshot) {
    Close();
    Open(snapshot);
}

}  // namespace game
