#include "Awards.h"

#include <algorithm>

#include "configuration/rules/CellText.h"
#include "engine/core/Text.h"

Awards::Awards(const Content& content) : _rules(content.Rules) {}

const std::vector<std::string>& Awards::Reserved() {
    static const std::vector<std::string> reserved{
        "energy_",     "experience_",   "tablet_",       "ticket_",        "token_",     "revive_",
        "silver_key_", "golden_key_",   "obsidian_key_", "materials_key_", "soft_",      "hard_",
        "item_rnd_",   "material_rnd_", "hero_",         "weapon_rnd_",    "armor_rnd_", "ring_rnd_",
        "pet_rnd_",    "bracelet_rnd_", "locket_rnd_"};
    return reserved;
}

std::string Awards::Fault(const std::string& award) const {
    const auto parts = configuration::AllPieces(award, '_');
    const auto count = configuration::ParseInteger(parts.back());
    const std::string noCount = "has no count; allowed: for example " + award + "_1";
    const auto isRarity = [&](std::size_t place) {
        for (const char* rarity : {"common", "great", "rare", "epic", "perfectepic", "legendary", "mythic"}) {
            if (place < parts.size() && parts[place] == rarity) return true;
        }
        return false;
    };
    if (award.starts_with("hero_")) {
        return _rules.Heroes.Heroes.contains(award.substr(5))
                   ? ""
                   : "is no hero; allowed: hero_ and the name of one";
    }
    for (const std::string& start : Reserved()) {
        if (!award.starts_with(start)) continue;
        if (start.ends_with("_rnd_") && start != "material_rnd_" && !isRarity(2)) {
            return "has no rarity; allowed: for example " + start + "rare_1";
        }
        return count ? "" : noCount;
    }
    const auto startsWithOne = [&](const auto& rows) {
        return std::any_of(rows.begin(), rows.end(),
                           [&](const auto& row) { return award.starts_with(row.first + "_"); });
    };
    if (startsWithOne(_rules.Items.Materials) || startsWithOne(_rules.Items.Hides) ||
        startsWithOne(_rules.Items.Potions)) {
        return count ? "" : noCount;
    }
    for (const auto& [name, row] : _rules.Items.Items) {
        if (award.starts_with(name)) {
            return isRarity(2) ? "" : "has no rarity; allowed: for example " + name + "_rare";
        }
    }
    return "is no award; allowed: for example soft_1000, item_rnd_rare_1 or the name of an item and a rarity";
}

std::string Awards::DropFault(const std::string& award) const {
    const std::string fault = Fault(award);
    if (!fault.empty()) return fault;
    const bool isDrawn = award.find("_rnd_") != std::string::npos && !award.starts_with("material_rnd_");
    const bool isPotion = std::ranges::any_of(
        _rules.Items.Potions, [&](const auto& potion) { return award.starts_with(potion.first + "_"); });
    if (!isDrawn && !isPotion && !award.starts_with("hero_") && !award.starts_with("revive_")) return "";
    return "can't lie on the ground; allowed: currencies, keys, materials, trophies and named items";
}
