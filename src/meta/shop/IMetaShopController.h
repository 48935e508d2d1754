#pragma once
#include "configuration/rules/Shop.h"
#include "meta/Result.h"
#include "profile/Enumerations.h"

namespace game {

class HardCurrencyLot;
class ShopOffer;
struct PotionLot;
struct SoftCurrencyLot;

struct RarityChance {
    configuration::ItemRarity Rarity;
    float Chance;  // 0 to 1

    bool operator==(const RarityChance&) const = default;
};

class IMetaShopController {
public:
    virtual ~IMetaShopController() = default;

    // The chest is paid as it asks now. The next one costs gems less until ResetChestsRepeatMode. Gives its
    // items or materials.
    virtual Later<Awards> OpenChest(configuration::Chest chest) = 0;
    // How rare the next item from it will be; possible ones only. Nothing for materials.
    virtual std::vector<RarityChance> GetChestOdds(configuration::Chest chest) const = 0;

    // Paid in a certain way.
    virtual Later<Awards> OpenSilverChest(ChestOpeningMode openingMode) = 0;
    virtual Later<Awards> OpenGoldenChest(ChestOpeningMode openingMode) = 0;
    virtual Later<Awards> OpenObsidianChest(ChestOpeningMode openingMode) = 0;
    virtual Later<Awards> OpenMaterialsChest(ChestOpeningMode openingMode) = 0;
    virtual Result<Awards> OpenObsidianChestsPack(bool free) = 0;
    virtual void ResetChestsRepeatMode() = 0;

    virtual Later<Awards> PurchaseOfferPack(ShopOffer& offer) = 0;
    virtual Awards GetRewards(const ShopOffer& offer) const = 0;
    virtual Later<Awards> PurchaseHardCurrency(HardCurrencyLot& lot) = 0;
    virtual Result<Awards> PurchaseSoftCurrency(const SoftCurrencyLot& lot) = 0;
    virtual Later<Awards> PurchasePotion(const PotionLot& lot) = 0;
    virtual Result<Awards> PurchaseTokenPack() = 0;
    virtual Awards GetTokenPack() const = 0;

    // Gems for so many coins; nothing when the shop sells no coins.
    virtual std::optional<int32_t> GetHardToSoftConversionCost(int32_t softCurrencyRequired) const = 0;
    virtual Result<> ConvertHardToSoft(int32_t softCurrencyRequired) = 0;

    // The player has seen that coins can be had for a film.
    virtual void CommitAdForSoftViewed() = 0;
};

}  // namespace game
