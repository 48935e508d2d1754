/*
 * Keeps four slots, for attack, health, movement speed and attack speed, and works out what the
 * potion in a slot would do to the hero's value. Changes of the summed potion count put a potion
 * into slots that are still empty. Taps in ShowGroup write a slot's Potion and Selected, and the
 * cells and the effect listen to the same two, so they stay in step without calling each other.
 * The bound views hold references to this object and its slots, so their scopes must end before it
 * does.
 */
#include "ui/parts/PotionSelection.h"

#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/items/InventoryState.h"
#include "run/stats/HealthComp.h"
#include "services/IGameCtx.h"
#include "ui/parts/Show.h"

namespace game {

using engine::Handle;

namespace {

// The modifiers' sum comes on top of 1: a sum of 0 gives 100 percent, 0.15 gives 115.
std::int32_t MovementSpeed(const IGameCtx& game, const PlayerAbilitiesComp& abilities) {
    const float faster =
        game.AbilitiesService().Sum(&IPlayerMovementSpeedModifier::PlayerMovementSpeedFactor, abilities);
    return engine::Round((faster + 1) * 100);
}

// As a run has it, where all that changes it counts together.
std::int32_t Health(const IGameCtx& game, const PlayerAbilitiesComp& abilities) {
    // A component made just for this call goes through Update, so no living hero is touched.
    HealthComp health;
    Update(health, abilities, game.AbilitiesService(), game.MetaContext().Player().HPBase());
    return health.MaxHp();
}

// The pockets are gathered once, when this is called; after that the sum follows their counts. It
// is added up with saturation, so that very large counts don't overflow.
framework::ReadOnlyProperty<std::int32_t> CountAll(const Pockets<PotionPocket>& potions) {
    std::vector<framework::ReadOnlyProperty<std::int32_t>> counts;
    for (const auto& [name, potion] : potions) counts.push_back(potion->Count());
    return framework::DeriveFromAll(
        [](const auto& all) {
            std::int32_t sum = 0;
            for (const auto& count : all) sum = engine::AddSaturated(sum, count.Get());
            return sum;
        },
        counts);
}

}  // namespace

// The Base of a slot is worked out once, here, and doesn't follow later changes of the abilities.
// Both arguments are kept by reference and must outlive this object, as ValueWith reads them
// again. Attack speed starts from a plain 100 percent.
PotionSelection::PotionSelection(const IGameCtx& game, const PlayerAbilitiesComp& abilities)
    : _game(game),
      _abilities(abilities),
      _count(CountAll(game.MetaContext().State().Inventory().Potions())),
      _slots{Slot(PotionGroup::Attack, game.MetaContext().Player().DamageEquipment().Get()),
             Slot(PotionGroup::HP, Health(game, abilities)),
             Slot(PotionGroup::MovementSpeed, MovementSpeed(game, abilities)),
             Slot(PotionGroup::AttackSpeed, 100)} {
    _count.Subscribe(*this, [this](std::int32_t) { FillEmptySlots(); });
}

std::vector<PotionSelection::PotionPtr> PotionSelection::PotionsOf(PotionGroup group) const {
    std::vector<PotionPtr> potions;
    for (const auto& [name, potion] : _game.MetaContext().State().Inventory().Potions()) {
        if (potion->Configuration().Group == group) potions.push_back(potion);
    }
    // Stable, so potions of the same rarity keep the order in which the inventory lists them.
    std::ranges::stable_sort(potions, std::greater<>(),
                             [](const PotionPtr& potion) { return potion->Configuration().Rarity; });
    return potions;
}

void PotionSelection::FillEmptySlots() {
    for (Slot& slot : _slots) {
        // A potion that already lies in the slot stays, even when a rarer one has come or its own
        // count has dropped to 0.
        if (slot.Potion.Get()) continue;
        const auto potions = PotionsOf(slot.Group);
        // The list is sorted by rarity, so the first one in stock is the rarest that the player
        // has. With none in stock the slot stays empty until a later change of the count. Selected
        // isn't touched: the potion is offered, not chosen.
        const auto best =
            std::ranges::find_if(potions, [](auto& potion) { return potion->Count().Get() > 0; });
        if (best != potions.end()) slot.Potion.Set(*best);
    }
}

std::vector<std::string> PotionSelection::Selected() const {
    std::vector<std::string> names;
    for (const Slot& slot : _slots) {
        // Both are needed: a potion that merely lies ready has no Selected and is left out.
        if (slot.Selected.Get() && slot.Potion.Get())
            names.push_back(configuration::RowKey(slot.Potion.Get()->Configuration().Name));
    }
    return names;
}

// The slot must hold a potion, as it is dereferenced at once; ShowEffect checks that before it
// calls. When the potion's ability isn't a known one, `potion` is null, the cast in `more` gives
// null too, and the result is the unchanged value.
std::int32_t PotionSelection::ValueWith(const Slot& slot) const {
    const auto ability =
        engine::ParseEnum<configuration::PlayerAbilityId>(slot.Potion.Get()->Configuration().Ability);
    const auto* potion = ability ? _game.AbilitiesService().GetParameters(*ability, 1) : nullptr;
    // What a potion that changes this value adds; any other adds nothing.
    const auto more = [potion]<class T, class TValue>(TValue T::*value, std::int32_t times) {
        const auto* own = dynamic_cast<const T*>(potion);
        return own ? engine::Round(static_cast<float>(own->*value) * static_cast<float>(times)) : 0;
    };
    constexpr std::int32_t Percent = 100;
    switch (slot.Group) {
        case PotionGroup::Attack:
            // Flat damage counts once, the boost as a share of Base: with Base 200, damage 10 and
            // a boost of 0.25 it is 200 + 10 + 50 = 260.
            return slot.Base + more(&ICoreDamageValueModifier::Damage, 1) +
                   more(&ICoreDamageBoostModifier::Damage, slot.Base);
        case PotionGroup::HP: {
            // Health comes out of all abilities together, so the potion's is added to a copy and
            // the whole is computed again. The hero's own abilities stay as they are.
            PlayerAbilitiesComp with(_abilities);
            if (ability) with.IncreaseAbility(*ability, 1);
            return Health(_game, with);
        }
        case PotionGroup::MovementSpeed:
            // The factor becomes percent points: Base 115 and a factor of 0.2 give 135.
            return slot.Base + more(&IPlayerMovementSpeedModifier::PlayerMovementSpeedFactor, Percent);
        case PotionGroup::AttackSpeed: return slot.Base + more(&IAttackSpeedModifier::AttackSpeed, Percent);
    }
    return slot.Base;
}

void PotionSelection::ShowEffect(const Slot& slot, framework::IDisposeProvider& scope,
                                 Handle<PotionEffectUIView> view) const {
    const bool isSpeed = slot.Group == PotionGroup::MovementSpeed || slot.Group == PotionGroup::AttackSpeed;
    const std::string unit = isSpeed ? "%" : "";
    view->Value->SetText(std::to_string(slot.Base) + unit);
    view->ChangedOrigin->SetText(std::to_string(slot.Base) + unit);
    // One lambda serves both properties, though their types differ: it ignores what it is handed
    // and reads the two afresh. The slot is held by reference.
    const auto show = [this, &slot, view, unit](auto&&) {
        const bool isTaken = slot.Potion.Get() && slot.Selected.Get();
        view->Value->Owner().SetActive(!isTaken);
        view->ValueChangedBlock->SetActive(isTaken);
        if (!isTaken) return;
        const std::int32_t now = ValueWith(slot);
        const auto& colours = _game.GameConfig().View().UI.Colors;
        view->ChangedTo->SetText(std::to_string(now) + unit);
        view->ChangedTo->SetTint(now > slot.Base ? colours.Positive : colours.Neutral);
    };
    slot.Potion.Subscribe(scope, show);
    slot.Selected.Subscribe(scope, show);
}

void PotionSelection::ShowPotion(const PotionPocket& potion, PotionEntryUIView& view) const {
    const auto& ui = _game.GameConfig().View().UI;
    view.Rarity->SetSprite(ui.RaritySprites.at(potion.Configuration().Rarity).Get());
    view.Icon->SetSprite(GetPotionSprite(ui, potion.Configuration().Sprite));
    view.Count->SetText("x" + std::to_string(potion.Count().Get()));
}

void PotionSelection::ShowGroup(Slot& slot, framework::IDisposeProvider& scope,
                                Handle<PotionCategoryUIView> view) const {
    const auto potions = PotionsOf(slot.Group);
    const auto bind = [this, &slot](const PotionPtr& potion, auto cell, auto& ofCell) {
        // Potions that have run out get a cell too, which is hidden, and comes back as soon as the
        // count rises.
        potion->Count().Subscribe(ofCell, [this, potion, cell](std::int32_t count) {
            ShowPotion(*potion, *cell);
            cell->SetActive(count > 0);
        });
        // Pockets are compared by pointer, so the mark lies on the very one in the slot, and not
        // while it is merely offered.
        const auto isTaken = framework::Derive(
            [potion](const PotionPtr& chosen, bool selected) { return selected && chosen == potion; },
            slot.Potion, slot.Selected);
        isTaken.Subscribe(ofCell, [cell](bool taken) { cell->Selection->SetActive(taken); });
        Subscribe(cell->Button->Clicked, ofCell, [&slot, potion, isTaken] {
            // Must be read before the slot is written. If another potion is selected, setting
            // Potion alone already makes this one taken; read after that, the tap would let go of
            // it instead of choosing it.
            const bool takes = !isTaken.Get();
            slot.Potion.Set(potion);
            slot.Selected.Set(takes);
        });
    };
    Show::List<PotionEntryUIView>(scope, potions, view->Collection, bind);
    ShowEffect(slot, scope, view->Effect);
    _count.Subscribe(scope, [view, potions](std::int32_t) {
        // Also true for a group without potions, as none_of holds for an empty list.
        view->Empty->SetActive(
            std::ranges::none_of(potions, [](auto& potion) { return potion->Count().Get() > 0; }));
    });
}

}  // namespace game
