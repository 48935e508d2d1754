/*
 * Builds one hero for each row of the rules and keeps track of the selected one. The same objects
 * sit in two lists, changeable in _heroes and constant in _shown, so a change through Find is seen
 * by everybody who holds a hero. Saved entries are matched to heroes by name, and those without a
 * hero are left to _rowless.
 */
#include "profile/heroes/HeroesState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace game {

HeroesState::HeroesState(const configuration::LogicalConfiguration& rules) {
    for (const auto& [name, row] : rules.Heroes.Heroes) {
        _heroes.push_back(std::make_shared<HeroState>(rules, row));
    }
    _shown.assign(_heroes.begin(), _heroes.end());
    if (_heroes.empty()) engine::Log::Error("Hero configurations is null!!");
    // Without a snapshot this sets up the start of a new game: the first hero owned and selected,
    // all at level 1.
    Restore(nullptr);
}

// Compares addresses, not names: a hero that isn't one of this state's own objects changes
// nothing.
void HeroesState::SelectHero(IHeroState& hero) {
    const auto at = std::ranges::find(_shown, &hero, [](auto& known) { return known.get(); });
    if (at != _shown.end()) _selectedHero.Set(*at);
}

HeroState* HeroesState::Find(std::string_view name) const {
    const auto at = std::ranges::find_if(
        _heroes, [name](auto& hero) { return engine::SameIgnoringCase(hero->Name(), name); });
    return at == _heroes.end() ? nullptr : at->get();
}

void HeroesState::IncreaseHeroLevel(IHeroState& hero) {
    if (HeroState* known = Find(hero.Name())) known->SetLevel(engine::AddSaturated(known->Level().Get(), 1));
}

HeroesSnapshot HeroesState::Store() const {
    HeroesSnapshot snapshot;
    auto& entries = snapshot.Heroes.emplace();
    for (const auto& hero : _heroes) {
        // Heroes not owned aren't saved, so a level they may have is back at 1 after Restore.
        if (!hero->Owned().Get()) continue;
        entries.push_back({hero->Name(), hero->Level().Get(), true, hero == _selectedHero.Get()});
    }
    _rowless.AddTo(entries);
    return snapshot;
}

void HeroesState::Restore(const HeroesSnapshot* snapshot) {
    for (const auto& hero : _heroes) hero->Reset();
    auto saved = snapshot && snapshot->Heroes ? *snapshot->Heroes : std::vector<HeroesSnapshot::Entry>();
    // Works on a copy of the snapshot. The mark is cleared before _rowless gets the entries, so
    // that one without a hero can't claim the selection.
    for (auto& entry : saved) entry.IsSelected &= Find(entry.Name) != nullptr;
    _rowless.Restore(saved, [this](auto& entry) { return Find(entry.Name) != nullptr; });
    if (_heroes.empty()) return;

    IHeroState* selected = _heroes.front().get();
    for (const auto& hero : _heroes) {
        // The first entry with the name wins over later duplicates.
        const auto entry = std::ranges::find_if(
            saved, [&](auto& entry) { return engine::SameIgnoringCase(entry.Name, hero->Name()); });
        if (entry == saved.end()) continue;
        hero->SetOwned(entry->Owned);
        hero->SetLevel(entry->Level);
        if (entry->IsSelected) selected = hero.get();
    }
    // Comes after the loop, so that no saved entry can take the first hero away from the player.
    _heroes.front()->SetOwned(true);
    SelectHero(*selected);
}

}  // namespace game
