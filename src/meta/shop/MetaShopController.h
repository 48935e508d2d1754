#pragma once
#include "meta/AMetaController.h"
#include "meta/shop/IMetaShopController.h"

namespace game {

class ChestEntryState;
class StorePurchases;
struct PurchaseNote;

class MetaShopController final : public AMetaController, public IMetaShopController {
public:
    MetaShopController(MetaContext& meta, StorePurchases& purchases);

    Later<Awards> OpenChest(configuration::Chest chest) override;
    std::vector<RarityChance> GetChestOdds(configuration::Chest chest) const override;
    Later<Awards> OpenSilverChest(ChestOpeningMode openingMode) override;
    Later<Awards> OpenGoldenChest(ChestOpeningMode openingMode) override;
    Later<Awards> OpenObsidianChest(ChestOpeningMode openingMode) override;
    Later<Awards> OpenMaterialsChest(ChestOpeningMode openingMode) override;
    Result<Awards> OpenObsidianChestsPack(bool free) override;
    void ResetChestsRepeatMode() override;

    Later<Awards> PurchaseOfferPack(ShopOffer& offer) override;
    Awards GetRewards(const ShopOffer& offer) const override;
    Later<Awards> PurchaseHardCurrency(HardCurrencyLot& lot) override;
    Result<Awards> PurchaseSoftCurrency(const SoftCurrencyLot& lot) override;
    Later<Awards> PurchasePotion(const PotionLot& lot) override;
    Result<Awards> PurchaseTokenPack() override;
    Awards GetTokenPack() const override;

    std::optional<int32_t> GetHardToSoftConversionCost(int32_t softCurrencyRequired) const override;
    Result<> ConvertHardToSoft(int32_t softCurrencyRequired) override;
    void CommitAdForSoftViewed() override;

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
    Result<> Pay(const ChestKind& kind, ChestOpeningMode mode, bool watched);
    std::shared_ptr<Item> DrawItem(const std::vector<float>& rarityWeight) const;
    std::vector<std::string> DroppableItems(configuration::ItemRarity rarity) const;
    // Weights by rarity of the next item from the chest.
    const std::vector<float>& BuildProbabilities(configuration::Chest chest) const;

    StorePurchases& _purchases;
};

}  // namespace game
