/*
 * Runs the equipment page: the selected hero with his numbers and abilities, the worn items, the
 * bag and the pockets of counted things. OnOpen sets up the lasting subscriptions, which redraw
 * bag and slots from the profile, while OnSelect adds what belongs to a single visit. Tapping an
 * item opens its window, whose action leads to Equip or Unequip; the profile changes at once and a
 * flight then shows the move. Damage and health wait for _flying to reach zero before they count.
 * The Bind methods need _view and _items to be set first.
 */
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/tween/SceneTweens.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/scene/TweenExtensions.h"
#include "framework/services/ILocalizationService.h"
#include "framework/ui/LocalizedText.h"
#include "meta/IMetaContext.h"
#include "meta/ReactiveTransforms.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "services/AudioSystem.h"
#include "ui/gear/EquipView.h"
#include "ui/parts/AwardEntry.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/AwardLook.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/ObservableIntegerScroll.h"
#include "ui/parts/Show.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/HeroesWindows.h"
#include "ui/screen/Pages.h"
#include "ui/window/APage.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

using ItemPtr = std::shared_ptr<IItemState>;

constexpr float CountDuration = 0.6f;  // seconds that the hero's numbers count

// Position of the slot in EquipmentSlots, which the view's Slots must follow in the same order. A
// slot that isn't in the list gives the list's length, not an error.
std::size_t IndexOf(EquipmentSlot slot) {
    return static_cast<std::size_t>(std::ranges::find(EquipmentSlots, slot) - EquipmentSlots.begin());
}

// The hero as he'll set out, what he wears, and what is in his bag.
class EquipContext final : public APage<EquipView> {
public:
    explicit EquipContext(IMainScreenCtx& main) : APage(main, LayoutOf(MainScreenTab::Equip)) {}

private:
    void OnOpen(Handle<EquipView> view, Scope& scope) override {
        _view = view;
        // Must exist before BindBag, which fills it. The second callback is the tap: it opens the
        // item's window with Equip as its action.
        _items = Add(Make<LongList<ItemPtr, ItemCell>>(
            view->Inventory, [this](const ItemPtr& item, ItemCell& cell) { ShowInBag(*item, cell); },
            [this](const ItemPtr& item) { Open(item, [this, item] { Equip(item); }); }));
        BindBag(scope);
        BindSlots(scope);
        BindPockets(scope);
        BindHero(scope);
        BindButtons(scope);
    }

    void OnSelect(Handle<EquipView>) override {
        _view->Stage->TriggerGlory();
        // Also what was done in windows that others have opened over the page, such as a quest.
        Main().Windows().AreClosed().Subscribe(Visit(), [this](bool closed) {
            // While something is still flying, the last landing starts the count instead.
            if (closed && _flying == 0) CountNumbers();
        });
        // Each visit starts sorted by rarity, whatever was chosen last time.
        if (!_byRarity) SortBy(true);
        // Runs when the visit ends, so that neither a half-made slot choice nor a tooltip is still
        // open on return.
        Visit().AddDisposable(Make<framework::DeferredDisposable>([this] {
            CloseChoice();
            HideTooltip();
        }));
        // Takes the request and clears it in one step, so the hero window opens once and not again
        // on the next visit.
        if (std::exchange(Main().Requests().OpenHeroSelection, false)) OpenHeroes();
    }

    // ---- the bag

    void BindBag(Scope& scope) {
        Profile().Inventory().Items().Subscribe(scope, [this](auto&) { ShowBag(); });
        // Worn items affect the bag's cells as well: they decide which item is better and which
        // one has a place to go.
        for (const EquipmentSlot slot : EquipmentSlots)
            Profile().Equipment().In(slot).SubscribeChanges(scope, [this](auto&) { ShowBag(); });
        Meta().Transforms().TutorialItemToEquipAvailable().SubscribeChanges(scope,
                                                                            [this](bool) { ShowBag(); });
        SortBy(true);
    }

