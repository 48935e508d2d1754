/*
 * Checks in a running game that closing it saves what no operation has saved, and that what a
 * journey leaves behind can be fetched only once.
 */
#include "app/RunningGame.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/progress/RateState.h"

namespace game {
namespace {

class MetaContextTest : public RunningGame {
protected:
    IMetaContext& Meta() { return Game().MetaContext(); }
};

TEST_F(MetaContextTest, WhatNoOperationSavedIsSavedAtTheEnd) {
    Meta().Common().SetRateUsLastShowTime(77);
    Reopen();
    EXPECT_EQ(Meta().State().Rate().ShownDialogTimestamp().Get(), 77);
}

TEST_F(MetaContextTest, WhatAJourneyLeavesIsShownOnce) {
    Meta().StoreLevelUpAfterCore(true);
    Meta().StoreAwardsAfterCore({TabletAward{5}});
    // An empty list adds nothing and mustn't wipe out the award stored before it: one is still
    // found below.
    Meta().StoreAwardsAfterCore({});
    EXPECT_TRUE(Meta().CheckLevelUpAfterCore());
    EXPECT_FALSE(Meta().CheckLevelUpAfterCore());
    EXPECT_EQ(Meta().CheckAwardsAfterCore().size(), 1u);
    EXPECT_EQ(Meta().CheckAwardsAfterCore().size(), 0u);
}

}  // namespace
}  // namespace game
