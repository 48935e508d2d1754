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

    Later<ItemPtr> OpenSilverChest(ChestOpeningMode openingMode) override;
    Later<ItemPtr> OpenGoldenChest(ChestOpeningMode openingMode) override;
    Later<ItemPtr> OpenObsidianChest(ChestOpeningMode openingMode) override;
    Later<Awards> OpenMaterialsChest(ChestOpeningMode openingMode) override;
    Result<std::vector<ItemPtr>> OpenObsidianChestsPack(bool free) override;
    void ResetChestsRepeatMode() override;

    Later<Awards> PurchaseOfferPack(ShopOffer& offer) override;
    Later<Awards> PurchaseHardCurrency(HardCurrencyLot& lot) override;
    Result<Awards> PurchaseSoftCurrency(const SoftCurrencyLot& lot) override;
    Later<Awards> PurchasePotion(const PotionLot& lot) override;
    Result<Awards> PurchaseTokenPack() override;

    std::optional<int32_t> GetHardToSoftConversionCost(int32_t softCurrencyRequired) const override;
    Result<> ConvertHardToSoft(int32_t softCurrencyRequired) override;
    void CommitAdForSoftViewed() override;

    // What buying them for money means.
    static PurchaseNote NoteOf(const HardCurrencyLot& lot);
    static PurchaseNote NoteOf(const ShopOffer& offer, const MetaContext& meta);

private:
    struct ChestKind;
    static const ChestKind Silver, Golden, Obsidian, Materials;

    ChestEntryState& EntryOf(const ChestKind& kind) const;
    template <class TDraw, class TGive>
    auto Open(const ChestKind& kind, ChestOpeningMode mode, TDraw draw, TGive give);
    Later<ItemPtr> OpenForItem(const ChestKind& kind, ChestOpeningMode mode);
    Result<> Pay(const ChestKind& kind, ChestOpeningMode mode, bool watched);
    std::shared_ptr<Item> DrawItem(const std::vector<float>& rarityWeight) const;
    std::vector<std::string> DroppableItems(configuration::ItemRarity rarity) const;
    const std::vector<float>& BuildProbabilities(configuration::Chest chest, int32_t tries) const;

    StorePurchases& _purchases;
};

}  // namespace game