    void SortBy(bool rarity) {
        _byRarity = rarity;
        framework::Localize(*_view->SortingOrder,
                            rarity ? "inventory-sort-by-rarity" : "inventory-sort-by-name");
        ShowBag();
    }

    // Rebuilds the whole list from a copy of the profile's items, so sorting leaves the profile's
    // own order alone. It runs on changes to the bag, the slots, the tutorial hint and the
    // sorting.
    void ShowBag() {
        std::vector<ItemPtr> items = Profile().Inventory().Items().Items();
        std::ranges::stable_sort(items, [this](const ItemPtr& a, const ItemPtr& b) {
            const auto& first = a->Configuration();
            const auto& second = b->Configuration();
            // Operands are swapped to put higher rarity first: for a of 3 and b of 1, 1 <=> 3 is
            // less, and a comes before b.
            const auto rarity = b->Rarity().Get() <=> a->Rarity().Get();
            if (_byRarity) {
                if (rarity != 0) return rarity < 0;
                if (first.Type != second.Type) return first.Type < second.Type;
            }
            // Names are compared only between different configuration rows. Copies of the same
            // item fall through to rarity and then to level, the highest first.
            if (&first != &second) return first.Name < second.Name;
            if (rarity != 0) return rarity < 0;
            return a->Level().Get() > b->Level().Get();
        });
        // Has to be settled before the list is set, because ShowInBag compares each item with it.
        // The search runs after sorting, so the hint lands on the first suitable item as the
        // player sees it.
        _toTry = nullptr;
        if (Meta().Transforms().TutorialItemToEquipAvailable().Get()) {
            const auto found = std::ranges::find_if(items, [this](auto& item) { return HasPlaceFor(*item); });
            if (found != items.end()) _toTry = found->get();
        }
        _items->Set(std::move(items));
        ShowWhetherEmpty();
    }

    // The bag counts as empty when it has no items and each pocket is at zero. Both the item list
    // and every pocket count call this, as either can change the answer.
    void ShowWhetherEmpty() {
        const auto has = [](const auto& pocket) { return pocket->count.Get() > 0; };
        _view->Empty->SetActive(Profile().Inventory().Items().Count() == 0 &&
                                std::ranges::none_of(_pockets, has));
    }

    // The slot picked for an item may already be occupied, so being offered one isn't enough: it
    // must also hold nothing.
    bool HasPlaceFor(IItemState& item) const {
        const EquipmentSlot slot = Meta().Equipment().PickFreeEquipmentSlotForItem(item);
        return slot != EquipmentSlot::None && !Profile().Equipment().In(slot).Get();
    }

    // Draws a cell from the present state without subscribing to the item, which is why Open
    // refreshes the list afterwards.
    void ShowInBag(IItemState& item, ItemCell& cell) const {
        cell.Show(item, Game());
        cell.Mark->SetActive(Meta().Equipment().IsBetter(item));
        cell.TutorialMark->SetActive(&item == _toTry);
    }

    // ---- what else he has

    struct Counted {
        Award award;  // its number doesn't count
        // The live amount, which BindPocket follows; the award itself serves for its look and its
        // information.
        framework::ReadOnlyProperty<std::int32_t> count;
        framework::Callback<Window<>()> information;
    };

