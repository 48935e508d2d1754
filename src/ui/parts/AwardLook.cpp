/*
 * Turns an award into the sprites and rarity that a cell needs to draw it. A visitor selects the
 * source by kind, and three helpers build the result: Plain for an icon alone, Material for an
 * icon on a fixed background, and Rare for an icon with a slot mark, a rarity and the background
 * that goes with it. Sprites come mainly from the view configuration, while the rules supply
 * sprite names and some rarities. Rows are found with at(), so an id that the configuration lacks
 * throws instead of giving an empty look.
 */
#include "ui/parts/AwardLook.h"

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/ui/UiSystem.h"

namespace game {
namespace {

using configuration::ItemType;
using configuration::RowKey;

// There is no catch-all overload, so a new kind of award has to be given a look here before the
// visit compiles. The members are references and are needed only while the visit runs.
struct Look {
    const configuration::UIViewConfiguration& ui;
    const configuration::LogicalConfiguration& rules;

    AwardLook operator()(const SoftCurrencyAward&) const { return Plain(ui.Coin); }
    AwardLook operator()(const HardCurrencyAward&) const { return Plain(ui.Gem); }
    AwardLook operator()(const EnergyAward&) const { return Plain(ui.Energy); }
    AwardLook operator()(const ExperienceAward&) const { return Plain(ui.Experience); }
    AwardLook operator()(const TabletAward&) const { return Plain(ui.Tablet); }
    AwardLook operator()(const ReviveAward&) const { return Plain(ui.Revives); }
    AwardLook operator()(const SilverKeyAward&) const { return Plain(ui.SilverKey); }
    AwardLook operator()(const GoldenKeyAward&) const { return Plain(ui.GoldenKey); }
    AwardLook operator()(const ObsidianKeyAward&) const { return Plain(ui.ObsidianKey); }
    AwardLook operator()(const MaterialsKeyAward&) const { return Plain(ui.MaterialsKey); }
    AwardLook operator()(const LeaderboardScoreAward& award) const {
        // Raids is the one type tested for; any other type gets the tavern icon.
        return Plain(award.Type == configuration::LeaderboardType::Raids ? ui.LeaderboardScoreRaid
                                                                         : ui.LeaderboardScoreTavern);
    }
    AwardLook operator()(const PassAward& award) const {
        // These two icons are fetched by name from the sprite system and not from the view
        // configuration.
        return {engine::UiSystem::Get().Sprites().Get(award.IsGolden ? "trophy" : "crown")};
    }
    AwardLook operator()(const HeroAward& award) const {
        return {GetHeroPortraitThumb(ui, rules.Heroes.Heroes.at(award.Hero).PortraitThumb)};
    }

    AwardLook operator()(const TicketAward&) const { return Material(ui.Tickets.Get()); }
    AwardLook operator()(const TokenAward&) const { return Material(ui.Tokens.Get()); }
    AwardLook operator()(const RandomMaterialAward&) const { return Material(ui.RandomMaterial.Get()); }
    AwardLook operator()(const MaterialAward& award) const {
        // Takes two steps: the rules translate the material into a sprite name, and the view
        // configuration turns that name into a sprite.
        return Material(GetMaterialSprite(ui, rules.Items.Materials.at(RowKey(award.Material)).Sprite));
    }

    AwardLook operator()(const ItemAward& award) const {
        const auto& item = rules.Items.Items.at(RowKey(award.Item));
        // An item's rarity comes with the award, since the same item can be given in different
        // rarities. For hides and potions below, the rarity is read from their row in the rules.
        return Rare(award.Rarity, GetItemSprite(ui, item.Sprite), ui.Slots.at(item.Type));
    }
    AwardLook operator()(const HideAward& award) const {
        const auto& hide = rules.Items.Hides.at(RowKey(award.Hide));
        return Rare(hide.Rarity, GetHideSprite(ui, hide.Sprite), ui.HideSlot);
    }
    AwardLook operator()(const PotionAward& award) const {
        const auto& potion = rules.Items.Potions.at(RowKey(award.Potion));
        return Rare(potion.Rarity, GetPotionSprite(ui, potion.Sprite), ui.PotionSlot);
    }
    AwardLook operator()(const RandomItemAward& award) const {
        // The type is optional. A Ring gives the ring icon and the slot sprite of rings; without a
        // type both fall back to the general random ones.
        return Rare(award.Rarity, RandomItem(award.Type).Get(),
                    award.Type ? ui.Slots.at(*award.Type) : ui.RandomItemSlot);
    }

private:
    using Sprite = configuration::SpriteAsset;

    // Only the icon is set. The slot, rarity and background keep their defaults, which leaves the
    // background to the cell.
    static AwardLook Plain(const Sprite& icon) { return {icon.Get()}; }
    AwardLook Material(engine::SpriteRef icon) const {
        // The empty braces leave the rarity unset although a background is given, so the cell
        // treats these awards as having no rarity.
        return {std::move(icon), nullptr, {}, ui.RandomMaterialBackground.Get()};
    }
    AwardLook Rare(configuration::ItemRarity rarity, engine::SpriteRef icon, const Sprite& slot) const {
        // The order must match the fields of AwardLook: icon, slot, rarity, background. The
        // background is chosen by rarity, so RaritySprites needs an entry for each rarity that can
        // be awarded.
        return {std::move(icon), slot.Get(), rarity, ui.RaritySprites.at(rarity).Get()};
    }
    const Sprite& RandomItem(std::optional<ItemType> type) const {
        if (!type) return ui.RandomItem;
        // With no default label, compilers can warn when a new type is not handled. The throw
        // below catches values that match no case, as the function returns a reference and has
        // nothing to refer to.
        switch (*type) {
            case ItemType::Weapon: return ui.RandomWeapon;
            case ItemType::Armor: return ui.RandomArmor;
            case ItemType::Ring: return ui.RandomRing;
            case ItemType::Pet: return ui.RandomPet;
            case ItemType::Bracelet: return ui.RandomBracelet;
            case ItemType::Locket: return ui.RandomLocket;
        }
        throw engine::GameError("There is no such type of item");
    }
};

}  // namespace

// The visitor is a temporary that lives until std::visit returns, which is long enough because the
// look is returned by value.
AwardLook LookOf(const Award& award, const configuration::GameConfiguration& configuration) {
    return std::visit(Look{configuration.View().UI, configuration.Logic()}, award);
}

}  // namespace game
