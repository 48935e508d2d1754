/*
 * Compares the tables of abilities, items, heroes and talents with the game's enumerations and
 * with one another, and reports each breach through Need with the sheet, row and column to mend.
 * CheckHeroes at the end builds one checker and runs its five parts in turn; they read the shared
 * _rules and hand nothing on, so their order decides no result. A failed Need doesn't end a part,
 * so code that can't go on without a row skips it by hand. The last part draws on the other
 * tables: it adds up the levels that items, heroes and talents bring to an ability and holds the
 * sum against the length of its row.
 */
#include <map>
#include <set>

#include "Awards.h"
#include "RulesCheck.h"
#include "abilities/AbilitiesReflectionHandler.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Text.h"
#include "engine/core/TypeInfo.h"

using namespace configuration;

namespace {

class HeroesCheck final : RulesCheck {
public:
    using RulesCheck::RulesCheck;

    void Check() {
        CheckAbilities();
        CheckItems();
        CheckHeroes();
        CheckTalents();
        CheckLevels();
    }

private:
    // Goes both ways: each enumerator needs a row, and each row needs an enumerator. Names of
    // enumerators pass through RowKey first, because the keys of the lookup are compared in that
    // form.
    void CheckAbilities() {
        std::set<std::string> known;
        for (const auto& id : engine::TypeOf<PlayerAbilityId>().As<engine::EnumInfo>().values) {
            known.insert(RowKey(id.name));
            const auto* row = _rules.Abilities.AbilitiesLookup.Find(RowKey(id.name));
            Need(row != nullptr, "Abilities", id.name, "", "is missing");
            // Need has reported the gap by now; the lines below would dereference null.
            if (!row) continue;
            Need(!(*row)->Parameters.empty(), "Abilities", id.name, "L1", "is empty");
            // Levels count from 0 here and from 1 in the sheet: Parameters[0] is column L1.
            for (std::size_t level = 0; level < (*row)->Parameters.size(); ++level) {
                CheckParameters(static_cast<PlayerAbilityId>(id.value), (*row)->Parameters[level],
                                "L" + std::to_string(level + 1));
            }
        }
        for (const auto& [name, row] : _rules.Abilities.AbilitiesLookup) {
            Need(known.contains(name), "Abilities", name, "",
                 "is no ability; a new one needs a row in src/configuration/rules/PlayerAbilityId.h, too");
        }
        // Counts abilities that can be offered from the start: they have a weight and wait for
        // nothing. One with weight 10 and UnlocksAfter 3 doesn't count. 12 are enough, 11 are not.
        const auto candidates = Count(_rules.Abilities.Abilities, [](const auto& a) {
            return a.WeightLevelUp > 0 && a.UnlocksAfter == 0;
        });
        Need(candidates >= 12, "Abilities", "", "WeightLevelUp",
             "offers new players fewer than 12 abilities");
    }

    // Checks the names in one cell, not their values. A cell like "damage:5; speed:2" gives the
    // names damage and speed; case doesn't matter.
    void CheckParameters(PlayerAbilityId ability, std::string_view level, const std::string& column) {
        const auto& known = game::AbilitiesReflectionHandler::GetParametersTypeForAbilityId(ability).Values;
        if (known.empty()) return;  // only the number of its levels counts
        std::string allowed;
        for (const auto& value : known) allowed += (allowed.empty() ? "" : ", ") + std::string(value.name);
        for (const std::string_view piece : Pieces(level, ";")) {
            // Without a colon, find gives npos and substr takes the whole piece, so a bare name is
            // checked as well.
            const std::string_view name = engine::Trim(piece.substr(0, piece.find(':')));
            Need(std::ranges::any_of(known,
                                     [&](auto& value) { return engine::SameIgnoringCase(value.name, name); }),
                 "Abilities", engine::ToText(ability), column,
                 "\"" + std::string(name) + "\" is no value of this ability; allowed: " + allowed);
        }
    }