    void BindPockets(Scope& scope) {
        const InventoryState& bag = Profile().Inventory();
        std::vector<std::shared_ptr<const Counted>> all;
        const auto add = [&all](Award award, const auto& count, framework::Callback<Window<>()> information) {
            all.push_back(
                std::make_shared<Counted>(Counted{std::move(award), count, std::move(information)}));
        };
        // For awards whose information window shows an amount: the current count is written into
        // the lambda's own copy on each tap, which is why it is mutable.
        const auto addPlain = [&](auto award, const auto& count) {
            add(award, count, [this, award, count]() mutable {
                award.Count = count.Get();
                return InformationOn(award, Main());
            });
        };
        for (const auto& [name, pocket] : bag.Materials()) {
            // The pocket whose count equals the bag's Tablets gets the tablet look; the others are
            // shown as materials under their own names.
            pocket->Count() == bag.Tablets() ? addPlain(TabletAward{1}, pocket->Count())
                                             : addPlain(MaterialAward{name, 1}, pocket->Count());
        }
        std::vector<std::shared_ptr<PotionPocket>> potions;
        for (const auto& [name, pocket] : bag.Potions()) potions.push_back(pocket);
        // Rarest first. The sort is stable, so potions of equal rarity keep the order in which the
        // bag gave them.
        std::ranges::stable_sort(potions, std::greater(),
                                 [](auto& pocket) { return pocket->Configuration().Rarity; });
        for (const auto& pocket : potions)
            add(PotionAward{pocket->Configuration().Name, 1}, pocket->Count(),
                [this, pocket = pocket] { return PotionWindow(Main(), *pocket); });
        addPlain(TokenAward{1}, bag.Tokens());
        addPlain(TicketAward{1}, bag.Tickets());
        addPlain(ReviveAward{1}, bag.Revives());
        // Set before the list is built, because binding each pocket calls ShowWhetherEmpty, which
        // goes through _pockets.
        _pockets = all;
        Show::List<AwardEntryUIView>(
            scope, all, _view->Pockets,
            [this](const auto& entry, auto cell, auto& ofCell) { BindPocket(*entry, cell, ofCell); });
    }

    void BindPocket(const Counted& entry, Handle<AwardEntryUIView> cell, Scope& scope) {
        cell->ShowLook(LookOf(entry.award, Game().GameConfig()));
        entry.count.Subscribe(scope, [this, cell](std::int32_t now) {
            // A pocket that runs out is hidden, not removed, so its subscription can bring it back
            // when the count rises again.
            cell->SetActive(now > 0);
            cell->Count->SetText("x" + std::to_string(now));
            ShowWhetherEmpty();
        });
        // The entry gets a button added to its object, and its background must accept touches for
        // a tap to reach it.
        cell->Background->SetTouchTarget(true);
        Subscribe(cell->Owner().GetOrAddComponent<engine::Button>().Clicked, scope,
                  [this, open = entry.information] { open()->Open(Visit()); });
    }

    // ---- what he wears

    void BindSlots(Scope& scope) {
        for (const EquipmentSlot slot : EquipmentSlots) {
            const auto cell = SlotCell(slot);
            // Holds the subscriptions to the item now in this slot. The scope owns it, so the
            // callback below can do with a raw pointer.
            const auto ofItem = Make<framework::CompositeDisposable>();
            scope.AddDisposable(ofItem);
            Profile().Equipment().In(slot).Subscribe(
                scope, [this, cell, ofItem = ofItem.get()](const ItemPtr& item) {
                    // Lets go of the former item first; otherwise its level or rarity could still
                    // redraw a cell that now shows another one. The references to item captured
                    // below rely on this too.
                    ofItem->Dispose();
                    cell->SetActive(item != nullptr);
                    if (!item) return;
                    // This subscription also makes the first drawing of a newly worn item, so
                    // rarity below needs to report changes only.
                    item->Level().Subscribe(*ofItem,
                                            [this, cell, &item = *item](auto) { cell->Show(item, Game()); });
                    item->Rarity().SubscribeChanges(
                        *ofItem, [this, cell, &item = *item](auto) { cell->Show(item, Game()); });
                    Show::Visible(*ofItem, Meta().Transforms().ItemUpgradeable(item), cell->Mark);
                });
            Subscribe(cell->Button->Clicked, scope, [this, slot] {
                // Read at the time of the tap, since the slot may have changed since it was bound;
                // an empty one does nothing.
                const ItemPtr item = Profile().Equipment().In(slot).Get();
                if (item) Open(item, [this, slot] { Unequip(slot); });
            });
        }
    }

    Handle<ItemCell> SlotCell(EquipmentSlot slot) const { return _view->Slots.at(IndexOf(slot)); }

