/*
 * Checks the wandering vendor of a test profile: when goods appear and give way to new ones, what
 * a restart keeps, how a rack is mixed and how many coins it offers at which level. Time moves
 * only through Advance, while Reset brings new goods without waiting. The fixture's helpers look
 * the vendor up through the profile on each call, so they also give the right one after Restart.
 */
#include <gmock/gmock.h>

#include <set>

#include "profile/TestProfile.h"
#include "profile/currency/ExperienceState.h"
#include "profile/items/InventoryState.h"
#include "profile/vendor/WanderingVendorStateNew.h"

namespace game {
namespace {

using configuration::ItemRarity;

class VendorTest : public testing::Test {
protected:
    WanderingVendorStateNew& Vendor() { return *_profile->WanderingVendorNew; }
    const VendorRack::SlotList& Slots(std::size_t rack) { return Vendor().Racks()[rack]->Slots(); }

    TestProfile _profile;
};

TEST_F(VendorTest, NewGoodsComeWhenTheOldOnesAreOver) {
    // The first second brings nothing yet; the racks are there after the second one.
    _profile.Advance(1);
    EXPECT_EQ(Vendor().Racks().Count(), 0u);
    _profile.Advance(1);
    ASSERT_EQ(Vendor().Racks().Count(), 2u);
    EXPECT_EQ(Vendor().Racks()[0]->Configuration().Name, "high");
    EXPECT_EQ(Vendor().Racks()[1]->Index(), 1);

    Vendor().MarkPurchasedSlot(*Slots(0)[2]);
    Vendor().MarkPurchasedRack(*Vendor().Racks()[1]);
    // Taken after both purchases, so the comparison shows that a bought slot and a bought rack
    // survive the restart.
    const auto stored = Vendor().Store();
    _profile.Restart();
    EXPECT_EQ(Vendor().Store(), stored);
    EXPECT_TRUE(Slots(0)[2]->Purchased().Get());
    EXPECT_EQ(Vendor().Racks()[0]->GetReward().size(), Slots(0).size());

    // The two steps add up to the full duration since the goods appeared. At that moment nothing
    // remains, yet the old goods still stand; it takes one more second to replace them.
    const int32_t duration = _profile.Rules.Constants.WanderingVendorSecAvailable;
    _profile.Advance(1);
    _profile.Advance(duration - 1);
    EXPECT_EQ(Vendor().Remain().Get(), 0);
    EXPECT_TRUE(Slots(0)[2]->Purchased().Get());
    _profile.Advance(1);
    EXPECT_FALSE(Slots(0)[2]->Purchased().Get());
    // With the clock 2000 days back, the vendor must not wait that long. The period begins anew,
    // so 700 seconds later exactly 700 are gone from it.
    _profile.Advance(-2000 * Day);
    _profile.Advance(700);
    EXPECT_EQ(Vendor().Remain().Get(), duration - 700) << "the clock was set back";
}

TEST_F(VendorTest, RacksAreMixed) {
    // Two equal bows are one short of a fusion, which is why the vendor is expected to offer a
    // third.
    for (const char* item : {"bow", "bow", "ring", "owl"}) {
        _profile->Inventory->PlaceItem(
            std::make_shared<Item>(_profile.Rules.Items.Items.at(item), _profile.Rules.Items,
                                   framework::ReactiveProperty<bool>(true), ItemRarity::Great, 1));
    }
    // Filled over all the visits, since a single one needn't have a bow on offer.
    std::set<std::string> sold;
    for (int visit = 0; visit < 200; ++visit) {
        Vendor().Reset();
        for (const auto& rack : Vendor().Racks()) {
            std::map<std::string, std::set<int32_t>> sales;  // by item
            std::set<std::size_t> kinds;
            int32_t total = 0;
            for (const auto& slot : rack->Slots()) {
                const Award award = slot->Award();
                // The index tells which alternative the award holds, so the set counts the
                // different kinds in a rack.
                kinds.insert(award.index());
                total += slot->Sale();
                EXPECT_GT(slot->GemsCost(), 0);
                EXPECT_GE(CountOf(award), 1);
                EXPECT_THAT(slot->Sale(), testing::AnyOf(10, 20, 30, 40, 50));
                if (const auto* item = std::get_if<ItemAward>(&award)) {
                    sold.insert(item->Item);
                    // Rarity is part of the key: one item may have different sales in two
                    // rarities, but not within the same one.
                    sales[item->Item + engine::ToText(item->Rarity)].insert(slot->Sale());
                }
            }
            EXPECT_EQ(rack->Slots()[0]->LotType(), WanderingVendorLotType::FOR_ADS);
            // Four kinds at least, or as many as there are slots: in a rack of three all differ.
            EXPECT_GE(kinds.size(), std::min<std::size_t>(4, rack->Slots().size()));
            if (rack->Slots().size() == 3) {
                // Three different sales come to at least 10 + 20 + 30 = 60.
                EXPECT_GE(total, 60) << "no sale twice";
            }
            for (const auto& [item, ofItem] : sales) EXPECT_EQ(ofItem.size(), 1u) << item;
        }
    }
    EXPECT_TRUE(sold.contains("bow")) << "a third one could be fused";
}

TEST_F(VendorTest, CoinsFollowTheLevel) {
    // The amount steps up just after each tenth level: 10 still gives 100 and 11 gives 500. The
    // map is sorted, so the level only ever rises.
    const std::map<int32_t, int32_t> coins{{1, 100}, {10, 100}, {11, 500}, {20, 500}, {21, 900}};
    for (const auto& [level, expected] : coins) {
        auto& experience = *_profile->Experience;
        // A level costs 100 experience in the test rules: going from 11 to 20 adds 900.
        experience.AddExperience((level - experience.Level().Get()) * 100);
        Vendor().Reset();
        for (const Award& award : Vendor().Racks()[0]->GetReward()) {
            if (const auto* soft = std::get_if<SoftCurrencyAward>(&award)) {
                EXPECT_EQ(soft->Count, expected) << level;
            }
        }
    }
}

}  // namespace
}  // namespace game
