/*
 * Tests how files are replaced, loaded, deleted and locked, and how KeyValueStore keeps settings
 * on top of that. Most tests work on one path in a temporary folder and look at the files beside
 * it: ".old" for the previous copy, ".new" for one being written and ".damaged" for one set aside.
 * FailingDisk takes the place of the real disk for as long as it lives, so results are read only
 * after it has gone.
 */
#include <gtest/gtest.h>

#include "engine/storage/FailingDisk.h"
#include "engine/storage/Files.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {
namespace {

using Failure = FailingDisk::Failure;

class FilesTest : public testing::Test {
protected:
    TemporaryFolder _folder;
    // The folder "deep" doesn't exist at first, so the first write has to create it.
    std::filesystem::path _file = _folder.Path() / "deep" / "save";

    std::filesystem::path Beside(const char* ending) const { return _file.string() + ending; }
};

TEST_F(FilesTest, AWriterStoppedAnywhereLeavesTheOldOrTheNewFile) {
    for (auto failure : {Failure::Killed, Failure::PowerCut, Failure::Full}) {
        int stops = 0;
        // Allows one step more in each round, so the write is stopped at each of its steps in turn
        // until it gets through.
        for (bool stopped = true; stopped; ++stops) {
            // Two writes on the real disk restore the same start: "old" in place and "oldest" as
            // the previous copy.
            ReplaceFile(_file, "oldest");
            ReplaceFile(_file, "old", PreviousCopy::Keep);
            bool reported = false;
            {
                FailingDisk disk(failure, stops);
                try {
                    ReplaceFile(_file, "newer", PreviousCopy::Keep);
                } catch (const StorageError&) {
                    reported = true;
                }
                stopped = disk.Stopped();
            }
            const auto now = ReadFile(_file), previous = ReadFile(Beside(".old"));
            EXPECT_TRUE(now == "old" || now == "newer") << now.value_or("missing") << " after " << stops;
            EXPECT_TRUE(previous == "old" || previous == "oldest") << previous.value_or("missing");
            // A write that returns without throwing must have put the new text in place.
            EXPECT_TRUE(reported || now == "newer");
            // Only the writing of bytes fails here, so the writer can still tidy up and the
            // outcome is exact.
            if (failure == Failure::Full) {
                EXPECT_EQ(now, stopped ? "old" : "newer");
                EXPECT_FALSE(std::filesystem::exists(Beside(".new"))) << "a full disk stays full";
            }
        }
        // The five bytes of "newer" alone take five steps: limits 0 to 4 stop the write, so at
        // least six rounds are run.
        EXPECT_GT(stops, 5);
    }
}

TEST_F(FilesTest, ADamagedFileIsKeptAndThePreviousOneTakesItsPlace) {
    // Returns true for text that may be used.
    const auto refuseDamaged = [](const std::string& text) { return text.starts_with("good"); };
    EXPECT_EQ(LoadFile(_file, refuseDamaged), Loaded::Nothing);

    ReplaceFile(_file, "good 1");
    // "good 1" becomes the previous copy and damaged text takes its place.
    ReplaceFile(_file, "torn a", PreviousCopy::Keep);
    EXPECT_EQ(LoadFile(_file, refuseDamaged), Loaded::Previous);
    EXPECT_EQ(ReadFile(_file), "good 1");

    DeleteFile(_file);
    EXPECT_EQ(LoadFile(_file, refuseDamaged), Loaded::Nothing) << "a deleted file came back";
    // There is no previous copy to fall back on now, and ".damaged" is taken, so this text is set
    // aside under a numbered name.
    ReplaceFile(_file, "torn b");
    EXPECT_EQ(LoadFile(_file, refuseDamaged), Loaded::Nothing);
    EXPECT_EQ(ReadFile(Beside(".damaged")), "torn a");
    EXPECT_EQ(ReadFile(Beside(".damaged-2")), "torn b");
}

TEST_F(FilesTest, WhatCannotBeReadIsNotTakenForMissing) {
    // A folder at the file's path exists but can't be read as a file.
    std::filesystem::create_directories(_file);
    EXPECT_THROW(ReadFile(_file), StorageError);
    EXPECT_THROW(LoadFile(_file, [](auto&) { return true; }), StorageError);
    EXPECT_TRUE(std::filesystem::exists(_file)) << "it was set aside";
    // The store has to put up with such a path: neither opening it nor setting a value may throw.
    KeyValueStore store(_file);
    store.SetInt("LOUDNESS", 1);
    EXPECT_TRUE(std::filesystem::is_directory(_file)) << "it was written over";
}

TEST_F(FilesTest, AFolderBelongsToOneGame) {
    {
        const FolderLock first(_folder.Path());
        EXPECT_THROW(FolderLock second(_folder.Path()), GameError);
    }
    const FolderLock later(_folder.Path());
}

TEST_F(FilesTest, SettingsSurviveRestartAndDamage) {
    {
        KeyValueStore store(_file);
        store.SetInt("MUTE", 1);
        // The byte \xff is never valid in UTF-8.
        store.SetText("LANGUAGE", "ru \xff\"\n");
        store.SetInt("GONE", 5);
        store.Delete("GONE");
    }
    const auto expectAll = [&] {
        KeyValueStore store(_file);
        EXPECT_EQ(store.GetInt("MUTE"), 1);
        EXPECT_EQ(store.GetText("LANGUAGE"), "ru \uFFFD\"\n");  // broken text is mended
        EXPECT_EQ(store.GetText("MUTE", "fallback"), "fallback");
        EXPECT_EQ(store.GetInt("GONE", -1), -1);
    };
    expectAll();
    // A further change leaves a previous copy that already holds the settings. The cut-off JSON is
    // then written without Keep, so that copy survives for the last check.
    KeyValueStore(_file).SetInt("LAST", 1);
    ReplaceFile(_file, R"({"MUTE":)");
    expectAll();
}

}  // namespace
}  // namespace engine
