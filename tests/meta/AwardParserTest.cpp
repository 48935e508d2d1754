/*
 * Runs award texts through the parser and compares each result with the expected award, then sends
 * the expected awards through the snapshot and back. The table is the specification of the text
 * format, including what unreadable input falls back to.
 */
#include <gmock/gmock.h>

#include "app/QuietLog.h"
#include "meta/awards/AwardParserService.h"
#include "profile/TestRules.h"
#include "profile/snapshots/AwardSnapshot.h"

namespace game {
namespace {

using configuration::ItemRarity;
using configuration::ItemType;

TEST(AwardParserService, ReadsEveryKindOfAward) {
    auto rules = TestRules();
    // One name begins with the other, and the table expects "iron_ore_4" to give iron.
    rules.Items.Materials.Add("iron", {"iron"});
    rules.Items.Materials.Add("iron_ore", {"iron_ore"});
    rules.Items.Items.Add("steel_sword", {"steel_sword"});
    const AwardParserService parser(rules);
    const QuietLog quiet;
    // A missing or unreadable count becomes 1, as in "energy_" and "item_rnd_rare_x", and a random
    // item without a rarity becomes Epic. Text that yields no award, even an empty one, gives 404
    // soft currency.
    const std::pair<const char*, Award> cases[] = {
        {" SOFT_250 ", SoftCurrencyAward{250}},
        {"energy_", EnergyAward{1}},
        {"golden_key_2", GoldenKeyAward{2}},
        {"item_rnd_epic_3", RandomItemAward{3, ItemRarity::Epic, {}}},
        {"item_rnd_3", RandomItemAward{3, ItemRarity::Epic, {}}},
        {"item_rnd_rare_x", RandomItemAward{1, ItemRarity::Rare, {}}},
        {"ring_rnd_legendary_2", RandomItemAward{2, ItemRarity::Legendary, ItemType::Ring}},
        {"hero_dark_knight", HeroAward{"dark_knight"}},
        {"material_armor_5", MaterialAward{"material_armor", 5}},
        {"iron_ore_4", MaterialAward{"iron", 4}},
        {"fur_3", HideAward{"fur", 3}},
        {"tonic_2", PotionAward{"tonic", 2}},
        {"steel_sword_epic", ItemAward{"steel_sword", ItemRarity::Epic}},
        {"coat_rare", ItemAward{"coat", ItemRarity::Common}},
        {"soft", SoftCurrencyAward{404}},
        {"", SoftCurrencyAward{404}},
    };
    Awards all;
    for (const auto& [text, award] : cases) {
        EXPECT_EQ(parser.Parse(text), award) << text;
        // Collects the expected award, not the parsed one, so the round trip below does not depend
        // on the parser.
        all.push_back(award);
    }
    EXPECT_EQ(RestoreAwards(StoreAwards(all)), all) << "what the profile notes";
}

}  // namespace
}  // namespace game
