/*
 * Turns a list of awards into one line of words. InWords visits each award with CountText, which
 * picks a localization key by the award's type, and then localizes that key with the award's
 * count. An award with an empty key is skipped, so the line is empty when no award has words of
 * its own.
 */
#include "ui/parts/AwardWords.h"

#include "engine/core/Text.h"
#include "framework/services/ILocalizationService.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

// The text that counts such an award; empty for those whose picture says it all.
struct CountText {
    std::string operator()(const SoftCurrencyAward&) const { return "offer-soft-entry"; }
    std::string operator()(const HardCurrencyAward&) const { return "offer-hard-entry"; }
    std::string operator()(const EnergyAward&) const { return "offer-energy-entry"; }
    std::string operator()(const TabletAward&) const { return "offer-tablets-entry"; }
    std::string operator()(const ReviveAward&) const { return "offer-revives-entry"; }
    std::string operator()(const SilverKeyAward&) const { return "offer-silver-keys-entry"; }
    std::string operator()(const GoldenKeyAward&) const { return "offer-golden-keys-entry"; }
    std::string operator()(const ObsidianKeyAward&) const { return "offer-obsidian-keys-entry"; }
    std::string operator()(const MaterialsKeyAward&) const { return "offer-material-keys-entry"; }
    std::string operator()(const MaterialAward&) const { return "offer-materials-entry"; }
    std::string operator()(const RandomMaterialAward&) const { return "offer-materials-entry"; }
    std::string operator()(const HeroAward&) const { return "offer-hero-entry"; }
    std::string operator()(const ItemAward&) const { return "offer-epic-items-entry"; }
    // The key is put together from the type and the rarity in lower case, so each pair needs its
    // own localized text. Without a type the word "item" takes its place. Rarities that come after
    // Epic in the enum give no text.
    std::string operator()(const RandomItemAward& award) const {
        if (award.Rarity > configuration::ItemRarity::Epic) return "";
        const std::string type = award.Type ? Lower(*award.Type) : "item";
        return "offer-random-" + type + "-" + Lower(award.Rarity) + "-entry";
    }
    // Catches each award type without an overload above, since an exact overload wins over a
    // template. A new award type therefore compiles without a change here and is silently left out
    // of the line.
    template <class T>
    std::string operator()(const T&) const {
        return "";
    }

private:
    template <class T>
    static std::string Lower(T value) {
        return engine::ToLower(engine::ToText(value));
    }
};

}  // namespace

std::string InWords(const IGameCtx& game, const Awards& awards) {
    std::string text;
    for (const Award& award : awards) {
        const std::string key = std::visit(CountText(), award);
        if (key.empty()) continue;
        // Added only once something is written, so skipped awards leave no stray dots at the start
        // or in between.
        if (!text.empty()) text += " · ";
        text += game.LocalizationService().Localize(key, CountOf(award));
    }
    return text;
}

}  // namespace game
