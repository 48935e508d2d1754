/*
 * Builds a small tree on disk and checks that a ContentFolder reads what lies inside its root and
 * refuses names that lead out of it. The ways out tried are "..", absolute paths, backslashes, the
 * empty name and links to folders outside.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/core/ContentFolder.h"
#include "engine/core/GameError.h"
#include "engine/storage/TemporaryFolder.h"

using namespace engine;
namespace fs = std::filesystem;

TEST(ContentFolder, ReadsInsideAndRefusesEveryWayOut) {
    const TemporaryFolder temporary;
    const fs::path& base = temporary.Path();
    fs::create_directories(base / "in/sub");
    // Each stream is a temporary that closes at the end of its statement, so the content is on
    // disk before anything is read.
    std::ofstream(base / "secret.txt") << "secret";
    std::ofstream(base / "in/sub/a.txt") << "a";
    std::ofstream(base / "in/b.txt") << "b";
    fs::create_symlink(base, base / "in/out");
    fs::create_directories(base / "inside");  // shares the first letters of the root's name
    fs::create_symlink(base / "inside", base / "in/near");
    const ContentFolder folder(base / "in");

    EXPECT_EQ(folder.Read("sub/a.txt"), "a");
    EXPECT_EQ(folder.Read("sub/./a.txt"), "a");
    EXPECT_FALSE(folder.Has("sub/none.txt"));
    EXPECT_FALSE(folder.Has("sub"));
    EXPECT_THROW(folder.Read("sub"), GameError);
    // The list goes into subfolders and comes sorted, and it doesn't follow the link to
    // secret.txt.
    EXPECT_THAT(folder.List("", ".txt"), testing::ElementsAre("b.txt", "sub/a.txt"));
    EXPECT_THAT(folder.List("none", ".txt"), testing::IsEmpty());
    for (std::string name : {"../secret.txt", "sub/../../secret.txt", "out/secret.txt", "near/x",
                             "/etc/passwd", "sub\\..\\b.txt", ""}) {
        // near/x doesn't exist; the name is refused for where it leads.
        EXPECT_THROW(folder.Resolve(name), GameError) << name;
    }
}
