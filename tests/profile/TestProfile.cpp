/*
 * Runs a real MetaState on a manual clock, with hooks that note what they are asked. The
 * constructor opens it with the default snapshot; Restart closes it and opens another from the
 * saved text. Time moves through Advance and AdvanceTo alone.
 */
#include "profile/TestProfile.h"

#include "engine/core/Json.h"
#include "meta/DefaultSnapshotProvider.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/quests/DailyQuestsState.h"

namespace game {

TestProfile::TestProfile(configuration::LogicalConfiguration rules, const char* zone)
    : Rules(std::move(rules)), Calendar(zone) {
    Open(DefaultSnapshotProvider(Rules, Device, Random).Load());
}

TestProfile::~TestProfile() { Close(); }

// The hooks hold this object's address, so the services must not outlive it. Loaded is a
// placeholder that the caller replaces by one it can resolve.
ProfileServices TestProfile::Services() {
    return {
        .Rules = Rules,
        .Device = Device,
        .Calendar = Calendar,
        .Random = Random,
        .Memory = Memory,
        .Clock = History,
        .Time = Clock.Time(),
        .Today = Clock.Today(),
        .AdsAvailable = AdsAvailable,
        .Loaded = framework::Pending<>(),
        .Save = [this] { ++Saves; },
        .CountQuestAction = [this](auto action, int32_t count) { QuestActions[action] += count; },
        .GenerateMaterial = [this] { return Rules.Items.Materials.begin()->first; },
        .MigrateToTalentsV2 = [this](int32_t levels) { MigratedTalents += levels; },
        .GenerateItem = [this](const ItemGeneratorRequest& request) -> std::optional<ItemAward> {
            const auto name = request.Items ? request.Items->PeekRandom(Random) : "coat";
            return ItemAward{name, request.Rarities.PeekRandom(Random)};
        },
        .GetAward =
            [](const std::string& text) {
                return MaterialAward{text, 1};
            },
        .TakeQuestReward =
            [this](const configuration::DailyQuestsTable::DailyQuestsReward& reward) {
                if (_state->DailyQuests->TakeReward(reward.Name)) QuestRewards.push_back(reward.Name);
            },
        .GetCondition = [this](auto& condition) { return Conditions[condition.Type]; },
        .GetCurrentCohortInApp = [](const std::string& product) { return product + ".cohort"; },
        .GetRequired = [](auto&, auto& step) { return step.Parameter.IntegerValue(); },
        .GetHave = [this](auto& achievement, auto&) { return AchievementProgress[achievement.Id]; },
    };
}

// The state starts from defaults, then takes the snapshot, and loading is resolved last, so
// whoever waits for it sees the restored values.
void TestProfile::Open(const MetaSnapshot& snapshot) {
    framework::Pending<> loaded;
    _services = std::make_unique<ProfileServices>(Services());
    _services->Loaded = loaded;
    _state = framework::Make<MetaState>(*_services, DefaultSnapshotProvider(Rules, Device, Random).Load());
    _state->Restore(snapshot);
    loaded.Resolve();
}

void TestProfile::Close() {
    _state->Dispose();
    _state = nullptr;
    // Releases what was put off, so nothing of the old state lingers into the next.
    engine::DeferredRelease::Get().Drain();
}

// 150 seconds are played as 60, 60 and 30. More than an hour, or a step back, is a single jump.
void TestProfile::Advance(int64_t seconds) {
    // Up to an hour he plays; then he was away.
    constexpr int64_t Minute = 60;
    if (seconds <= Hour) {
        for (; seconds > Minute; seconds -= Minute) AdvanceTo(Device.UnixTime() + Minute);
    }
    AdvanceTo(Device.UnixTime() + seconds);
}

void TestProfile::AdvanceTo(int64_t unixTime) {
    Device.SetUnixTime(unixTime);
    Clock.Update();
}

std::string TestProfile::Saved() const { return engine::WriteJson(_state->Store()); }

// The text is made before Close, while the state still exists.
void TestProfile::Restart() { Restart(engine::ReadJson<MetaSnapshot>(Saved())); }

void TestProfile::Restart(const MetaSnapshot& snapshot) {
    Close();
    Open(snapshot);
}

}  // namespace game