    void Open(const ItemPtr& item, framework::Action wear) {
        // The item may have been upgraded in its window, and a bag cell doesn't notice that by
        // itself, so the list is redrawn after closing.
        ItemWindow(Main(), item, std::move(wear))->Open(Visit()).Then(*this, [this](Unit) {
            _items->Refresh();
        });
    }

    // No slot means that both of a pair are taken, and the player chooses which to replace. Choose
    // knows only rings and pets, so other types must always be given a slot.
    void Equip(const ItemPtr& item) {
        const EquipmentSlot slot = Meta().Equipment().PickFreeEquipmentSlotForItem(*item);
        slot == EquipmentSlot::None ? Choose(item) : EquipIn(slot, item);
    }

    void EquipIn(EquipmentSlot slot, const ItemPtr& item) {
        // Taken before equipping: that removes the item from the bag, the list is rebuilt, and its
        // place could no longer be found.
        const glm::vec3 from = _view->Inventory->PlaceOf(_items->IndexOf(item));
        const auto before = Meta().Equipment().EquipItem(*item, slot);
        if (!before) return Main().Explain(before.Why());
        Game().Audio().PlaySound("equip");
        // A non-null value is the item that was replaced. Its flight must start first, because
        // FlyToBag draws the old item in the slot's cell, and the lines after it draw the new one
        // over that.
        if (*before) FlyToBag(slot, *before);
        const auto cell = SlotCell(slot);
        cell->Show(*item, Game());
        // Hidden until the flying copy arrives, so the item isn't seen in two places.
        cell->SetActive(false);
        Fly(*cell, {from, cell->Owner().Position()}, [this, cell, slot] {
            // Asks the slot again on landing, as the item may have been taken off during the
            // flight.
            cell->SetActive(Profile().Equipment().In(slot).Get() != nullptr);
            engine::PunchScale(cell->Owner(), glm::vec3(0.25f), 0.35f, 0, 0).SetRealTime();
        });
    }

    void Unequip(EquipmentSlot slot) {
        // Must be read before unequipping, which empties the slot; the flight still needs the
        // item.
        const ItemPtr item = Profile().Equipment().In(slot).Get();
        const auto done = Meta().Equipment().UnequipItem(slot);
        if (!done) return Main().Explain(done.Why());
        Game().Audio().PlaySound("unequip");
        FlyToBag(slot, item);
    }

    void FlyToBag(EquipmentSlot slot, const ItemPtr& item) {
        ItemCell& like = *SlotCell(slot);
        like.Show(*item, Game());  // another one may lie there by now
        // The item has to be back in the list by now for its place to be found, so this is called
        // after the profile has changed.
        Fly(like, {like.Owner().Position(), _view->Inventory->PlaceOf(_items->IndexOf(item)), {1, 0.4f}},
            nullptr);
    }

    // The hero's numbers wait until everything has landed.
    void Fly(const ItemCell& like, const ItemFlights::Way& way, framework::Action landed) {
        // Replacing an item starts two flights: the counter goes to 2, the first landing leaves 1,
        // and the second reaches 0 and starts the numbers.
        ++_flying;
        Visit().AddDisposable(
            framework::AsDisposable(_view->Flights->Fly(like, way, [this, landed = std::move(landed)] {
                // Runs before the counter drops, so the cell is back in place when the numbers
                // begin to move.
                if (landed) landed();
                if (--_flying == 0) CountNumbers();
            })));
    }

    // ---- two rings, two pets

