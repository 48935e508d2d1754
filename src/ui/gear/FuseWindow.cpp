/*
 * Lets the player fuse three like items into one of higher rarity or take a single item apart, on
 * two tabs that share one list. Taps on the list or on a slot change the choice, and Refresh then
 * redraws the list, the slots and the preview from it. The choice is the only state the two tabs
 * have in common, and since it means something else on each, turning a tab empties it. Fusing or
 * forging goes through the equipment controller, after which the list is read from the profile
 * again and the awards are shown.
 */
#include "engine/tween/SceneTweens.h"
#include "engine/ui/Toggle.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/scene/TweenExtensions.h"
#include "meta/ReactiveTransforms.h"
#include "meta/items/MetaEquipmentController.h"
#include "profile/currency/ExperienceState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "services/AudioSystem.h"
#include "ui/gear/ItemCell.h"
#include "ui/parts/LongList.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using ItemPtr = std::shared_ptr<IItemState>;

constexpr std::int32_t ForgeLevel = 3;  // of the player, from which on there is the forge

struct FuseView final : View {
    Handle<engine::Toggle> TabForge, TabFuse;
    Widget Unavailable;  // the forge, still
    Handle<LongListView> Collection;
    Widget Empty;
    Handle<ItemFlights> Flights;

    // Turn shows either this block or the one for the forge, not both.
    Widget Fuse, Description;
    std::vector<Handle<ItemCell>> Slots;
    Handle<ItemCell> SlotResult;
    List Changes, Refund;
    Button ButtonFuse;
    Widget TutorialMarkButton;

    Widget Forge, DescriptionForge;
    Handle<ItemCell> ForgeSource;
    List ForgeTargets;
    Button ButtonForge;
};
COMPONENT(FuseView, TabForge, TabFuse, Unavailable, Collection, Empty, Flights, Fuse, Description, Slots,
          SlotResult, Changes, Refund, ButtonFuse, TutorialMarkButton, Forge, DescriptionForge, ForgeSource,
          ForgeTargets, ButtonForge)

// Makes one of three items that are alike, or takes one apart.
class FuseContext final : public MainWindow<FuseView> {
public:
    FuseContext(IMainScreenCtx& main, FuseTab tab) : MainWindow(main, "views/gear/fuse"), _tab(tab) {}

private:
    // The calls to the controller and the automatic choice name places 0, 1 and 2 outright, so
    // another number here needs changes there too.
    static constexpr std::size_t Needed = 3;

    struct Entry {
        ItemPtr item;
        bool canBeFused = false;  // there are two more of its kind

        // Compares the item alone. PlaceInList relies on this: it looks up an entry made of just
        // the item, whose canBeFused is false whatever the listed one says.
        bool operator==(const Entry& other) const { return item == other.item; }
    };

    void OnOpen(Handle<FuseView> view, Scope& scope) override {
        _view = view;
        _shown = Make<framework::CompositeDisposable>();
        scope.AddDisposable(_shown);
        _entries = framework::DisposeWith(
            Make<LongList<Entry, ItemCell>>(
                view->Collection, [this](const Entry& entry, ItemCell& cell) { ShowEntry(entry, cell); },
                [this](const Entry& entry) { Pick(entry); }),
            scope);
        for (std::size_t i = 0; i < Needed; ++i)
            Subscribe(view->Slots.at(i)->Button->Clicked, scope, [this, i] { TakeOut(i); });
        Subscribe(view->ForgeSource->Button->Clicked, scope, [this] { TakeOut(0); });
        Subscribe(view->ButtonFuse->Clicked, scope, [this] { Fuse(); });
        Subscribe(view->ButtonForge->Clicked, scope, [this] { Forge(); });

        view->Unavailable->SetActive(!IsForgeOpen());
        // A window asked to open at the forge falls back to fusing while the player's level is too
        // low. The toggle is set before its changes are subscribed to, so the first Turn is the
        // one at the end of OnOpen.
        if (!IsForgeOpen()) _tab = FuseTab::Fuse;
        (_tab == FuseTab::Fuse ? view->TabFuse : view->TabForge)->SetIsOn(true);
        Subscribe(view->TabFuse->Changed, scope, [this](bool on) {
            if (on) Turn(FuseTab::Fuse);
        });
        Subscribe(view->TabForge->Changed, scope, [this](bool on) {
            if (!on) return;
            if (IsForgeOpen()) return Turn(FuseTab::Forge);
            // The tab is still Fuse at this point, as Turn has not been called. The player is told
            // the level needed and the toggle goes back to match.
            Main().Refuse("dialog-equip-tooltip-open-at", std::to_string(ForgeLevel));
            _view->TabFuse->SetIsOn(true);
        });
        Turn(_tab);
    }

