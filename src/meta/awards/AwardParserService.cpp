/*
 * Turns an award text into a typed award by testing how its key begins: first the fixed kinds,
 * then the names that the rules hold. The constructor builds the lists of names once, and Parse
 * looks among the keys it has met before it lets TryParse do the work. A key that matches nothing
 * still yields an award, marked with the text that couldn't be read.
 */
#include "meta/awards/AwardParserService.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace game {
namespace {

using configuration::ItemRarity;
using configuration::ItemType;
using configuration::RowKey;

// Never returns an empty list: even an empty key gives one part, so TryParse may call back()
// unchecked. Two underscores in a row give an empty part between them.
std::vector<std::string> Split(std::string_view key) {
    std::vector<std::string> parts;
    for (;;) {
        const std::size_t end = key.find('_');
        parts.emplace_back(engine::Trim(key.substr(0, end)));
        if (end == std::string_view::npos) return parts;
        key.remove_prefix(end + 1);
    }
}

// It always stands third.
ItemRarity RarityOf(const std::vector<std::string>& parts) {
    if (parts.size() < 3) return ItemRarity::Common;
    const auto rarity = engine::ParseEnum<ItemRarity>(parts[2]).value_or(ItemRarity::Common);
    return rarity >= ItemRarity::Common && rarity <= ItemRarity::Mythic ? rarity : ItemRarity::Common;
}

struct CountedKind {
    const char* beginning;
    Award (*make)(int32_t count);
};

// Each instance has the same signature, whatever award it makes, so a plain function pointer in
// the table can hold it.
template <class T>
Award Counted(int32_t count) {
    return T{count};
}

// No beginning here is the start of another, so their order doesn't matter. A longer one added
// later must stand before the shorter one that it starts with.
constexpr CountedKind CountedKinds[] = {
    {"energy_", Counted<EnergyAward>},
    {"experience_", Counted<ExperienceAward>},
    {"tablet_", Counted<TabletAward>},
    {"ticket_", Counted<TicketAward>},
    {"token_", Counted<TokenAward>},
    {"revive_", Counted<ReviveAward>},
    {"silver_key_", Counted<SilverKeyAward>},
    {"golden_key_", Counted<GoldenKeyAward>},
    {"obsidian_key_", Counted<ObsidianKeyAward>},
    {"materials_key_", Counted<MaterialsKeyAward>},
    {"soft_", Counted<SoftCurrencyAward>},
    {"hard_", Counted<HardCurrencyAward>},
    {"material_rnd_", Counted<RandomMaterialAward>},
};

// With "_" the text must go on after the name, as it does with a count; with "" it may end there.
// So the bare name of an item is enough, while a bare material isn't found among the materials.
template <class Rows>
auto Beginnings(const Rows& rows, const char* separator) {
    std::vector<std::pair<std::string, std::string>> made;
    for (const auto& [name, row] : rows) made.emplace_back(RowKey(name) + separator, name);
    return made;
}

const std::string* FindName(const std::vector<std::pair<std::string, std::string>>& beginnings,
                            const std::string& key) {
    for (const auto& [beginning, name] : beginnings) {
        if (key.starts_with(beginning)) return &name;
    }
    return nullptr;
}

}  // namespace

AwardParserService::AwardParserService(const configuration::LogicalConfiguration& rules)
    : _materials(Beginnings(rules.Items.Materials, "_")),
      _hides(Beginnings(rules.Items.Hides, "_")),
      _potions(Beginnings(rules.Items.Potions, "_")),
      _items(Beginnings(rules.Items.Items, "")) {}

Award AwardParserService::Parse(std::string_view text) const {
    const std::string key = RowKey(text);
    if (const Award* known = _known.Find(key)) return *known;
    const Award award = TryParse(key);
    // The result for an unreadable key is kept as well, so a second call neither parses nor logs
    // it again.
    _known.Add(key, award);
    return award;
}

Award AwardParserService::TryParse(const std::string& key) const {
    const auto parts = Split(key);
    // "soft_1000" counts 1000. "weapon_rnd_rare" doesn't end in a number and counts 1;
    // "weapon_rnd_rare_3" counts 3, with its rarity still in third place.
    const int32_t count = engine::ParseNumber<int32_t>(parts.back()).value_or(1);

    for (const auto& kind : CountedKinds) {
        if (key.starts_with(kind.beginning)) return kind.make(count);
    }
    if (key.starts_with("item_rnd_")) return RandomItemAward{count, RarityOf(parts), {}};
    if (key.starts_with("hero_")) {
        // Split has cut the name at its underscores, so it is joined again: "hero_dark_knight"
        // gives "dark_knight". The beginning "hero_" guarantees that parts[1] exists.
        std::string name = parts[1];
        for (std::size_t i = 2; i < parts.size(); ++i) name += "_" + parts[i];
        return HeroAward{name};
    }
    for (const auto& type : engine::TypeOf<ItemType>().As<engine::EnumInfo>().values) {
        if (!key.starts_with(engine::ToLower(type.name) + "_rnd_")) continue;
        return RandomItemAward{count, RarityOf(parts), static_cast<ItemType>(type.value)};
    }
    if (const auto* name = FindName(_materials, key)) return MaterialAward{*name, count};
    if (const auto* name = FindName(_hides, key)) return HideAward{*name, count};
    if (const auto* name = FindName(_potions, key)) return PotionAward{*name, count};
    if (const auto* name = FindName(_items, key)) return ItemAward{*name, RarityOf(parts)};
    engine::Log::Error("Could not parse award with key: " + key);
    Award instead = SoftCurrencyAward{404};
    // This mark makes AwardGiver::CanGive refuse the award, although soft currency as such is
    // known to the rules.
    instead.Unread = key;
    return instead;
}

}  // namespace game
