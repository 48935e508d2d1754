#include <gmock/gmock.h>

#include "engine/core/DeferredRelease.h"
#include "engine/core/NeutralMachine.h"

namespace {

// Everything a test let go is released before the next one starts, as at the end of a frame.
class ReleaseAfterEachTest : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { engine::DeferredRelease::Get().Drain(); }
};

}  // namespace

int main(int argc, char** argv) {
    engine::ForgetWhereWeAre();
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new ReleaseAfterEachTest);
    return RUN_ALL_TESTS();
}
