#include <gmock/gmock.h>

#include "framework/debug/DebugTools.h"

namespace framework {
namespace {

TEST(DebugTools, ABoxTurnsAboutItsCentre) {
    const DebugTools::Box box({10, 0, 0}, {1, 2, 3}, glm::angleAxis(glm::radians(90.0f), glm::vec3(0, 1, 0)));
    // The front face at -z now looks towards -x.
    EXPECT_LT(glm::distance(box.corners[0], glm::vec3(7, 2, 1)), 1e-5f);
    EXPECT_LT(glm::distance(box.corners[6], glm::vec3(13, -2, -1)), 1e-5f);
}

}  // namespace
}  // namespace framework
