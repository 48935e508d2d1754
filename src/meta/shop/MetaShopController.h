#pragma once
#include "configuration/rules/Shop.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/Enumerations.h"

namespace game {

class ChestEntryState;
class HardCurrencyLot;
class Item;
class ShopOffer;
class StorePurchases;
struct PotionLot;
struct PurchaseNote;
struct SoftCurrencyLot;

struct RarityChance {
    configuration::ItemRarity Rarity;
    float Chance;  // 0 to 1

    bool operator==(const RarityChance&) const = default;
};

class MetaShopController final : public AMetaController {
public:
    MetaShopController(MetaContext& meta, StorePurchases& purchases);

    // The chest is paid as it asks now, unless the caller says how. The next one costs gems less until
    // ResetChestsRepeatMode. Gives its items or materials.
    Later<Awards> OpenChest(configuration::Chest chest, std::optional<ChestOpeningMode> paidAs = {});
    // How rare the next item from it will be; possible ones only. Nothing for materials.
    std::vector<RarityChance> GetChestOdds(configuration::Chest chest) const;

    Result<Awards> OpenObsidianChestsPack(bool free);
    void ResetChestsRepeatMode();

    Later<Awards> PurchaseOfferPack(ShopOffer& offer);
    Awards GetRewards(const ShopOffer& offer) const;
    Later<Awards> PurchaseHardCurrency(HardCurrencyLot& lot);
    Result<Awards> PurchaseSoftCurrency(const SoftCurrencyLot& lot);
    Later<Awards> PurchasePotion(const PotionLot& lot);
    Result<Awards> PurchaseTokenPack();
    Awards GetTokenPack() const;

    // Gems for so many coins; nothing when the shop sells no coins.
    std::optional<int32_t> GetHardToSoftConversionCost(int32_t softCurrencyRequired) const;
    Result<> ConvertHardToSoft(int32_t softCurrencyRequired);

    // The player has seen that coins can be had for a film.
    void CommitAdForSoftViewed();

    // What buying them for money means.
    static PurchaseNote NoteOf(const HardCurrencyLot& lot);
    static PurchaseNote NoteOf(const ShopOffer& offer, const MetaContext& meta);

private:
    struct ChestKind;
    static const ChestKind Silver, Golden, Obsidian, Materials;

    static const ChestKind* KindOf(configuration::Chest chest);  // null for a pack of them
    ChestEntryState& EntryOf(const ChestKind& kind) const;
    template <class TDraw, class TGive>
    auto Open(const ChestKind& kind, ChestOpeningMode mode, TDraw draw, TGive give);
    Later<Awards> OpenForItem(const ChestKind& kind, ChestOpeningMode mode);
    Later<Awards> OpenForMaterials(ChestOpeningMode mode);
    Result<> Pay(const ChestKind& kind, ChestOpeningMode mode, bool watched);
    std::shared_ptr<Item> DrawItem(const std::vector<float>& rarityWeight) const;
    std::vector<std::string> DroppableItems(configuration::ItemRarity rarity) const;
    // Weights by rarity of the next item from the chest.
    const std::vector<float>& BuildProbabilities(configuration::Chest chest) const;

    StorePurchases& _purchases;
};

}  // namespace game