    void Choose(const ItemPtr& item) {
        CloseChoice();
        const bool isRing = item->Configuration().Type == configuration::ItemType::Ring;
        // Anything that isn't a ring is treated as a pet here.
        const EquipmentSlot slots[] = {isRing ? EquipmentSlot::Ring1 : EquipmentSlot::Pet1,
                                       isRing ? EquipmentSlot::Ring2 : EquipmentSlot::Pet2};
        const auto choice = _view->SlotChoice;
        choice->Item->Show(*item, Game());
        _choice = Make<framework::CompositeDisposable>();
        for (std::size_t i = 0; i < std::size(slots); ++i) {
            const EquipmentSlot slot = slots[i];
            const auto cell = choice->Slots.at(i);
            // Dereferenced without a check: both slots must be occupied, which holds when no free
            // one was found.
            cell->Show(*Profile().Equipment().In(slot).Get(), Game());
            // Laid exactly over the real slot, so the choice seems to be made on the hero himself.
            cell->Owner().SetPosition(SlotCell(slot)->Owner().Position());
            Subscribe(cell->Button->Clicked, *_choice, [this, slot, item] {
                CloseChoice();
                EquipIn(slot, item);
            });
        }
        Subscribe(choice->ButtonCancel->Clicked, *_choice, [this] { CloseChoice(); });
        choice->SetActive(true);
    }

    // Can be called when nothing is open: the exchange leaves null behind, and a second call finds
    // nothing to dispose of.
    void CloseChoice() {
        if (const auto choice = std::exchange(_choice, nullptr)) choice->Dispose();
        if (_view) _view->SlotChoice->SetActive(false);
    }

    // ---- the hero

    void BindHero(Scope& scope) {
        _view->Stage->Initialize(Game());
        _view->Stage->ShowIn(_view->Hero);
        _view->Stage->FollowSelected(scope);
        Profile().Heroes().SelectedHero().Subscribe(scope, [this](const auto& hero) {
            if (hero) ShowHero(*hero);
        });
        Subscribe(_view->TooltipOverlay->Clicked, scope, [this] { HideTooltip(); });
        HideTooltip();

        // Makes a number that follows a value but moves on screen when CountNumbers applies it,
        // then reports the difference to ShowDelta.
        const auto count = [this](const auto& value, Handle<CharacteristicView> shown, const char* key) {
            return Add(Make<ObservableIntegerScroll>(
                value, shown->Value, CountDuration, false,
                [this, shown, key](std::int32_t change) { ShowDelta(*shown, key, change); }));
        };
        _damage = count(Meta().Player().DamageEquipment(), _view->Damage, "delta-attack");
        _hp = count(Meta().Player().HPTotal(), _view->HP, "delta-hp");
    }

    void ShowHero(IHeroState& hero) {
        framework::Localize(*_view->HeroName, hero.Configuration().NameKey);
        // Drops the former hero's ability subscriptions before the new list is made, and puts a
        // fresh holder in their place.
        if (const auto old = std::exchange(_abilities, Make<framework::CompositeDisposable>()))
            old->Dispose();
        std::vector<const HeroAbility*> shown;
        for (const HeroAbility& ability : hero.Abilities()) {
            // Keeps the first five in the hero's own order and ignores the rest.
            if (shown.size() < MostAbilities) shown.push_back(&ability);
        }
        Show::List<EquipAbilityView>(*_abilities, shown, _view->Abilities,
                                     [this](const HeroAbility* ability, auto cell, auto& ofCell) {
                                         BindAbility(*ability, *cell, ofCell);
                                     });
    }

    void BindAbility(const HeroAbility& ability, EquipAbilityView& cell, Scope& scope) {
        cell.Icon->SetSprite(GetAbilityIcon(Game().GameConfig(), ability.Ability));
        cell.SharedIcon->SetActive(ability.IsCommon);
        ability.Unlocked.Subscribe(scope, [lock = cell.LockIcon](bool open) { lock->SetActive(!open); });
        Subscribe(cell.TooltipButton->Clicked, scope, [this, &ability, cell = Handle(&cell)] {
            // One tooltip serves all abilities, so each tap has to set every part of it, including
            // the blocks that the last ability may have switched.
            EquipTooltipView& tooltip = *_view->Tooltip;
            tooltip.AbilityName->SetText(Game().AbilitiesService().GetAbilityLocalizedName(ability.Ability));
            tooltip.SharedAbilityBlock->SetActive(ability.IsCommon);
            tooltip.RaidLevelBlock->SetActive(!ability.Unlocked.Get());
            framework::Localize(*tooltip.OpenText, "dialog-equip-tooltip-open-at", ability.UnlocksAtLevel);
            glm::vec3 place = tooltip.Owner().Position();
            // Only the height follows the tapped ability; the tooltip keeps its own horizontal
            // place.
            place.y = cell->Owner().Position().y;
            tooltip.Owner().SetPosition(place);
            tooltip.SetActive(true);
            // Covers the page while the tooltip is open, so that a tap on it closes the tooltip.
            _view->TooltipOverlay->Owner().SetActive(true);
        });
    }

