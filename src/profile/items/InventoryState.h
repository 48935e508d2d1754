#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/items/IInventoryState.h"
#include "profile/snapshots/InventorySnapshot.h"

namespace game {

class InventoryState final : public framework::ADisposable,
                             public IInventoryState,
                             public IPersistentState<InventorySnapshot> {
public:
    InventoryState(const configuration::ItemsConfiguration& table,
                   const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded);

    const framework::ReadOnlyCollection<std::shared_ptr<IItemState>>& Items() const override {
        return _items;
    }
    const Pockets<MaterialPocket>& Materials() const override { return _materials; }
    const Pockets<HidePocket>& Hides() const override { return _hides; }
    const Pockets<PotionPocket>& Potions() const override { return _potions; }
    const framework::ReadOnlyProperty<int32_t>& Revives() const override { return _revives; }
    const framework::ReadOnlyProperty<int32_t>& Tablets() const override { return _tablets->Count(); }
    const framework::ReadOnlyProperty<int32_t>& Tickets() const override { return _tickets.Count(); }
    const framework::ReadOnlyProperty<int32_t>& Tokens() const override { return _tokens.Count(); }
    const MaterialPocket& TicketsEvent() const override { return _tickets; }
    const MaterialPocket& SkipJourneyTokens() const override { return _tokens; }

    void PlaceItem(std::shared_ptr<Item> item);
    // Null when this very item isn't here.
    std::shared_ptr<Item> TakeItem(IItemState& item);

    // Names that the rules don't have are ignored. Withdrawals take what there is.
    void AddMaterial(const std::string& material, int32_t count);
    void AddHide(const std::string& hide, int32_t count);
    void AddPotion(const std::string& potion, int32_t count);
    void WithdrawMaterial(const std::string& material, int32_t count);
    void WithdrawHide(const std::string& hide, int32_t count);
    void WithdrawPotions(const std::string& potion, int32_t count);

    void AddTablets(int32_t count) { _tablets->Add(count); }
    void RemoveTablets(int32_t count) { _tablets->Remove(count); }
    void AddTickets(int32_t count) { _tickets.Add(count); }
    void RemoveTickets(int32_t count) { _tickets.Remove(count); }
    void AddToken(int32_t count) { _tokens.Add(count); }
    void RemoveTokens(int32_t count) { _tokens.Remove(count); }

    void AddRevives(int32_t count);
    // Uses one; false when there is none.
    bool Revive();

    InventorySnapshot Store() const override;
    void Restore(const InventorySnapshot* snapshot) override;

private:
    template <class TPocket>
    static void Add(const Pockets<TPocket>& pockets, const std::string& name, int32_t count);
    template <class TPocket>
    static void Withdraw(const Pockets<TPocket>& pockets, const std::string& name, int32_t count);
    template <class TPocket>
    static void RestorePockets(const Pockets<TPocket>& pockets,
                               const std::optional<std::vector<PocketSnapshot>>& saved);
    void RestoreItems(const std::vector<ItemSnapshot>& saved);

    const configuration::ItemsConfiguration& _table;
    framework::ReadOnlyProperty<bool> _tutorialItemUpgraded;
    framework::ReactiveCollection<std::shared_ptr<IItemState>> _items;
    Pockets<MaterialPocket> _materials;
    Pockets<HidePocket> _hides;
    Pockets<PotionPocket> _potions;
    framework::ReactiveProperty<int32_t> _revives;
    std::shared_ptr<MaterialPocket> _tablets;  // one of the materials
    MaterialPocket _tickets;
    MaterialPocket _tokens;
};

}  // namespace game
