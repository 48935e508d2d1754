#include <gmock/gmock.h>

#include "meta/EagerPlayer.h"

namespace game {
namespace {

// Some days of it for every change; tools/year plays the year.
TEST(EagerPlayer, FindsEverythingInOrder) {
    EagerPlayer player(1);
    for (int day = 0; day < 5 && player.Faults.empty(); ++day) player.LiveDay();
    EXPECT_THAT(player.Faults, testing::IsEmpty()) << player.Describe();
}

}  // namespace
}  // namespace game