    void HideTooltip() {
        if (!_view) return;
        _view->Tooltip->SetActive(false);
        _view->TooltipOverlay->Owner().SetActive(false);
    }

    void CountNumbers() {
        _damage->Apply();
        _hp->Apply();
    }

    void ShowDelta(const CharacteristicView& shown, const char* key, std::int32_t change) const {
        if (change == 0) return;
        // A gain of 12 ends in +12. For a loss of 7, to_string brings its own minus, so only a
        // space is added.
        shown.Delta->SetText(Game().LocalizationService().Localize(key) + (change > 0 ? " +" : " ") +
                             std::to_string(change));
        const auto& colours = Game().GameConfig().View().UI.Colors;
        shown.Delta->SetTint(
            {glm::vec3(change > 0 ? colours.Positive : colours.Negative), 0});  // it fades in
        // Restarted and not just played, so a second change shortly after the first begins from
        // the start.
        for (const auto& movement : shown.Rising) movement->Restart();
    }

    void OpenHeroes() { HeroesWindow(Main(), nullptr)->Open(Visit()); }

    // ---- the rest

    void BindButtons(Scope& scope) {
        Subscribe(_view->ButtonChangeHero->Clicked, scope, [this] { OpenHeroes(); });
        Subscribe(_view->ButtonSortingOrder->Clicked, scope, [this] { SortBy(!_byRarity); });
        Subscribe(_view->ButtonFuse->Clicked, scope, [this] { FuseWindow(Main())->Open(Visit()); });
        const ReactiveTransforms& hints = Meta().Transforms();
        // One sign is enough: the hand or the badge.
        Show::News(scope,
                   Derive([](bool can, bool pointed) { return can && !pointed; },
                          Profile().Equipment().CanAnyItemBeFused(), hints.TutorialFuseAvailable()),
                   _view->FuseNotify);
        Show::News(scope, hints.HeroUpgradeAvailable(), _view->HeroUpgradeNotify);
        Show::Visible(scope, hints.TutorialFuseAvailable(), _view->TutorialFuse);
        // The upgrade hint is tied to the weapon's cell, whatever is worn elsewhere.
        Show::Visible(scope, hints.TutorialItemToUpgradeAvailable(),
                      SlotCell(EquipmentSlot::Weapon)->TutorialMark);
    }

    static constexpr std::size_t MostAbilities = 5;

    // Shared with the list's rows and kept for ShowWhetherEmpty.
    std::vector<std::shared_ptr<const Counted>> _pockets;
    // Null until OnOpen, which is why CloseChoice and HideTooltip check it.
    Handle<EquipView> _view;
    framework::Ref<LongList<ItemPtr, ItemCell>> _items;
    framework::Ref<ObservableIntegerScroll> _damage, _hp;
    bool _byRarity = true;
    // Doesn't own the item; ShowBag sets it anew each time and uses it for comparing addresses.
    IItemState* _toTry = nullptr;  // what the tutorial points at
    // Flights still under way; the numbers are held while it is above zero.
    int _flying = 0;
    std::shared_ptr<framework::CompositeDisposable> _choice;     // while the player chooses a slot
    std::shared_ptr<framework::CompositeDisposable> _abilities;  // of the hero who is shown
};

}  // namespace

std::shared_ptr<IPage> EquipPage(IMainScreenCtx& main) { return Make<EquipContext>(main); }

}  // namespace game
