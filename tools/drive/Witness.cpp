/*
 * Keeps a tally of what a run yields by comparing snapshots. Look takes the run's reward bag and
 * the gems of the profile, writes what has changed since the last call into the diary, and calls
 * Enter for a new level to listen to its kills. The end of a run arrives through the log:
 * OnRunEnds then works out what is paid only at that point, from the rules and the profile.
 * OwnedBy turns a profile into the same kind of table from names to counts.
 */
#include "Witness.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "enemies/EnemyCtx.h"
#include "engine/core/Log.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/ChapterState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/InventoryState.h"
#include "run/level/ILevelCtx.h"

using configuration::RowKey;

namespace {

// The rarity is part of the key, so one item in two rarities is counted as two things.
std::string NameOf(const std::string& item, configuration::ItemRarity rarity) {
    return RowKey(item) + "-" + engine::ToText(rarity);
}

Counts FoundIn(const game::JourneyCompletionReward& bag) {
    Counts found{
        {"coins", bag.SoftCurrency}, {"gems", bag.Hard}, {"tablet", bag.Tablets}, {"tickets", bag.Tickets}};
    // Added up, not assigned: two entries of 2 and 3 of one material give 5.
    for (const auto& entry : bag.Materials) found[RowKey(entry.Material)] += entry.Count;
    for (const auto& entry : bag.Hides) found[RowKey(entry.Hide)] += entry.Count;
    for (const auto& entry : bag.Items) ++found[NameOf(entry.Item, entry.Rarity)];
    return found;
}

Counts Counted(const game::Awards& awards) {
    Counts counted;
    for (const auto& award : awards) {
        // Awards of other kinds are left out of the count.
        if (std::holds_alternative<game::SoftCurrencyAward>(award)) counted["coins"] += CountOf(award);
        if (std::holds_alternative<game::HardCurrencyAward>(award)) counted["gems"] += CountOf(award);
    }
    return counted;
}

}  // namespace

Counts OwnedBy(const game::IMetaState& profile) {
    Counts owned{{"kills", profile.ChaptersProgression().TotalMobsKilled().Get()},
                 {"experience", profile.Experience().Experience().Get()},
                 {"coins", profile.Currency().Soft().Get()},
                 {"gems", profile.Currency().Hard().Get()},
                 {"tickets", profile.Inventory().Tickets().Get()}};
    for (const auto& [name, pocket] : profile.Inventory().Materials()) owned[name] = pocket->Count().Get();
    for (const auto& [name, pocket] : profile.Inventory().Hides()) owned[name] = pocket->Count().Get();
    for (const auto& [name, pocket] : profile.Inventory().Potions()) owned[name] = pocket->Count().Get();
    // Worn items count like those in the bag, one for each piece.
    const auto count = [&](const auto& item) {
        ++owned[NameOf(item->Configuration().Name, item->Rarity().Get())];
    };
    for (const auto& item : profile.Inventory().Items()) count(item);
    for (const auto& item : profile.Equipment().Items()) count(item);
    return Difference(owned, {});
}

Witness::Witness(framework::Ref<game::GameCtx> game, Diary& diary) : _game(game), _diary(diary) {
    // The end is recognised by the exact text of the entry, so a change to either message would
    // leave it unnoticed here.
    _log = engine::Log::Captured().Connect([this](const engine::LogEntry& entry) {
        if (entry.text == "The run is won") OnRunEnds(true);
        if (entry.text == "The run is lost") OnRunEnds(false);
    });
}

void Witness::Look() {
    const auto run = _game ? _game->Journey() : nullptr;
    // Forgetting the run makes the next one count as new.
    if (!run) {
        _run = nullptr;
        return;
    }
    const int gems = _game->MetaContext().State().Currency().Hard().Get();
    const Counts bag = FoundIn(run->CompletionReward());
    // The exchange stores the run and yields the former one. The first look at a run thus only
    // takes a snapshot; later, a bag that went from 10 to 15 coins gives 5. Once _over is set, no
    // more differences are written.
    if (std::exchange(_run, run) == run && !_over) {
        _diary.Found(Difference(bag, _bag));
        _diary.Got(Difference({{"gems", gems}}, {{"gems", _gems}}));
    }
    _bag = bag;
    _gems = gems;
    const auto level = run->Level();
    // While there is no level the last one stays in _level, so Enter isn't called again if the
    // same one comes back.
    if (level && !(std::exchange(_level, level) == level)) Enter();
}

void Witness::Enter() {
    _kills = _level->EnemyKilled.Subscribe([this](game::IAbilityTarget& enemy) {
        // Those who are called by others don't count.
        if (dynamic_cast<game::EnemyCtx&>(enemy).GetSettings().CountLoot) _diary.Found({{"kills", 1}});
        const auto last = static_cast<std::int32_t>(_run->Stages().size()) - 1;
        // Worked out anew at each kill, so it turns false again when one dies and others are left.
        // Indices start at 0: of 10 stages the last is 9.
        _end = _level->LevelIdx() == last && _level->EnemiesCount() == 0;
    });
}

void Witness::OnRunEnds(bool won) {
    // Has to come before _over is set, or what was found since the last frame would be lost.
    Look();
    if (!won) _diary.Note(Diary::FightLost);
    const auto& raid = _game->Journey()->CurrentChapterConfig();
    const auto& profile = _game->MetaContext().State();
    const auto& rules = _game->GameConfig().Logic();
    Counts earned{{"experience", raid.Experience}};

    // The number of levels whose threshold is reached. With thresholds 0, 100 and 250, 120
    // experience gives 2; 150 more give 3, so the loop below visits index 2, the level just
    // reached. This needs ascending thresholds and a profile that doesn't hold the raid's
    // experience yet.
    const auto levelAt = [&](int experience) {
        return std::ranges::count_if(rules.Constants.PlayerLevels,
                                     [&](const auto& level) { return level.Experience <= experience; });
    };
    const int experience = profile.Experience().Experience().Get();
    for (auto level = levelAt(experience); level < levelAt(experience + raid.Experience); ++level) {
        const auto& rewards = rules.Constants.PlayerLevels[static_cast<std::size_t>(level)].Rewards;
        std::vector<std::string> texts;
        for (const auto& text : configuration::AllPieces(rewards, ',')) texts.emplace_back(text);
        AddTo(earned, Counted(_game->MetaContext().Common().GetAwards(texts)));
    }
    const auto* chapter = profile.ChaptersProgression().Chapters().Find(RowKey(raid.Name));
    const bool opensEvent = std::ranges::any_of(rules.EventsRework.EventsRework, [&](const auto& event) {
        return event.second.UnlockAfterRaidIndex == raid.Index;
    });
    // Tickets come only with the first win of a chapter that opens an event, so the profile must
    // not show it as completed yet.
    if (won && chapter && !(*chapter)->Completed().Get() && opensEvent) {
        earned["tickets"] += rules.Constants.FreeEventsAttempt;
    }
    _diary.Found(earned);
    _diary.Note(Diary::RunEnds);
    _end = _over = true;
}
