#pragma once
#include "meta/Result.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"

namespace game {

class HardCurrencyLot;
class ShopOffer;
struct PotionLot;
struct SoftCurrencyLot;

class IMetaShopController {
public:
    using ItemPtr = std::shared_ptr<IItemState>;

    virtual ~IMetaShopController() = default;

    // As the chest's OpeningMode says it is paid. The next one costs gems less until ResetChestsRepeatMode.
    virtual Later<ItemPtr> OpenSilverChest(ChestOpeningMode openingMode) = 0;
    virtual Later<ItemPtr> OpenGoldenChest(ChestOpeningMode openingMode) = 0;
    virtual Later<ItemPtr> OpenObsidianChest(ChestOpeningMode openingMode) = 0;
    virtual Later<Awards> OpenMaterialsChest(ChestOpeningMode openingMode) = 0;
    virtual Result<std::vector<ItemPtr>> OpenObsidianChestsPack(bool free) = 0;
    virtual void ResetChestsRepeatMode() = 0;

    virtual Later<Awards> PurchaseOfferPack(ShopOffer& offer) = 0;
    virtual Later<Awards> PurchaseHardCurrency(HardCurrencyLot& lot) = 0;
    virtual Result<Awards> PurchaseSoftCurrency(const SoftCurrencyLot& lot) = 0;
    virtual Later<Awards> PurchasePotion(const PotionLot& lot) = 0;
    virtual Result<Awards> PurchaseTokenPack() = 0;

    // Gems for so many coins; nothing when the shop sells no coins.
    virtual std::optional<int32_t> GetHardToSoftConversionCost(int32_t softCurrencyRequired) const = 0;
    virtual Result<> ConvertHardToSoft(int32_t softCurrencyRequired) = 0;

    // The player has seen that coins can be had for a film.
    virtual void CommitAdForSoftViewed() = 0;
};

}  // namespace game