    bool IsForgeOpen() const { return Profile().Experience().Level().Get() >= ForgeLevel; }

    void Turn(FuseTab tab) {
        _tab = tab;
        _view->Fuse->SetActive(IsFusing());
        _view->Forge->SetActive(!IsFusing());
        StartAnew();
    }
    bool IsFusing() const { return _tab == FuseTab::Fuse; }

    void StartAnew() {
        // The choice is emptied before the list is set, because ShowEntry draws marks and shades
        // from it. Refresh comes last and clears the slots and the preview.
        _chosen.clear();
        _entries->Set(IsFusing() ? SortedToFuse() : SortedToForge());
        _view->Empty->SetActive(_entries->Entries().empty());
        Refresh();
    }

    // ---- the list

    // Those that can be fused come first.
    std::vector<Entry> SortedToFuse() const {
        // Items of one row and rarity form a kind, whatever their levels. The bag is added before
        // what is worn, and since the sorts below are stable, of two equal items the one in the
        // bag stays ahead.
        struct Kind {
            ItemPtr first;
            std::vector<ItemPtr> items;
        };
        std::vector<Kind> kinds;
        const auto add = [&kinds](const ItemPtr& item) {
            // Mythic and above can't be raised by fusing and are left out of the list altogether.
            if (item->Rarity().Get() >= configuration::ItemRarity::Mythic) return;
            const auto found =
                std::ranges::find_if(kinds, [&](const Kind& kind) { return AreAlike(*kind.first, *item); });
            if (found == kinds.end()) {
                kinds.push_back({item, {item}});
            } else {
                found->items.push_back(item);
            }
        };
        std::ranges::for_each(Profile().Inventory().Items(), add);
        std::ranges::for_each(Profile().Equipment().Items(), add);
        // Complete kinds go first, then higher rarity, then more pieces, then the name backwards.
        // Three Rare ones thus come before two Epic ones, but two Epic ones before two Rare ones.
        std::ranges::stable_sort(kinds, [](const Kind& a, const Kind& b) {
            const bool first = a.items.size() >= Needed, second = b.items.size() >= Needed;
            if (first != second) return first;
            const auto one = a.first->Rarity().Get(), other = b.first->Rarity().Get();
            if (one != other) return one > other;
            if (a.items.size() != b.items.size()) return a.items.size() > b.items.size();
            return a.first->Configuration().Name > b.first->Configuration().Name;
        });
        std::vector<Entry> entries;
        for (Kind& kind : kinds) {
            // Highest level first within a kind; the automatic choice in Pick takes its first item
            // from this order.
            std::ranges::stable_sort(kind.items, std::greater(),
                                     [](auto& item) { return item->Level().Get(); });
            for (const ItemPtr& item : kind.items) entries.push_back({item, kind.items.size() >= Needed});
        }
        return entries;
    }

    // The plainest first, and nothing that is worn.
    std::vector<Entry> SortedToForge() const {
        std::vector<Entry> entries;
        for (const ItemPtr& item : Profile().Inventory().Items()) entries.push_back({item});
        std::ranges::stable_sort(entries, {}, [](const Entry& entry) {
            const auto& row = entry.item->Configuration();
            // The type is written out so that the name is compared through a view into the
            // configuration row and not copied for each comparison.
            return std::tuple<configuration::ItemRarity, configuration::ItemType, std::string_view>(
                entry.item->Rarity().Get(), row.Type, row.Name);
        });
        return entries;
    }

    // Alike means the very same configuration row, compared by address, and the same rarity.
    // Levels may differ.
    static bool AreAlike(IItemState& a, IItemState& b) {
        return &a.Configuration() == &b.Configuration() && a.Rarity().Get() == b.Rarity().Get();
    }
    bool IsChosen(const ItemPtr& item) const { return std::ranges::count(_chosen, item) > 0; }
    // Comparing with the first chosen item is enough, as each later one had to pass this same test
    // to get in.
    bool Suits(IItemState& item) const {
        return !IsFusing() || _chosen.empty() || AreAlike(*_chosen.front(), item);
    }

