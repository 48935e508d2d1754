/*
 * Turns condition definitions from the rules into reactive booleans. MakeCondition looks up the
 * type in Kinds and calls its maker, which reads the text arguments once and derives the result
 * from properties of the profile or the statistics. After that the condition follows those
 * properties by itself. Argument errors are thrown by Text and Number and caught in MakeCondition.
 * The derived functions refer to the profile's own objects, so the profile has to outlive the
 * conditions.
 */
#include "meta/statistics/GameplayConditions.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "profile/MetaState.h"
#include "profile/achievements/AchievementStorageState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/AdsState.h"
#include "profile/statistics/AnalyticsState.h"

namespace game {
namespace {

using configuration::Chest;
using configuration::ItemRarity;
using configuration::ItemType;
using Condition = MetaStatisticsProvider::Condition;
using Sources = ConditionSources;
using Arguments = std::vector<std::string>;

// For arguments that a kind can't do without. The exception ends the maker, and MakeCondition
// turns it into a condition that doesn't hold.
const std::string& Text(const Arguments& arguments, std::size_t at) {
    if (at >= arguments.size()) throw engine::GameError("an argument is missing");
    return arguments[at];
}

int32_t Number(const Arguments& arguments, std::size_t at) {
    const auto number = engine::ParseNumber<int32_t>(Text(arguments, at));
    if (!number) throw engine::GameError(arguments[at] + " is no number");
    return *number;
}

Condition Constant(bool holds) { return framework::ReactiveProperty<bool>(holds); }

// For names that the rules or the profile don't know: logs the reason and gives a condition that
// stays false.
Condition Never(const std::string& why) {
    engine::Log::Error(why);
    return Constant(false);
}

// ---- chapters, heroes and cohorts. Raids count from 1.

const ChapterState* FindChapter(const Sources& from, int32_t number) {
    for (const auto& [name, chapter] : from.Profile.ChaptersProgression->Chapters()) {
        if (chapter->Configuration().Index + 1 == number) return chapter.get();
    }
    return nullptr;
}

// Both variants are false for an unknown chapter: "not completed" doesn't hold for a raid that
// doesn't exist. Unlike RaidDead, this isn't logged.
template <bool completed>
Condition RaidCompletion(const Arguments& arguments, const Sources& from) {
    const auto* chapter = FindChapter(from, Number(arguments, 0));
    if (!chapter) return Constant(false);
    return Derive([](bool now) { return now == completed; }, chapter->Completed());
}

Condition RaidDead(const Arguments& arguments, const Sources& from) {
    const int32_t number = Number(arguments, 0), deaths = Number(arguments, 1);
    // The third argument may be left out; 0 levels are completed from the start, so then just the
    // deaths count. With "2", "3", "5" the second raid needs at least 3 deaths and 5 completed
    // levels.
    const int32_t levels = arguments.size() > 2 ? Number(arguments, 2) : 0;
    const auto* chapter = FindChapter(from, number);
    if (!chapter)
        return Never("Raid with index " + std::to_string(number) + " for RaidDeadCondition was not found");
    return Derive([=](int32_t died, int32_t completed) { return died >= deaths && completed >= levels; },
                  from.Profile.Analytics->GetRaidDeaths(number - 1), chapter->LevelsCompleted());
}

template <bool owned>
Condition HeroOwnership(const Arguments& arguments, const Sources& from) {
    const HeroState* hero = from.Profile.Heroes->Find(Text(arguments, 0));
    if (!hero) return Never("Hero with name " + arguments[0] + " was not found");
    return Derive([](bool now) { return now == owned; }, hero->Owned());
}

// The target itself belongs to both directions: with 5, cohort 5 satisfies "or higher" and "or
// lower". A missing or unreadable target is taken as 0 instead of being an error.
template <bool higher>
Condition CohortOr(const Arguments& arguments, const Sources& from) {
    const int32_t target = arguments.empty() ? 0 : engine::ParseNumber<int32_t>(arguments[0]).value_or(0);
    return Derive([target](int32_t cohort) { return higher ? cohort >= target : cohort <= target; },
                  from.Profile.Analytics->Cohort());
}

// ---- items

Condition HaveItems(const Arguments& arguments, const Sources& from) {
    const std::string item = Text(arguments, 0);
    const auto rarity = engine::ParseEnum<ItemRarity>(Text(arguments, 1)).value_or(ItemRarity::Rare);
    const int32_t wanted = engine::ParseNumber<int32_t>(Text(arguments, 2)).value_or(1);
    const auto& storage = *from.Profile.AchievementStorage;
    // The value of ItemChanges is ignored; it is there to have the items counted again.
    return Derive(
        [=, &storage](auto) {
            return std::ranges::count_if(storage.Items(), [&](auto& owned) {
                       return owned->Rarity().Get() == rarity &&
                              engine::SameIgnoringCase(owned->Configuration().Name, item);
                   }) == wanted;
        },
        storage.ItemChanges());
}

using Counts = std::vector<int32_t>;

// Joins the counts of all pockets into one property, so that a change in any of them wakes the
// condition. It follows the pockets that exist at the time of the call.
framework::ReadOnlyProperty<Counts> MaterialCounts(const InventoryState& inventory) {
    std::vector<framework::ReadOnlyProperty<int32_t>> counts;
    for (const auto& [name, pocket] : inventory.Materials()) counts.push_back(pocket->Count());
    return DeriveFromAll(
        [](auto& all) {
            Counts now;
            for (const auto& count : all) now.push_back(count.Get());
            return now;
        },
        std::move(counts));
}

using ItemPtr = std::shared_ptr<IItemState>;

// `judge` looks at what is worn and the coins. While it can't tell, the condition stays as it was.
template <class F>
Condition WornItems(const Sources& from, F judge) {
    const auto& profile = from.Profile;
    // `last` lives in the derived function and starts as false. If the judge said true and then
    // returns nothing, say because no item is worn, the result stays true until it can tell again.
    // The material counts and item changes just trigger the calculation; the judge reads current
    // values itself.
    return Derive(
        [judge, &profile, last = false](int32_t soft, const Counts&, auto) mutable {
            return last = judge(profile.Equipment->Items(), soft).value_or(last);
        },
        profile.Currency->Soft(), MaterialCounts(*profile.Inventory),
        profile.AchievementStorage->ItemChanges());
}

// Items of one type share their material: that of the first counts.
Condition NeedMaterialsToUpgrade(const Arguments& arguments, const Sources& from) {
    const auto type = engine::ParseEnum<ItemType>(Text(arguments, 0));
    if (!type) return Never("Could not parse item type " + arguments[0]);
    const auto judge = [type, &materials = from.Profile.Inventory->Materials()](
                           std::vector<ItemPtr> items, int32_t soft) -> std::optional<bool> {
        // `items` is taken by value, so the other types can be removed from it without touching
        // the equipment.
        std::erase_if(items, [&](auto& item) { return item->Configuration().Type != *type; });
        if (items.empty()) return std::nullopt;
        const auto* pocket = materials.Find(items.front()->Configuration().UpgradeMaterial);
        if (!pocket) return std::nullopt;
        for (const auto& item : items) {
            const auto& cost = item->UpgradeCost().Get();
            // An item without an upgrade cost leaves the question open, unless one before it has
            // already given true.
            if (!cost) return std::nullopt;
            if (soft >= cost->Soft && (*pocket)->Count().Get() < cost->Materials) return true;
        }
        return false;
    };
    return WornItems(from, judge);
}

// The counterpart of NeedMaterialsToUpgrade: material suffices and coins don't. At a cost of 100
// coins and 5 materials, 80 coins and 6 materials give true. It looks at worn items of all types,
// each with its own material, and passes over one without a cost or a pocket instead of leaving
// the result open.
Condition InsufficientSoftForUpgrade(const Arguments&, const Sources& from) {
    const auto judge = [&materials = from.Profile.Inventory->Materials()](
                           const std::vector<ItemPtr>& items, int32_t soft) -> std::optional<bool> {
        if (items.empty()) return std::nullopt;
        return std::ranges::any_of(items, [&](auto& item) {
            const auto& cost = item->UpgradeCost().Get();
            const auto* pocket = materials.Find(configuration::RowKey(item->Configuration().UpgradeMaterial));
            return cost && pocket && soft < cost->Soft && (*pocket)->Count().Get() >= cost->Materials;
        });
    };
    return WornItems(from, judge);
}

// ---- since the last run

Condition AnyChestOpened(const Arguments& arguments, const Sources& from) {
    std::vector<Chest> wanted;
    for (const auto& name : arguments) {
        // Unreadable names are skipped. If none is left, the list is empty and any opened chest
        // will do, just as without arguments.
        if (const auto chest = engine::ParseEnum<Chest>(name)) wanted.push_back(*chest);
    }
    return Derive(
        [wanted](const std::optional<Chest>& opened) {
            // Nothing has been opened since the last Reset while `opened` is empty, and then the
            // condition is false.
            return opened && (wanted.empty() || std::ranges::find(wanted, *opened) != wanted.end());
        },
        from.Statistics.LastChestOpened());
}

// The share of coins spent must exceed the percentage: with 30, a value of 30 isn't enough and 31
// is. A single item upgrade makes it false until the statistics are reset.
Condition DidNotUpgraded(const Arguments& arguments, const Sources& from) {
    // Number runs here, while the condition is made, so a bad argument is thrown where
    // MakeCondition can catch it, not in a later update.
    return Derive([percent = Number(arguments, 0)](int32_t spent,
                                                   bool upgraded) { return spent > percent && !upgraded; },
                  from.Statistics.SoftSpent(), from.Statistics.ItemUpgraded());
}

// Same strict comparison as in DidNotUpgraded, whether or not an item was upgraded.
Condition SpendAfterRaid(const Arguments& arguments, const Sources& from) {
    return Derive([percent = Number(arguments, 0)](int32_t spent) { return spent > percent; },
                  from.Statistics.SoftSpent());
}

Condition FreeSoftEnded(const Arguments&, const Sources& from) {
    return Derive([](int32_t left) { return left < 1; }, from.Profile.Ads->AvailableAdsForSoft());
}

// Type names as the rules write them, compared exactly and with case. A new kind needs a maker of
// this signature and a row here. "_" stands for no condition at all.
constexpr std::pair<const char*, Condition (*)(const Arguments&, const Sources&)> Kinds[] = {
    {"_", [](const Arguments&, const Sources&) { return Constant(true); }},
    {"RaidCompleted", RaidCompletion<true>},
    {"RaidNotCompleted", RaidCompletion<false>},
    {"HaveItems", HaveItems},
    {"NeedMaterialsToUpgrade", NeedMaterialsToUpgrade},
    {"HeroNotOwned", HeroOwnership<false>},
    {"HeroOwned", HeroOwnership<true>},
    {"RaidDead", RaidDead},
    {"AnyChestOpened", AnyChestOpened},
    {"InsufficientSoftForUpgrade", InsufficientSoftForUpgrade},
    {"DidNotUpgraded", DidNotUpgraded},
    {"SpendAfterRaid", SpendAfterRaid},
    {"FreeSoftEnded", FreeSoftEnded},
    {"CohortOrHigher", CohortOr<true>},
    {"CohortOrLower", CohortOr<false>},
};

}  // namespace

// `from` may be a temporary, as in GetCondition, so makers must keep references to the profile or
// statistics it names, not to `from` itself.
Condition MakeCondition(const MetaStatisticsProvider::Definition& definition, const Sources& from) {
    for (const auto& [type, make] : Kinds) {
        if (definition.Type != type) continue;
        try {
            // The try covers just the making; what a derived function throws later doesn't pass
            // through here.
            return make(definition.Arguments, from);
        } catch (const std::exception& error) {
            engine::Log::Error("Condition " + definition.Type + ": " + error.what());
            return Constant(false);
        }
    }
    engine::Log::Error("Missing factory for definition " + definition.Type);
    return Constant(true);
}

}  // namespace game