    void CheckItems() {
        // Names from four tables go into one list, so a clash between an item and a potion is
        // found just like one between two items. The underscore marks where the shorter name ends:
        // a potion heal clashes with an item heal_ring, but not with healer_ring.
        std::vector<std::string> names;
        for (const auto& [name, row] : _rules.Items.Materials) names.push_back(name + "_");
        for (const auto& [name, row] : _rules.Items.Hides) names.push_back(name + "_");
        for (const auto& [name, row] : _rules.Items.Potions) names.push_back(name + "_");
        for (const auto& [name, item] : _rules.Items.Items) {
            CheckItem(name, item);
            // Items go in as they are, without an added underscore, so bow_a and bow_ab do clash.
            names.push_back(name);
        }
        // Awards are told apart by how they start.
        for (const std::string& name : names) {
            for (const std::string& reserved : Awards::Reserved()) {
                Need(!name.starts_with(reserved), "Items", name, "", "starts like the award " + reserved);
            }
            for (const std::string& other : names) {
                // Compares addresses, not texts: a name is spared the comparison with itself,
                // while an equal name elsewhere in the list is still reported, once for each of
                // the two. The list must not grow during these loops, or the references would
                // dangle.
                Need(&name == &other || !name.starts_with(other), "Items", name, "",
                     "starts with another name: " + other);
            }
        }
        for (const char* kind : {"weapon", "armor", "ring", "pet", "bracelet", "locket"}) {
            Need(_rules.Items.Materials.contains(std::string("material_") + kind), "Materials",
                 std::string("material_") + kind, "", "is missing");
        }
        // Items that exist but drop nowhere don't help here: a type with ten items of which three
        // drop is reported.
        for (const auto& type : engine::TypeOf<ItemType>().As<engine::EnumInfo>().values) {
            const auto dropped = Count(_rules.Items.Items, [&](const auto& entry) {
                return entry.second.Type == ItemType(type.value) && IsDropped(entry.first);
            });
            Need(dropped >= 4, "Items", "", "Type",
                 "has fewer than 4 that drop of " + std::string(type.name));
        }
        // One upgrade level for each rarity is enough; the rarities may come in any order.
        for (const auto& rarity : engine::TypeOf<ItemRarity>().As<engine::EnumInfo>().values) {
            Need(Count(_rules.Items.Upgrades,
                       [&](const auto& step) { return step.second.Rarity == ItemRarity(rarity.value); }) > 0,
                 "ItemUpgrades", "", "Rarity", "has no level for " + std::string(rarity.name));
        }
        for (const auto& group : engine::TypeOf<PotionGroup>().As<engine::EnumInfo>().values) {
            Need(Count(_rules.Items.Potions,
                       [&](const auto& potion) { return potion.second.Group == PotionGroup(group.value); }) >
                     0,
                 "Potions", "", "Group", "has none of " + std::string(group.name));
        }
    }

    void CheckItem(const std::string& name, const ItemsConfiguration::Item& item) {
        // Exactly one: "bow" and "bow_of_fire" both fail, "bow_fire" passes.
        Need(std::count(name.begin(), name.end(), '_') == 1, "Items", name, "", "must have one underscore");
        // Relies on the item having a filled list for Common; its first value is the one tested.
        Need(item.CharacteristicValue.at(ItemRarity::Common).front() > 0, "Items", name, "MainStatValue",
             "is not above 0");
        // The second stats have these meanings for weapons; other types may leave them at 0.
        if (item.Type == ItemType::Weapon) {
            Need(item.SecondStat1Value > 0, "Items", name, "SecondStat1Value",
                 "is not above 0 (seconds between shots)");
            Need(item.SecondStat2Value > 0, "Items", name, "SecondStat2Value",
                 "is not above 0 (arrow speed)");
            Need(item.WeaponModifier > 0, "Items", name, "WeaponModifier", "is not above 0");
            Need(item.WeaponHitBoxModifier > 0, "Items", name, "WeaponHitBoxModifier", "is not above 0");
        }
        if (item.Type == ItemType::Pet) {
            Need(item.PetDamageModifier > 0, "Items", name, "PetDamageModifier", "is not above 0");
            Need(!item.PetConfiguration.empty(), "Items", name, "PetConfiguration", "is empty");
        }
    }

    void CheckHeroes() {
        const auto& heroes = _rules.Heroes;
        // The size is tested first, so an empty table is reported without begin() being
        // dereferenced.
        Need(heroes.Heroes.size() >= 2 && heroes.Heroes.begin()->first == "default", "Heroes", "default", "",
             "must be the first of several heroes");
        Need(heroes.HeroesLevels.size() >= 4, "HeroesUpgrade", "", "", "has fewer than 4 levels");
        for (const auto& [name, hero] : heroes.Heroes) {
            Need(hero.AvailableAbilities.size() <= 5, "Heroes", name, "AvailableAbilities",
                 "are more than 5");
            for (const auto& raid : _rules.Raids.Raids) {
                // Chapters with a negative Index need no expeditions, neither here nor in the
                // common ones below.
                if (raid.Index < 0) continue;
                // Exactly one row must fit, so a doubled level 1 is reported in the same words as
                // a missing one. Three heroes and 12 chapters need 36 such rows.
                Need(Count(heroes.Expeditions,
                           [&, &name = name](const auto& trip) {
                               return trip.HeroName == name && trip.RaidIndex == raid.Index &&
                                      trip.HeroLevel == 1;
                           }) == 1,
                     "HeroesExpeditions", name, "RaidIndex",
                     "lacks level 1 of chapter " + std::to_string(raid.Index));
            }
        }
        for (const auto& raid : _rules.Raids.Raids) {
            if (raid.Index < 0) continue;
            // A row whose MaxReward is 0 counts as missing.
            Need(
                Count(heroes.CommonExpeditions,
                      [&](const auto& pot) { return pot.RaidIndex == raid.Index && pot.MaxReward > 0; }) == 1,
                "CommonExpeditions", "", "RaidIndex", "lacks chapter " + std::to_string(raid.Index));
        }
    }

