/*
 * Runs a ProfileKeeper on a real file in a folder of its own and checks what a player still has
 * after failed writes, spoiled files and restarts. Most tests follow one path: Open() loads a
 * keeper, its state is changed and saved, the file is spoiled or the disk made to fail, and
 * another Open() shows what survived. Text() and SetText() look into the file past the keeper, so
 * the written JSON can be checked as well as the loaded state. The fixture holds the services and
 * the cloud that the keeper is made from, and they must be there before it and go after it.
 */
#include <gmock/gmock.h>

#include "configuration/resolver/SecurityUtilities.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/FailingDisk.h"
#include "engine/storage/Files.h"
#include "framework/TestContext.h"
#include "meta/ProfileKeeper.h"
#include "profile/TestProfile.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/InventoryState.h"
#include "profile/snapshots/MetaSnapshot.h"
#include "services/ICloudSaveService.h"

namespace game {
namespace {

using configuration::SecurityUtilities;
using engine::FailingDisk;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// A cloud in memory. Each save makes a new snapshot instead of changing the last one, so a pointer
// taken from copy earlier keeps its contents. Before the first save copy is null, and Load hands
// out just that.
class Cloud final : public ICloudSaveService {
public:
    framework::Promise<std::shared_ptr<const MetaSnapshot>> Load() override {
        return framework::Promise<std::shared_ptr<const MetaSnapshot>>::Resolved(copy);
    }
    void Save(const MetaSnapshot& snapshot) override { copy = std::make_shared<MetaSnapshot>(snapshot); }
    void Update() override {}

    std::shared_ptr<const MetaSnapshot> copy;
};

// Members are destroyed from the last to the first: keeper, services, cloud, surroundings. So
// nothing goes before what was made from it.
class ProfileKeeperTest : public testing::Test {
protected:
    ProfileKeeperTest() { engine::AppFolder::Choose(_surroundings.Folder.Path()); }
    // Closes while all members still exist; by the time they are destroyed, _keeper is null.
    ~ProfileKeeperTest() override { Close(); }

    // Starts the game; what it had open before is lost.
    ProfileKeeper& Open() {
        // The old keeper has to go before _services is replaced, as it was made from the old ones.
        // Nothing is saved here: a test that wants to keep a change calls Save() first.
        Close();
        _services = std::make_unique<ProfileServices>(_surroundings.Services());
        _keeper = framework::Make<ProfileKeeper>(*_services, *_cloud);
        _keeper->Load();
        return *_keeper;
    }
    void Close() {
        // The member is null before Dispose begins, so a second Close() finds no keeper and only
        // drains.
        if (_keeper) std::exchange(_keeper, nullptr)->Dispose();
        engine::DeferredRelease::Get().Drain();
    }
    int32_t Coins() { return _keeper->State().Currency->Soft().Get(); }

    std::filesystem::path File(const char* ending = "") {
        return (engine::AppFolder::Path() / "snapshot.json").string() + ending;
    }
    // The same XOR codes and decodes, so Text() and SetText() both deal in plain JSON.
    std::string Text() { return SecurityUtilities::XOR(engine::ReadFile(File()).value()); }
    void SetText(std::string_view json) { engine::ReplaceFile(File(), SecurityUtilities::XOR(json)); }

