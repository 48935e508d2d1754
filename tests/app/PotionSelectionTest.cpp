/*
 * Checks which potions a selection offers for the next run and which of them it reports as chosen.
 * Potions given through the cheats reach a living selection: an empty slot is filled at once,
 * while a filled slot keeps what it has.
 */
#include "app/RunningGame.h"
#include "meta/debug/CheatsController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/items/InventoryState.h"
#include "ui/parts/PotionSelection.h"

namespace game {
namespace {

using configuration::PotionGroup;

class PotionSelectionTest : public RunningGame {
protected:
    void Give(const char* potion) { Game().MetaContext().Cheats().Give(potion); }
    static std::string Name(const PotionSelection::Slot& slot) {
        return slot.Potion.Get() ? slot.Potion.Get()->Configuration().Name : "";
    }
};

TEST_F(PotionSelectionTest, HoldsTheRarestReadyAndTakesWhatThePlayerChose) {
    Give("potion_speed_2_1");
    const auto selection =
        framework::Make<PotionSelection>(Game(), Game().MetaContext().Player().Abilities());
    // These are references to the selection's own slots, so they show later changes without being
    // fetched again.
    auto& [attack, health, walking, shooting] = selection->Slots();
    EXPECT_EQ(Name(walking), "potion_speed_2");
    EXPECT_EQ(Name(attack), "");

    Give("potion_attack_1_1");
    EXPECT_EQ(Name(attack), "potion_attack_1") << "it has just come";
    Give("potion_speed_4_1");
    EXPECT_EQ(Name(walking), "potion_speed_2") << "what lies ready isn't changed";
    EXPECT_EQ(selection->PotionsOf(PotionGroup::MovementSpeed).front()->Configuration().Name,
              "potion_speed_4");

    EXPECT_THAT(selection->Selected(), testing::IsEmpty()) << "nothing goes along unasked";
    walking.Selected.Set(true);
    attack.Selected.Set(true);
    health.Selected.Set(true);  // there is none
    // The empty health slot is left out although it is marked, and the order is that of the slots:
    // walking was marked first but comes second.
    EXPECT_THAT(selection->Selected(), testing::ElementsAre("potion_attack_1", "potion_speed_2"));
    selection->Dispose();
}

}  // namespace
}  // namespace game