    void ShowEntry(const Entry& entry, ItemCell& cell) const {
        const bool isChosen = IsChosen(entry.item);
        cell.Show(*entry.item, Game());
        cell.Chosen->SetActive(isChosen);
        cell.Shade->SetActive(isChosen || !Suits(*entry.item));
        // The mark invites to start a fusion, so it goes as soon as something is chosen.
        cell.Mark->SetActive(entry.canBeFused && _chosen.empty());
        cell.TutorialMark->SetActive(IsFusing() && _chosen.empty() &&
                                     Meta().Transforms().TutorialFuseAvailable().Get() &&
                                     entry == _entries->Entries().front());
    }

    // ---- what is chosen

    void Pick(const Entry& entry) {
        // A second tap on a chosen item takes it out again, on both tabs.
        if (IsChosen(entry.item))
            return TakeOut(
                static_cast<std::size_t>(std::ranges::find(_chosen, entry.item) - _chosen.begin()));
        if (!IsFusing()) {
            // The forge holds one item, so another tap simply replaces it.
            _chosen = {entry.item};
            Put(0, 0);
        } else if (!Suits(*entry.item)) {
            return Main().Refuse("fuse-three-alike");
        } else if (_chosen.empty() && entry.canBeFused) {
            // The best one stays, the least ones go; of equal ones those in the bag, which come first.
            std::vector<ItemPtr> all;
            // The list is already sorted by falling level, so the first one found is the best.
            // With levels 9, 5, 5 and 2 the rest is turned into 2, 5, 5, and 9, 2 and 5 are
            // chosen. The item that was tapped need not be among them. That there are three at all
            // follows from canBeFused.
            for (const Entry& other : _entries->Entries()) {
                if (AreAlike(*other.item, *entry.item)) all.push_back(other.item);
            }
            std::ranges::stable_sort(all.begin() + 1, all.end(), {},
                                     [](auto& item) { return item->Level().Get(); });
            _chosen = {all[0], all[1], all[2]};
            // The three set off 0, 0.1 and 0.2 seconds after the tap.
            for (std::size_t i = 0; i < Needed; ++i) Put(i, static_cast<float>(i) * 0.1f);
        } else if (_chosen.size() < Needed) {
            // Reached when there are too few for a whole fusion, or to refill a place after one
            // was taken out. With three chosen already, a further like item changes nothing.
            _chosen.push_back(entry.item);
            Put(_chosen.size() - 1, 0);
        }
        Refresh();
    }

    // Without its first item nothing else may stay.
    void TakeOut(std::size_t place) {
        if (place >= _chosen.size()) return;
        // Place 0 sends all chosen items back, any other place just its own. This comes before the
        // choice is changed, as both the slot and the item are looked up by the old places.
        for (std::size_t i = place; i < (place == 0 ? _chosen.size() : place + 1); ++i) {
            const auto cell = SlotAt(i);
            _shown->AddDisposable(framework::AsDisposable(
                _view->Flights->Fly(*cell, {cell->Owner().Position(), PlaceInList(_chosen[i]), {1, 0.8f}})));
        }
        if (place == 0) {
            _chosen.clear();
        } else {
            // What lies behind moves up: taking B out of A, B, C leaves C in the second slot,
            // which Refresh then draws.
            _chosen.erase(_chosen.begin() + static_cast<std::ptrdiff_t>(place));
        }
        Refresh();
    }

    Handle<ItemCell> SlotAt(std::size_t place) const {
        return IsFusing() ? _view->Slots.at(place) : _view->ForgeSource;
    }
    glm::vec3 PlaceInList(const ItemPtr& item) const {
        return _view->Collection->PlaceOf(_entries->IndexOf({item}));
    }

    // The choice counts at once; its picture is on the way.
    void Put(std::size_t place, float delay) {
        const auto cell = SlotAt(place);
        // The cell is filled before the flight starts, because the flying picture copies its
        // sprites from it. It is hidden by scale and not by SetActive, since Refresh makes the
        // slot active right after this.
        cell->Show(*_chosen[place], Game());
        cell->Owner().SetLocalScale(glm::vec3(0));
        Game().Audio().PlaySound("item_received", delay);
        const auto landed = [cell] {
            cell->Owner().SetLocalScale(glm::vec3(1));
            engine::PunchScale(cell->Owner(), glm::vec3(0.2f), 0.3f, 0, 0).SetRealTime();
        };
        _shown->AddDisposable(framework::AsDisposable(_view->Flights->Fly(
            *cell, {PlaceInList(_chosen[place]), cell->Owner().Position(), {0.8f, 1}, delay}, landed)));
    }

    // ---- what comes of it

