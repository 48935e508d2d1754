/*
 * Sends heroes on expeditions, works out what they bring back, and fills a common pot that earns
 * by the hour. Both run on start timestamps that are compared with the present time on each
 * update. A hero goes from ready to in progress to finished; the awards are then worked out, and
 * finishing makes the hero ready again. The pot keeps a banked amount plus what the current
 * duration is worth at the chapter's hourly rate.
 */
#include "profile/expeditions/ExpeditionsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/LastReached.h"
#include "profile/ProfileServices.h"
#include "profile/heroes/HeroesState.h"

namespace game {

ExpeditionsState::ExpeditionsState(const ProfileServices& services, const HeroesState& heroes,
                                   const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _raid(maximumAvailableRaidIndex),
      _commonStart(services.Now()),
      _commonUnlocked(Derive([needed = services.Rules.Constants.CommonExpeditionStartDeelaySec](
                                 int64_t duration, int32_t total) { return duration >= needed && total > 0; },
                             _commonDuration, _commonTotal)) {
    for (const auto& hero : heroes.Heroes()) {
        _heroes.push_back(std::make_shared<HeroExpeditionState>(hero, LowestLevel(*hero)));
    }
    _raid.Subscribe(*this, [this](int32_t) { BankCommon(); });
    // When the clock is moved, the starts move with it and the elapsed time stays the same. A
    // start at 1000 seen at 1600, moved by 300, becomes 1300 seen at 1900: still 600 seconds.
    services.Clock.Moved.Subscribe(*this, [this](int64_t seconds) {
        _commonStart += seconds;
        for (const auto& hero : _heroes) {
            if (hero->_progress) hero->_progress->StartTimestamp += seconds;
        }
    });
    services.Time.Subscribe(*this, [this](auto&) { Update(); });
}

HeroExpeditionState* ExpeditionsState::Find(IHeroState& hero) const {
    const auto at = std::ranges::find(_heroes, hero.Name(), [](auto& entry) { return entry->Hero().Name(); });
    return at == _heroes.end() ? nullptr : at->get();
}

void ExpeditionsState::Update() {
    const int64_t now = _services.Now();
    UpdateCommon(now);
    for (const auto& hero : _heroes) hero->Update(now);
}

// ---- heroes

int32_t ExpeditionsState::LowestLevel(IHeroState& hero) const {
    int32_t lowest = INT32_MAX;
    for (const Tier& row : _services.Rules.Heroes.Expeditions) {
        if (row.HeroName == hero.Name()) lowest = std::min(lowest, row.HeroLevel);
    }
    // INT32_MAX for a hero without any row.
    return lowest;
}

void ExpeditionsState::StartExpedition(IHeroState& hero) {
    auto* entry = Find(hero);
    if (!entry || entry->_status.Get() != ExpeditionStatus::Ready) return;
    entry->_progress = {_raid.Get(), hero.Level().Get(), 0, _services.Now()};
    entry->_currentDuration.Set(0);
    // The status comes last, so that whoever reacts to it finds the progress and the duration
    // already set.
    entry->_status.Set(ExpeditionStatus::InProgress);
}

// Gives no awards. CompleteExpedition has to be called before, since it returns nothing once the
// status is ready.
void ExpeditionsState::FinishExpedition(IHeroState& hero) {
    auto* entry = Find(hero);
    if (!entry) return;
    entry->_progress.reset();
    entry->_status.Set(ExpeditionStatus::Ready);
}

std::vector<const ExpeditionsState::Tier*> ExpeditionsState::TiersFor(IHeroState& hero) const {
    std::vector<const Tier*> tiers;
    for (const Tier& row : _services.Rules.Heroes.Expeditions) {
        if (row.HeroName == hero.Name() && row.RaidIndex == _raid.Get()) tiers.push_back(&row);
    }
    return tiers;
}

// By the hero's level and the player's progress of now, not of the start.
const ExpeditionsState::Tier* ExpeditionsState::TierNow(IHeroState& hero) const {
    const int32_t level = hero.Level().Get();
    const Tier* best = nullptr;
    for (const Tier* tier : TiersFor(hero)) {
        const bool isReached = tier->HeroLevel <= level;
        // The highest tier that is reached wins, or the lowest one if none is. With tiers at 5, 10
        // and 20, level 12 gets 10 and level 3 gets 5. Null only if the chapter has no rows for
        // this hero.
        if (!best || (isReached ? best->HeroLevel > level || tier->HeroLevel > best->HeroLevel
                                : tier->HeroLevel < best->HeroLevel))
            best = tier;
    }
    return best;
}

// Works out the awards without changing the expedition, so a second call before FinishExpedition
// draws a new set.
Awards ExpeditionsState::CompleteExpedition(IHeroState& hero) const {
    const auto* entry = Find(hero);
    const Tier* row = TierNow(hero);
    if (!entry || entry->_status.Get() != ExpeditionStatus::Finished || !row) return {};

    Awards awards;
    if (row->Soft > 0) awards.push_back(SoftCurrencyAward{row->Soft});
    engine::OrderedMap<std::string, int32_t> materials;
    // Draws are counted by material first, so that A, B, A becomes two awards: 2 of A and 1 of B.
    for (int32_t i = 0; i < row->Materials; ++i) ++materials[_services.GenerateMaterial()];
    for (const auto& [material, count] : materials) awards.push_back(MaterialAward{material, count});
    ItemGeneratorRequest request;
    request.Rarities.Add(row->Rarity, 1);
    for (int32_t i = 0; i < row->Items; ++i) {
        if (auto item = _services.GenerateItem(request)) awards.push_back(*std::move(item));
    }
    AddHides(awards, row->Hides);
    if (row->Tablets > 0) awards.push_back(TabletAward{row->Tablets});
    return awards;
}

void ExpeditionsState::AddHides(Awards& awards, int32_t draws) const {
    std::vector<const std::string*> known;
    for (const auto& row : _services.Rules.Enemies.HidesDrop) {
        // Raid counts from 1 and the index from 0: index 2 admits rows up to raid 3. The
        // probability only lets a row in or keeps it out; it isn't passed on to the draw.
        if (row.Probability > 0 && row.Raid - 1 <= _raid.Get()) known.push_back(&row.Hide);
    }
    if (known.empty()) return;
    engine::OrderedMap<std::string, int32_t> hides;
    for (int32_t i = 0; i < draws; ++i) ++hides[*_services.Random.Pick(known)];
    for (const auto& [hide, count] : hides) awards.push_back(HideAward{hide, count});
}

// ---- the pot

int32_t ExpeditionsState::CommonEarned(int32_t banked) const {
    const float hours = static_cast<float>(_commonDuration.Get()) / 3600.0f;
    const int32_t earned = engine::Ceiling(hours * static_cast<float>(_commonHourReward.Get()));
    // 5400 seconds at 10 an hour earn 15; with 8 banked that is 23, or 20 if that is the maximum.
    // The inner maximum keeps the upper bound from falling below 0, which clamp doesn't allow.
    return std::clamp(engine::AddSaturated(earned, banked), 0, std::max(0, _commonMax.Get()));
}

void ExpeditionsState::UpdateCommon(int64_t now) {
    // Until the chapter is reached the start moves along with the time, so that the wait earns
    // nothing. A constant of 4 means index 3.
    if (_raid.Get() < _services.Rules.Constants.ExpeditionsUnlocksWithRaid - 1) {
        _commonDuration.Set(0);
        _commonStart = now;
        return;
    }
    // A start in the future would give a negative duration.
    _commonStart = std::min(_commonStart, now);
    if (now - _commonStart <= 1) return;
    // Must come before the total, because CommonEarned reads the duration.
    _commonDuration.Set(now - _commonStart);
    _commonTotal.Set(CommonEarned(_commonAward));
}

// What was earned so far counts by the rate of the new chapter. Rules without a row for it use that of the
// last chapter before.
void ExpeditionsState::BankCommon() {
    const auto* row = LastReached(_services.Rules.Heroes.CommonExpeditions, _raid.Get(),
                                  &configuration::HeroesTable::CommonExpedition::RaidIndex);
    _commonHourReward.Set(row ? row->HourReward : 0);
    _commonMax.Set(row ? row->MaxReward : 0);
    // The new rate has to be set by now. With 5 banked, two hours and a new rate of 15, the bank
    // becomes 35 if the maximum allows 30. The bank itself may exceed the maximum, as the limit
    // applies again when the total is made.
    _commonAward = engine::AddSaturated(_commonAward, CommonEarned(0));
    _commonDuration.Set(0);
    _commonStart = _services.Now();
}

// The total is made from the bank and the time since the start, so emptying the pot means clearing
// all of them. Otherwise the next update would bring the old amount back.
void ExpeditionsState::ResetCommon() {
    _commonDuration.Set(0);
    _commonAward = 0;
    _commonTotal.Set(0);
    _commonStart = _services.Now();
}

// ---- the file

ExpeditionSnapshot ExpeditionsState::Store() const {
    ExpeditionSnapshot snapshot{_commonDuration.Get(), _commonAward, _commonStart, {}};
    auto& heroes = snapshot.ExpeditionsProgress.emplace();
    for (const auto& hero : _heroes) {
        ExpeditionSnapshot::Entry entry{hero->_status.Get(), {}, hero->Hero().Name()};
        // The list holds one progress or none.
        if (hero->_progress) entry.Progess.push_back(*hero->_progress);
        heroes.push_back(std::move(entry));
    }
    _rowless.AddTo(heroes);
    return snapshot;
}

void ExpeditionsState::Restore(const ExpeditionSnapshot* snapshot) {
    const ExpeditionSnapshot saved = snapshot ? *snapshot : ExpeditionSnapshot{};
    // The total isn't in the snapshot; UpdateCommon makes it again from the other values.
    _commonTotal.Set(0);
    _commonDuration.Set(saved.CommonDuration);
    _commonAward = saved.CommonAward;
    _commonStart = saved.CommonStart;
    if (!snapshot) return;

    // Cleared first, so that a hero without a saved entry doesn't keep the progress from before.
    for (const auto& hero : _heroes) {
        hero->_progress.reset();
        hero->_currentDuration.Set(0);
        hero->_status.Set(ExpeditionStatus::NeedInit);
    }
    if (!saved.ExpeditionsProgress) return;
    _rowless.Restore(*saved.ExpeditionsProgress, [this](const ExpeditionSnapshot::Entry& entry) {
        for (const auto& hero : _heroes) {
            if (hero->Hero().Name() != entry.HeroName) continue;
            hero->Restore(entry);
            return true;
        }
        // An entry for an unknown hero counts as dealt with only if it has no progress that could
        // be lost.
        return entry.Progess.empty();
    });
}

}  // namespace game
