/*
 * Reads room pictures from text and checks both what is found in good ones and what is said about
 * bad ones. Cells are counted from the middle of the picture, while mistakes are given as line and
 * column of the text. A bad picture throws from the constructor, so no half-read one can be used.
 */
#include <gmock/gmock.h>

#include "level/layout/RoomPicture.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

const std::string Head = "tiles: any\nidea: none\n\n";

TEST(RoomPicture, FindsPlacesAroundTheMiddle) {
    // Both kinds of line end are mixed here, and the empty line ends the picture. The row "1.H.#"
    // is the lowest of three, hence y = -1, and '#' is two columns right of the middle.
    const RoomPicture picture("a", Head + "2..G.\r\n..A..\n1.H.#\n\nA note, with anything in it.\n");
    EXPECT_EQ(picture.Tiles(), "any");
    EXPECT_EQ(picture.Find('H'), (IntCoord{0, -1}));
    EXPECT_EQ(picture.Find('G'), (IntCoord{1, 1}));
    EXPECT_THAT(picture.FindAll('#'), ElementsAre(IntCoord{2, -1}));
    EXPECT_EQ(picture.At({3, 0}), RoomPicture::Outside);
}

TEST(RoomPicture, TellsWhatIsWrongAndWhere) {
    // In each case the first mistake is the one reported. The 36 dots, for example, lack a hero
    // and gates too, but the width is what counts.
    const struct {
        std::string text, error;
    } cases[] = {
        {"", "r:1:1: no tile set"},
        {"tiles: any\n", "r:1:1: there is no picture"},
        {"tyles: any\n", "r:1:1: there is no setting tyles"},
        {Head + ".G.\n.§.\n", "r:5:2: \"§\" means nothing"},
        {Head + ".G.\nHA\n", "r:5:3: this line has 2 cells, the first one 3"},
        {Head + std::string(36, '.'), "r:4:36: a room is at most 35"},
        {Head + ".G.\n.A.\n", "r:4:1: the room has no place for the hero"},
        {Head + ".G.\nHAH\n", "r:5:3: a second place for the hero"},
        {Head + "...\n.G.\nHA.\n", "r:5:2: the gate stands here"},
        {Head + "..G\nHA.\n", "r:4:3: the gate stands here"},
        {Head + ".G.\nHA2\n", "r:5:3: there is no enemy before 2"},
        {Head + ".G1\nHA1\n", "r:5:3: a second place for enemy 1"},
        {Head + ".Ga\nHA.\n", "r:4:3: there are 1 a"},
        {Head + ".Ga\nHA.\na..\n", "r:6:1: a saw's way ends here; allowed: in line"},
    };
    for (const auto& [text, error] : cases) {
        // Accepting a bad picture must fail as well. Without ADD_FAILURE a constructor that
        // doesn't throw would pass unseen.
        try {
            const RoomPicture accepted("r", text);
            ADD_FAILURE() << "accepted, but: " << error;
        } catch (const engine::GameError& thrown) {
            EXPECT_THAT(thrown.what(), HasSubstr(error));
        }
    }
}

}  // namespace
}  // namespace game
