// Everything that is sold.
#include "meta/battlepass/BattlePassController.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/operations/Answers.h"
#include "meta/shop/DailyPacksController.h"
#include "meta/shop/LadderPacksController.h"
#include "meta/shop/MetaShopController.h"
#include "meta/shop/PromotionsController.h"
#include "meta/shop/WanderingVendorController.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chests/ChestsState.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/packs/LadderPacksState.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/shop/ShopState.h"
#include "profile/vendor/WanderingVendorStateNew.h"

namespace game::operations {
namespace {

using configuration::Chest;
using configuration::PromotionGroup;

// As the chest says it is paid now, unless the script says it.
Answer BuyChest(const IMetaContext& meta, const Words& words) {
    // The chest is parsed before the mode is looked at, so both forms of the command share this
    // step.
    const auto chest = Parse<Chest>(Word(words, 0));
    if (words.size() < 2) return Tell(meta.Shop().OpenChest(chest));
    // The size test above makes words[1] readable. "golden" alone leaves the mode to OpenChest,
    // while a second word is parsed and handed over.
    return Tell(meta.Shop().OpenChest(chest, Parse<ChestOpeningMode>(words[1])));
}

// Returns a reference to a pack that the state holds, for use at once: the packs are replaced when
// their rotation is renewed. As a reference can't be empty, an unknown name ends in an exception
// and not in a refusal.
auto& DailyPackNamed(const IMetaContext& meta, const std::string& name) {
    const auto& packs = meta.State().DailyPacks();
    // Daily packs are searched before weekly ones, so a name found in both means the daily pack.
    // DailyPacksController searches in the same order.
    for (const auto* rotation : {&packs.Daily(), &packs.Weekly()}) {
        for (const auto& pack : rotation->Current()) {
            if (pack->Configuration().Name == name) return *pack;
        }
    }
    throw engine::GameError("There is no pack \"" + name + "\" today");
}

Choices DailyPacks(const IMetaContext& meta) {
    const auto name = [](auto& pack) { return pack->Configuration().Name; };
    Choices names = NamesOf(meta.State().DailyPacks().Daily().Current(), name);
    // The weekly names are a temporary list that the loop keeps alive until it ends, so weekly may
    // refer into it.
    for (auto& weekly : NamesOf(meta.State().DailyPacks().Weekly().Current(), name)) names.push_back(weekly);
    return names;
}

Choices Promotions(const IMetaContext& meta) {
    Choices groups;
    // Walks the values the enum is registered with, so a new group shows up here without a change
    // to this function.
    for (const auto& group : engine::TypeOf<PromotionGroup>().As<engine::EnumInfo>().values) {
        // A group counts while its property holds an entry, so the list changes as promotions come
        // and go.
        if (meta.State().Promotions().Active(static_cast<PromotionGroup>(group.value)).Get())
            groups.emplace_back(group.name);
    }
    return groups;
}

Choices VendorSlots(const IMetaContext& meta) {
    Choices slots;
    for (const auto& rack : meta.State().WanderingVendorNew().Racks()) {
        // One choice holds both words: a rack with Index() 1 and two slots gives "1 0" and "1 1".
        // A rack without slots adds nothing.
        for (std::size_t i = 0; i < rack->Slots().size(); ++i)
            slots.push_back(std::to_string(rack->Index()) + " " + std::to_string(i));
    }
    return slots;
}

Answer BuyPass(const IMetaContext& meta, const Words& words) {
    auto& pass = meta.BattlePass();
    const std::string& what = Word(words, 0);
    if (what == "normal") return Tell(pass.BuyBattlePass());
    if (what == "advanced") return Tell(pass.BuyAdvancedBattlePass());
    if (what == "upgrade") return Tell(pass.UpgradeToAdvanced());
    if (what == "seasons") return Tell(pass.BuyNextSeasons());
    // A word outside the four is thrown as an error and not answered as a refusal, because no
    // controller was asked.
    throw engine::GameError("There is no such pass");
}

}  // namespace

// Rows are built as in PlayOperations. Now wraps a result that is already there, and Tell a
// purchase that may end later, for instance after the store or an ad has answered. Both give an
// Answer, so a function may return either.
std::vector<MetaOperation> ShopOperations() {
    return {
        {"buy-chest", "CHEST [MODE]",
         [](auto&) {
             // The optional mode isn't among the choices; BuyChest reads it when a second word is
             // given.
             return Choices{"silver", "golden", "obsidian", "materials", "obsidianpack"};
         },
         BuyChest},
        {"buy-offer", "OFFER",
         [](auto& meta) {
             // The name shown here is the one the purchase below searches by, so the two functions
             // have to read the same field.
             return NamesOf(meta.State().Shop().Offers(),
                            [](auto& offer) { return offer->Configuration().Name; });
         },
         [](auto& meta, auto& words) {
             return Tell(meta.Shop().PurchaseOfferPack(
                 *Find(meta.State().Shop().Offers(), Word(words, 0),
                       [](auto& offer) { return offer->Configuration().Name; })));
         }},
        {"buy-gems", "LOT",
         [](auto& meta) { return NumbersBelow(meta.State().Shop().HardCurrencyLots().size()); },
         [](auto& meta, auto& words) {
             return Tell(meta.Shop().PurchaseHardCurrency(
                 *Pick(meta.State().Shop().HardCurrencyLots(), Word(words, 0))));
         }},
        {"buy-coins", "LOT",
         [](auto& meta) { return NumbersBelow(meta.State().Shop().SoftCurrencyLots().size()); },
         [](auto& meta, auto& words) {
             // The lot is passed on as the list holds it, while PurchaseHardCurrency above takes
             // what its lot points to.
             return Now(meta.Shop().PurchaseSoftCurrency(
                 Pick(meta.State().Shop().SoftCurrencyLots(), Word(words, 0))));
         }},
        {"coins-for-ad", "", Once, [](auto& meta, auto&) { return Tell(meta.Core().GetSoftForAds()); }},
        {"convert", "COINS",
         [](auto&) {
             // The choices are samples and not limits: "250" would be parsed and passed on as 250
             // too.
             return Choices{"100", "5000"};
         },
         [](auto& meta, auto& words) {
             // A word that isn't a number becomes 0 and still reaches ConvertHardToSoft, whose
             // result is the answer.
             return Now(
                 meta.Shop().ConvertHardToSoft(engine::ParseNumber<int32_t>(Word(words, 0)).value_or(0)));
         }},
        {"buy-potion", "LOT",
         [](auto& meta) {
             Choices lots;
             for (std::size_t i = 0; i < meta.State().Shop().Potions().size(); ++i) {
                 // Places without a potion are left out, but the others keep their number. With
                 // places 0 and 2 filled the choices are "0" and "2", which is what the purchase
                 // below needs to pick the same place.
                 if (meta.State().Shop().Potions()[i].Get()) lots.push_back(std::to_string(i));
             }
             return lots;
         },
         [](auto& meta, auto& words) {
             return Tell(
                 meta.Shop().PurchasePotion(*Pick(meta.State().Shop().Potions(), Word(words, 0)).Get()));
         }},
        {"buy-tokens", "", Once, [](auto& meta, auto&) { return Now(meta.Shop().PurchaseTokenPack()); }},
        {"buy-daily-pack", "PACK", DailyPacks,
         [](auto& meta, auto& words) {
             // The pack is looked up by name in the moment of the purchase, so a list of choices
             // made before the rotation changed can't bring back an old pack.
             return Tell(meta.DailyPacks().PurchasePack(DailyPackNamed(meta, Word(words, 0))));
         }},
        {"buy-ladder-pack", "PACK",
         [](auto& meta) {
             // Listing and finding read the same name here too, as with the offers.
             return NamesOf(meta.State().LadderPacks().Packs(),
                            [](auto& pack) { return pack->Configuration().Name; });
         },
         [](auto& meta, auto& words) {
             return Tell(meta.LadderPacks().PurchasePack(
                 *Find(meta.State().LadderPacks().Packs(), Word(words, 0),
                       [](auto& pack) { return pack->Configuration().Name; })));
         }},
        {"buy-promotion", "GROUP", Promotions,
         [](auto& meta, auto& words) {
             const auto entry = meta.State().Promotions().Active(Parse<PromotionGroup>(Word(words, 0))).Get();
             // The promotion may have ended since the choices were listed. PurchasePromotion takes
             // the entry itself, so an empty one has to be answered before it is dereferenced.
             if (!entry) return Now(Result<>(Refusal::Unavailable));
             return Tell(meta.Promotions().PurchasePromotion(*entry));
         }},
        {"buy-vendor-slot", "RACK SLOT", VendorSlots,
         [](auto& meta, auto& words) {
             // The choice "1 0" is read as two words: the first picks the rack, and the second is
             // counted within that rack alone.
             const auto& rack = Pick(meta.State().WanderingVendorNew().Racks(), Word(words, 0));
             return Tell(meta.WanderingVendor().PurchaseSlot(*Pick(rack->Slots(), Word(words, 1))));
         }},
        {"buy-vendor-rack", "RACK",
         [](auto& meta) { return NumbersBelow(meta.State().WanderingVendorNew().Racks().Count()); },
         [](auto& meta, auto& words) {
             return Tell(meta.WanderingVendor().PurchaseRack(
                 *Pick(meta.State().WanderingVendorNew().Racks(), Word(words, 0))));
         }},
        {"buy-pass", "normal|advanced|upgrade|seasons",
         [](auto&) {
             // BuyPass compares against these words, so a new way to pay needs a line in both
             // places.
             return Choices{"normal", "advanced", "upgrade", "seasons"};
         },
         BuyPass},
        {"buy-pass-level", "", Once,
         [](auto& meta, auto&) { return Now(meta.BattlePass().BuyCurrentStep()); }},
    };
}

}  // namespace game::operations