    void Refresh() {
        _entries->Refresh();
        // Rows and awards of the previous choice go before new ones are added, also when the new
        // choice is incomplete and shows none.
        _outcome->Dispose();
        IsFusing() ? ShowFusion() : ShowForging();
    }

    void ShowFusion() {
        for (std::size_t i = 0; i < Needed; ++i) {
            _view->Slots[i]->SetActive(i < _chosen.size());
            if (i < _chosen.size()) _view->Slots[i]->Show(*_chosen[i], Game());
        }
        const bool isComplete = _chosen.size() == Needed;
        _view->Description->SetActive(!isComplete);
        _view->SlotResult->SetActive(isComplete);
        _view->ButtonFuse->Owner().SetActive(isComplete);
        _view->TutorialMarkButton->SetActive(isComplete && Meta().Transforms().TutorialFuseAvailable().Get());
        if (!isComplete) return;
        IItemState& source = *_chosen[0];
        // The preview asks the controller with the same items in the same order as Fuse does. The
        // first is the one that stays: the result has its row and level, and the refund is
        // reckoned from the other two.
        const auto rarity = Meta().Equipment().CalculateFuseOutput(source, *_chosen[1], *_chosen[2]);
        _view->SlotResult->Show(source.Configuration(), rarity, source.Level().Get(), Game());
        Show::List<ValueChangeView>(
            *_outcome,
            Game()
                .ItemsComparerService()
                .Compare(source.Configuration(), source.Rarity().Get(), rarity, source.Level().Get())
                .Entries,
            _view->Changes, [this](const ItemComparison::Entry& change, auto row, auto&) {
                ShowChange(change, *row, Game());
            });
        Show::Awards(*_outcome, Game(),
                     Meta().Equipment().CalculateFuseRefund(*_chosen[1], *_chosen[2]).Awards(),
                     _view->Refund);
    }

    void ShowForging() {
        const bool isComplete = !_chosen.empty();
        _view->DescriptionForge->SetActive(!isComplete);
        _view->ForgeSource->SetActive(isComplete);
        _view->ButtonForge->Owner().SetActive(isComplete);
        if (!isComplete) return;
        _view->ForgeSource->Show(*_chosen[0], Game());
        Show::Awards(*_outcome, Game(), Meta().Equipment().CalculateDismantleOutput(*_chosen[0]).Awards(),
                     _view->ForgeTargets);
    }

    void Fuse() {
        if (_chosen.size() < Needed) return;
        // The item is held here because StartAnew empties the choice. Its rarity is read before
        // the fusion, which raises it on this same item; the result window needs both.
        const ItemPtr item = _chosen[0];
        const auto before = item->Rarity().Get();
        const auto fused = Meta().Equipment().Fuse(*item, *_chosen[1], *_chosen[2]);
        // Done on refusal too, so the player then starts with an empty choice and a list that
        // matches the profile.
        StartAnew();
        if (!fused) return Main().Explain(fused.Why());
        // The refund is copied into the callback and shown only after the result window is done.
        FuseResultWindow(Main(), item, before)->Open(*this).Then(*this, [this, refund = *fused](Unit) {
            Celebrate(refund.Awards());
        });
    }

    void Forge() {
        if (_chosen.empty()) return;
        const auto output = Meta().Equipment().ForgeItem(*_chosen[0]);
        StartAnew();
        if (!output) return Main().Explain(output.Why());
        Game().Audio().PlaySound("forge");
        Celebrate(output->Awards());
    }

    void Celebrate(Awards awards) {
        // Nothing opens when there is nothing to give.
        if (!awards.empty()) AwardsWindow(Main(), std::move(awards))->Open(Main());
    }

    FuseTab _tab;
    Handle<FuseView> _view;
    framework::Ref<LongList<Entry, ItemCell>> _entries;
    std::vector<ItemPtr> _chosen;  // what is to be fused, that which stays first; or what is to be forged
    std::shared_ptr<framework::CompositeDisposable> _shown;  // flights
    std::shared_ptr<framework::CompositeDisposable> _outcome = Make<framework::CompositeDisposable>();
};

}  // namespace

Window<> FuseWindow(IMainScreenCtx& main, FuseTab tab) { return Make<FuseContext>(main, tab); }

// Both names lead to the same window; the second starts at the forge if the player's level allows
// it, and otherwise at fusing.
const NamedWindow Fuse("fuse", [](auto& main) { return FuseWindow(main); });
const NamedWindow Forge("forge", [](auto& main) { return FuseWindow(main, FuseTab::Forge); });

}  // namespace game