    // Walks the sequence once while going through the tiers: each tier must take an unbroken run
    // of steps that names all its talents, and the next tier goes on where that run ended.
    void CheckTalents() {
        engine::OrderedMap<std::string, std::vector<Talent>> tiers;
        for (const auto& talent : _rules.Talents.Definitions) {
            // Unknown talents are reported but kept out of their tier, so they don't count towards
            // its 5 to 8.
            if (talent.Valid) tiers[talent.Tier].push_back(talent.Talent);
            Need(talent.Valid, "TalentDefinition", "", "", "names a talent that the game doesn't know");
        }
        // Stands outside the loop because it must keep its value from tier to tier.
        std::size_t step = 0;
        const auto& steps = _rules.Talents.Sequence;
        for (const auto& [name, talents] : tiers) {
            Need(talents.size() >= 5 && talents.size() <= 8, "TalentDefinition", "", "Tier",
                 name + " has " + std::to_string(talents.size()) + " talents; allowed: 5 to 8");
            // A set, since a talent may come several times within its tier. For talents A to E,
            // the steps A A B C D E take 6 steps and learn 5, which passes. A B C D followed by
            // another tier's talent learns 4 and is reported at row 5.
            std::set<Talent> learned;
            while (step < steps.size() &&
                   std::find(talents.begin(), talents.end(), steps[step].Talent) != talents.end()) {
                learned.insert(steps[step++].Talent);
            }
            Need(learned.size() == talents.size(), "TalentSequence", std::to_string(step + 1), "Talent",
                 "leaves tier " + name + " before it is finished");
        }
        // Steps left over here begin with a talent that the last tier doesn't have. An empty
        // sequence fails as well, through step > 0.
        Need(step == steps.size() && step > 0, "TalentSequence", std::to_string(step + 1), "Talent",
             "comes back to an earlier tier");
    }

    // Levels add up: a row that ends too soon gives less than the cards of those who bring them promise.
    void CheckLevels() {
        // The row may be longer than the sum, but not shorter. With 3 levels from items, 2 from
        // heroes and 1 from talents the sum is 6, so a row that ends at level 5 is reported at L6.
        for (const auto& [name, row] : _rules.Abilities.AbilitiesLookup) {
            const std::ptrdiff_t levels = MostByItems(name) + MostByHeroes(*row) + MostByTalents(name);
            Need(row->MaximumLevel() >= levels, "Abilities", name,
                 "L" + std::to_string(row->MaximumLevel() + 1),
                 "is empty, but items, heroes and talents can bring " + std::to_string(levels) +
                     " levels together");
        }
    }

    // Takes the best item of each type, as if all were worn at once. Within one item the levels of
    // all rarities add up.
    std::ptrdiff_t MostByItems(const std::string& ability) const {
        std::map<ItemType, std::ptrdiff_t> most;
        for (const auto& [name, item] : _rules.Items.Items) {
            std::ptrdiff_t levels = 0;
            for (const auto& [rarity, names] : item.Abilities) levels += CountOf(ability, names);
            most[item.Type] = std::max(most[item.Type], levels);
        }
        // The loop below adds the ring a second time. With 2 levels from the best ring and 1 from
        // the best armor the sum is 2 + 2 + 1 = 5. If there are no rings, [] makes an entry of 0.
        std::ptrdiff_t sum = most[ItemType::Ring];  // two of them are worn; each pet counts its own
        for (const auto& [type, levels] : most) sum += levels;
        return sum;
    }

    // The chosen hero has all of his own, the others share what is common.
    std::ptrdiff_t MostByHeroes(const AbilitiesConfiguration::Ability& ability) const {
        // CountOf wants the ability as a row key, while the row holds its name as written.
        const std::string name = RowKey(ability.AbilityKey);
        std::ptrdiff_t shared = 0, most = 0;
        for (const auto& [hero, row] : _rules.Heroes.Heroes) {
            const std::ptrdiff_t learned = CountOf(name, row.AvailableAbilities);
            // A common ability adds up over all heroes and is left out of the chosen hero's own
            // count below, or it would count twice.
            if (ability.IsCommon) shared += learned;
            // The comparison adds 1 for the hero who has this ability as his own. If three heroes
            // learn it once and one of them also has it as his own, a common ability gets 3 + 1 =
            // 4 and any other 0 + 2 = 2.
            most = std::max(most, (ability.IsCommon ? 0 : learned) + (RowKey(row.Ability) == name));
        }
        return shared + most;
    }

    // Each place in the sequence is worth one level: a talent that stands there three times brings
    // 3. Several talents with the same ability add up.
    std::ptrdiff_t MostByTalents(const std::string& ability) const {
        std::ptrdiff_t levels = 0;
        for (const auto& talent : _rules.Talents.Definitions) {
            if (RowKey(talent.Ability) != ability) continue;
            levels +=
                Count(_rules.Talents.Sequence, [&](auto& step) { return step.Talent == talent.Talent; });
        }
        return levels;
    }

    // The ability must be a row key already; the names are turned into keys here. A name that
    // stands twice counts twice.
    static std::ptrdiff_t CountOf(const std::string& ability, const std::vector<std::string>& names) {
        return Count(names, [&](auto& name) { return RowKey(name) == ability; });
    }
};

}  // namespace

void CheckHeroes(Content& content) { HeroesCheck(content).Check(); }