    TestProfile _surroundings;
    std::unique_ptr<ICloudSaveService> _cloud = std::make_unique<EmptyCloudSaveService>();
    std::unique_ptr<ProfileServices> _services;
    std::shared_ptr<ProfileKeeper> _keeper;
};

TEST_F(ProfileKeeperTest, ANewPlayerHasAFileFromTheStart) {
    MetaState& state = Open().State();
    EXPECT_FALSE(_keeper->Loaded().IsPending());
    EXPECT_EQ(Coins(), 2000);
    EXPECT_EQ(state.Inventory->Revives().Get(), 3);
    // A copy, since the next Open() disposes of the keeper that state belongs to.
    const std::string id = state.UserId();
    EXPECT_EQ(id.size(), 36u);
    // No test code has called Save() yet: loading alone wrote the file. The check from its first
    // character also fixes the order of the fields.
    EXPECT_THAT(Text(),
                testing::StartsWith(R"({"UserId":")" + id +
                                    R"(","SnapshotTime":1767607200,"Currency":{"Soft":2000,"Hard":200)"));
    EXPECT_THAT(Text(), HasSubstr(R"("Equipment":{"Weapon":{"Name":"bow","Rarity":"Great","Level":2)"));

    // The same id means that the profile was read back and not made anew. Reset() then gives
    // another one, and the file has it without a Save().
    EXPECT_EQ(Open().State().UserId(), id);
    _keeper->Reset();
    EXPECT_NE(_keeper->State().UserId(), id);
    EXPECT_THAT(Text(), HasSubstr(_keeper->State().UserId()));
}

TEST_F(ProfileKeeperTest, AWriterStoppedAnywhereCostsNothingButItsOwnSave) {
    using Failure = FailingDisk::Failure;
    Open().Save();
    int32_t saved = Coins();
    // stops goes 0, 1, 2 up to 10, then 221, 432 and so on, until a save gets through without the
    // disk stopping it. That ends the round for this failure.
    for (auto failure : {Failure::Killed, Failure::PowerCut, Failure::Full}) {
        // Every call of the disk, and a byte here and there.
        for (int stops = 0;; stops += stops < 10 ? 1 : 211) {
            _keeper->State().Currency->AddSoft(1);
            bool reported = false, stopped = false;
            {
                // The disk fails only inside this block, so Stopped() is asked before it ends, and
                // the Open() after it reads from a working disk.
                FailingDisk disk(failure, stops);
                reported = _keeper->Save();
                stopped = disk.Stopped();
            }
            Open();
            // With 2000 saved before, 2001 is right whatever Save() said, but 2000 only if it
            // reported failure. A save that claims success and is lost fails here.
            ASSERT_TRUE(Coins() == saved + 1 || (!reported && Coins() == saved))
                << Coins() << " of " << saved << " after " << stops;
            // The next round counts from what survived, be it the old or the new number.
            saved = Coins();
            if (!stopped) break;
        }
    }
}

TEST_F(ProfileKeeperTest, AnUnreadableFileIsSetAsideAndTheOneBeforeItIsUsed) {
    for (const char* broken : {"", "null", "{\"Currency\":{\"Soft\":", "[1]"}) {
        Open().State().Currency->AddSoft(100);
        // Two saves are needed: the second moves this one to the place of the file before. In the
        // first round 2100 is saved, then 2101, which is spoiled, and 2100 must come back.
        _keeper->Save();
        const int32_t before = Coins();
        _keeper->State().Currency->AddSoft(1);
        _keeper->Save();
        SetText(broken);
        Open();
        EXPECT_EQ(Coins(), before) << broken;
        EXPECT_TRUE(std::filesystem::exists(File(".damaged")));
    }
    // Now there is nothing to fall back on when the file itself is spoiled.
    std::filesystem::remove(File(".old"));
    SetText("{");
    Open();
    EXPECT_EQ(Coins(), 2000) << "only without either a new profile begins";
    // The four rounds above each set one file aside, so this is the fifth. None replaces an
    // earlier one.
    EXPECT_TRUE(std::filesystem::exists(File(".damaged-5")));
}

TEST_F(ProfileKeeperTest, TheFileBeforeADamagedOneOutlivesADiskThatRefusesToWrite) {
    using Failure = FailingDisk::Failure;
    Open().Save();
    for (auto refusal : {Failure::Full, Failure::Killed}) {  // the latter refuses everything: read-only
        for (int stops = 0;; stops += stops < 10 ? 1 : 211) {
            // Saves the good number, then one coin more, and spoils the latter. The good number is
            // then only in the file before, and each pass ends with it loaded again.
            _keeper->Save();
            const int32_t good = Coins();
            _keeper->State().Currency->AddSoft(1);
            _keeper->Save();
            SetText("{");
            {
                // With 0 the disk refuses from its first call. The game must still start from the
                // good file although it can't write anything.
                FailingDisk disk(refusal, 0);
                Open();
                ASSERT_EQ(Coins(), good);
                EXPECT_FALSE(_keeper->Save());
            }
            bool stopped = false;
            {
                FailingDisk disk(Failure::Killed, stops);  // in the first save that could succeed
                _keeper->Save();
                stopped = disk.Stopped();
            }
            // Wherever that save was cut off, one readable file with the good number must be left.
            Open();
            ASSERT_EQ(Coins(), good) << "after " << stops;
            if (!stopped) break;
        }
    }
}

TEST_F(ProfileKeeperTest, AFullDiskIsTriedAgainUntilItHasRoom) {
    Open();
    for (int i = 0; i < 2; ++i) _surroundings.Advance(5);  // what begins with the first seconds is saved
    _keeper->State().Currency->AddSoft(1);
    {
        FailingDisk disk(FailingDisk::Failure::Full, 0);
        EXPECT_FALSE(_keeper->Save());
        // Time for another try while the disk is still full; the text checked next must be the
        // whole old one.
        _surroundings.Advance(5);
    }
    EXPECT_THAT(Text(), HasSubstr("\"Soft\":2000"));
    // Nobody calls Save() here: the passing time alone brings the postponed save.
    _surroundings.Advance(5);
    EXPECT_THAT(Text(), HasSubstr("\"Soft\":2001"));
}

TEST_F(ProfileKeeperTest, ADamagedPartCostsOnlyItself) {
    Open();
    // Made after the first Open(), so that only the lines of the second one are caught.
    const framework::CapturedLog log;
    // The null list spoils the whole inventory, so its 9 revives are dropped too and the usual 3
    // stand. Coins and heroes are read as written, even with the hero's name in capitals.
    SetText(R"({"UserId":"me","Currency":{"Soft":77},"Inventory":{"Revives":9,"Items":null},)"
            R"("Heroes":{"Heroes":[{"Name":"WITCH","Level":4,"Owned":true,"IsSelected":true}]}})");
    const MetaState& state = Open().State();
    EXPECT_EQ(state.UserId(), "me");
    EXPECT_EQ(Coins(), 77);
    EXPECT_EQ(state.Inventory->Revives().Get(), 3) << "that of a new player";
    EXPECT_EQ(state.Heroes->SelectedHero().Get()->Level().Get(), 4);
    EXPECT_THAT(log.lines, Contains(HasSubstr("Exception while updating InventorySnapshot part")));
    EXPECT_TRUE(std::filesystem::exists(File(".damaged"))) << "the saved one is still somewhere";
}

TEST_F(ProfileKeeperTest, AnUnknownNameCostsOnlyItsEntry) {
    Open();
    const framework::CapturedLog log;
    // The coat has a rarity that nobody knows and is left out; the ring beside it stays. The
    // unknown field Future does no harm to its part either.
    SetText(R"({"Currency":{"Soft":5},"Inventory":{"Items":[{"Name":"coat","Rarity":"Divine","Level":3},)"
            R"({"Name":"ring","Rarity":"Epic","Level":3}],"Future":1}})");
    const auto& items = Open().State().Inventory->Items();
    ASSERT_EQ(items.Count(), 1u);
    EXPECT_EQ(items[0]->Configuration().Name, "ring");
    EXPECT_EQ(Coins(), 5);
    EXPECT_THAT(log.lines, Contains(HasSubstr("Divine")));
}

TEST_F(ProfileKeeperTest, NothingIsSavedBeforeEverythingIsRestored) {
    Open();
    SetText(R"({"Currency":{"Soft":5},"Talents":{"Obtained":[{"Talent":"Glory","Level":2}]},)"
            R"("Heroes":{"Heroes":[{"Name":"knight","Level":4,"Owned":true}]}})");
    // Open() would load at once, but the migration must be set before that. So its steps are
    // repeated here by hand.
    Close();
    _services = std::make_unique<ProfileServices>(_surroundings.Services());
    // Called in the middle of Load(), when _keeper is already assigned. The two levels in the file
    // bring 300 * 2 coins to the 5 there, 605 in all, but a save at this point must be refused.
    _services->MigrateToTalentsV2 = [this](int32_t levels) {
        _keeper->State().Currency->AddSoft(300 * levels);
        EXPECT_FALSE(_keeper->Save());
        EXPECT_THAT(Text(), Not(HasSubstr("\"Soft\":605")));
    };
    _keeper = framework::Make<ProfileKeeper>(*_services, *_cloud);
    EXPECT_FALSE(_keeper->Save());
    _keeper->Load();
    // Load() saves by itself once it is through. The knight in the text shows that the heroes were
    // back by then.
    EXPECT_THAT(Text(), HasSubstr("\"Soft\":605"));
    EXPECT_THAT(Text(), HasSubstr("knight"));
}

TEST_F(ProfileKeeperTest, TheCopyInTheCloudCountsWhenItIsNewer) {
    // Replaced before the first Open(), as no keeper may be using the old one.
    auto& cloud = static_cast<Cloud&>(*(_cloud = std::make_unique<Cloud>()));
    Open();
    // A copy to change freely; the first Open() has already put a snapshot into the cloud, or
    // there would be nothing to copy.
    auto copy = std::make_shared<MetaSnapshot>(*cloud.copy);
    copy->Currency->Soft = 9;
    cloud.copy = copy;
    Open();
    EXPECT_EQ(Coins(), 2000) << "of two equally old ones that of the device";
    copy->SnapshotTime += 1;
    // Set again because the Open() before may have saved its own snapshot over it.
    cloud.copy = copy;
    Open();
    EXPECT_EQ(Coins(), 9);
}

}  // namespace
}  // namespace game
