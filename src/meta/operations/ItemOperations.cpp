// Items and heroes.
#include "meta/heroes/MetaHeroesController.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/operations/Answers.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"

namespace game::operations {

// Shared through Answers.h: the expedition operations offer the same names.
Choices Heroes(const IMetaContext& meta) {
    return NamesOf(meta.State().Heroes().Heroes(), [](auto& hero) { return hero->Name(); });
}

IHeroState& FindHero(const IMetaContext& meta, const Words& words) {
    return *Find(meta.State().Heroes().Heroes(), Word(words, 0), [](auto& hero) { return hero->Name(); });
}

namespace {

// Takes either name of an item: the slot where it is worn, or its position in the bag. The
// operations on items go through here, so they all accept both forms, even where their choices
// list only one.
IItemState& FindItem(const IMetaContext& meta, const std::string& word) {
    // A word that starts with a digit is always a bag position, so "0" is the first item in the
    // bag even if the enum parser would accept a number as a slot.
    if (const auto slot = engine::ParseEnum<EquipmentSlot>(word); slot && !std::isdigit(word[0])) {
        const auto& worn = meta.State().Equipment().In(*slot).Get();
        if (!worn) throw engine::GameError("There is no item in " + word);
        return *worn;
    }
    // A word that is neither a slot nor a number ends up here as well, and Pick throws for it.
    return *Pick(meta.State().Inventory().Items(), word);
}

Choices InBag(const IMetaContext& meta) { return NumbersBelow(meta.State().Inventory().Items().Count()); }

Choices Worn(const IMetaContext& meta) {
    Choices slots;
    for (const EquipmentSlot slot : EquipmentSlots) {
        // Empty slots are left out, since FindItem would throw for them.
        if (meta.State().Equipment().In(slot).Get()) slots.push_back(engine::ToText(slot));
    }
    return slots;
}

Choices AnyItem(const IMetaContext& meta) {
    // Worn items come first, so in the groups of Fusable a worn item stands before those from the
    // bag.
    Choices all = Worn(meta);
    for (auto& item : InBag(meta)) all.push_back(std::move(item));
    return all;
}

// Three of a kind.
Choices Fusable(const IMetaContext& meta) {
    // Each item starts at most one group, made with the next two that match it. Four alike at 0 to
    // 3 give "0 1 2" and "1 2 3"; these share items, so the choices have to be read again after a
    // fusion.
    const Choices all = AnyItem(meta);
    Choices found;
    for (std::size_t i = 0; i < all.size(); ++i) {
        Words same{all[i]};
        for (std::size_t k = i + 1; k < all.size() && same.size() < 3; ++k) {
            const IItemState &first = FindItem(meta, all[i]), &other = FindItem(meta, all[k]);
            // Alike means the very same configuration object, compared by address, and the same
            // rarity.
            if (&first.Configuration() == &other.Configuration() &&
                first.Rarity().Get() == other.Rarity().Get())
                same.push_back(all[k]);
        }
        if (same.size() == 3) found.push_back(same[0] + " " + same[1] + " " + same[2]);
    }
    return found;
}

Choices HeroOffers(const IMetaContext& meta) {
    Choices names;
    for (const auto& hero : meta.State().Heroes().Heroes()) {
        // A price of zero or less means the hero has no such offer.
        if (hero->Configuration().CostSoftOffer > 0) names.push_back(hero->Name());
    }
    return names;
}

Answer Equip(const IMetaContext& meta, const Words& words) {
    // The item is needed before the slot, because without a second word the slot is chosen to suit
    // the item.
    IItemState& item = FindItem(meta, Word(words, 0));
    // The choices give only the item, so a caller that follows them always gets the slot picked
    // here. A second word that is no slot throws before anything is equipped.
    const EquipmentSlot slot = words.size() > 1 ? Parse<EquipmentSlot>(words[1])
                                                : meta.Equipment().PickFreeEquipmentSlotForItem(item);
    return Now(meta.Equipment().EquipItem(item, slot));
}

}  // namespace

// Most answers here are ready at once and go through Now. Buying a hero is the exception: its
// result comes later, so it goes through the Tell that waits for the promise.
std::vector<MetaOperation> ItemOperations() {
    return {
        {"equip", "ITEM [SLOT]", InBag, Equip},
        {"unequip", "SLOT", Worn,
         [](auto& meta, auto& words) {
             // Only the word is checked here; an empty slot is left to the controller, unlike in
             // FindItem.
             return Now(meta.Equipment().UnequipItem(Parse<EquipmentSlot>(Word(words, 0))));
         }},
        {"upgrade", "ITEM", AnyItem,
         [](auto& meta, auto& words) {
             // Worn items are among the choices too, so an item needn't be taken off to be
             // upgraded.
             return Now(meta.Equipment().UpgradeItem(FindItem(meta, Word(words, 0))));
         }},
        {"dismantle", "ITEM", InBag,
         [](auto& meta, auto& words) {
             return Now(meta.Equipment().DismantleItem(FindItem(meta, Word(words, 0))));
         }},
        {"forge", "ITEM", InBag,
         [](auto& meta, auto& words) {
             return Now(meta.Equipment().ForgeItem(FindItem(meta, Word(words, 0))));
         }},
        {"fuse", "ITEM ITEM ITEM", Fusable,
         [](auto& meta, auto& words) {
             // All three are looked up before Fuse is called, so a missing or wrong word throws
             // while nothing has changed yet.
             return Now(meta.Equipment().Fuse(FindItem(meta, Word(words, 0)), FindItem(meta, Word(words, 1)),
                                              FindItem(meta, Word(words, 2))));
         }},
        {"buy-hero", "HERO", Heroes,
         [](auto& meta, auto& words) { return Tell(meta.Heroes().PurchaseHero(FindHero(meta, words))); }},
        {"buy-hero-offer", "HERO", HeroOffers,
         [](auto& meta, auto& words) { return Now(meta.Heroes().PurchaseHeroOffer(FindHero(meta, words))); }},
        {"select-hero", "HERO", Heroes,
         [](auto& meta, auto& words) { return Now(meta.Heroes().SelectHero(FindHero(meta, words))); }},
        {"upgrade-hero", "HERO", Heroes,
         [](auto& meta, auto& words) { return Now(meta.Heroes().UpgradeHero(FindHero(meta, words))); }},
    };
}

}  // namespace game::operations
