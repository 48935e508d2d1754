/*
 * Builds the chapters from the rules, decides which are open, takes in results of journeys and
 * saves and restores it all. Hard and Nightmare open by themselves through subscriptions to the
 * completion of other chapters, but Normal is worked out by a walk over the chapters that has to
 * be repeated after each change of progress. Restore does this walk even without a snapshot, so it
 * has to run before the first chapter can be played. Selection builds on the availability and
 * therefore comes last, after the batch of changes has ended.
 */
#include "profile/chapters/ChaptersProgressionState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "framework/reactive/Batch.h"

namespace game {

using namespace configuration;

// The two maxima are derived from the flags of the chapters, so the chapters have to be made
// before them.
ChaptersProgressionState::ChaptersProgressionState(const LogicalConfiguration& rules)
    : _rules(rules),
      _chapters(MakeChapters(rules)),
      _maximumCompleted(LastIndexWith(&ChapterState::Completed)),
      _maximumAvailable(LastIndexWith(&ChapterState::Available)) {
    for (const auto& [name, chapter] : _chapters) {
        const auto& raid = chapter->Configuration();
        // Conditions may name any chapter, also a later one, which works because the map is
        // already complete here.
        OpenWhen(raid.HardConditions, *chapter, GameDifficulty::Hard);
        OpenWhen(raid.NightmareConditions, *chapter, GameDifficulty::Nightmare);
        if (raid.Debug) continue;
        AddRewards(*chapter, GameDifficulty::Normal, raid.Archetype, raid.StagesNormal.size());
        AddRewards(*chapter, GameDifficulty::Hard, raid.ArchetypeHard, raid.StagesHard.size());
        AddRewards(*chapter, GameDifficulty::Nightmare, raid.ArchetypeNightmare, raid.StagesHard.size());
    }
}

// Rows with a negative index are left out. The order of insertion matters: the walks that open,
// select and skip chapters all take the map's order as the order of play.
ChaptersProgressionState::ChapterMap ChaptersProgressionState::MakeChapters(
    const LogicalConfiguration& rules) {
    std::vector<const RaidsConfiguration::Raid*> raids;
    for (const auto& raid : rules.Raids.Raids) {
        if (raid.Index >= 0) raids.push_back(&raid);
    }
    // Sorting pointers leaves the rules untouched, and a stable sort keeps rows with equal indices
    // in the order of the table.
    std::ranges::stable_sort(raids, {}, &RaidsConfiguration::Raid::Index);
    ChapterMap chapters;
    for (const auto* raid : raids) chapters.Add(RowKey(raid->Name), std::make_shared<ChapterState>(*raid));
    return chapters;
}

void ChaptersProgressionState::AddRewards(ChapterState& chapter, GameDifficulty difficulty,
                                          const std::string& archetype, std::size_t stages) {
    const auto* rewards = _rules.Raids.Rewards.Find(archetype);
    // An archetype without a row simply gives no rewards.
    if (!rewards) return;
    const bool skipped = chapter.Configuration().Index < _rules.Constants.ABWorkaroundSkipRaids;
    for (const auto& row : rewards->Rewards) {
        // Rewards that ask for more than the chapter has are dropped: with 5 stages a row for
        // stage 5 stays and one for stage 6 goes.
        if (row.Stage > static_cast<int32_t>(stages)) continue;
        auto reward = std::make_shared<StageRewardState>(chapter.Configuration(), row);
        // Normal rewards of a skipped chapter stay out of the common list, so they are neither
        // saved nor restored; the chapter itself still gets them. This has to come before the next
        // line, which moves the pointer away.
        if (difficulty != GameDifficulty::Normal || !skipped) _rewards[difficulty].push_back(reward);
        chapter.AddReward(difficulty, std::move(reward));
    }
}

// Without conditions a chapter has no such difficulty; with none to fulfil it is always open. One that was
// begun stays so, whatever newer rules ask for.
void ChaptersProgressionState::OpenWhen(const std::optional<Conditions>& conditions, ChapterState& chapter,
                                        GameDifficulty difficulty) {
    // Nothing is subscribed then, so the flag of this difficulty is never set.
    if (!conditions) return;
    std::vector<Flag> needed;
    for (const auto& condition : *conditions) {
        const ChapterState* other = Find(condition.Raid);
        // A chapter that isn't there is never won.
        needed.push_back(other ? other->Completed(condition.Mode)
                               : Flag(framework::ReactiveProperty<bool>()));
    }
    // For an empty list `all_of` is true, which is what opens a difficulty that has no conditions
    // to fulfil.
    const auto earned =
        DeriveFromAll([](auto& flags) { return std::ranges::all_of(flags, &Flag::Get); }, std::move(needed));
    // With 3 levels done on Hard the chapter stays open even if a condition now names a chapter
    // that isn't completed.
    Derive([](bool isEarned, int32_t levels) { return isEarned || levels > 0; }, earned,
           chapter.LevelsCompleted(difficulty))
        .Subscribe(*this, [&chapter, difficulty](bool open) { chapter._available[difficulty].Set(open); });
}

// Works for either flag through the pointer to member, and follows it on Normal only. The flags
// needn't be without gaps: the last one set decides.
framework::ReadOnlyProperty<int32_t> ChaptersProgressionState::LastIndexWith(
    const Flag& (ChapterState::*flag)(GameDifficulty) const) const {
    std::vector<Flag> flags;
    std::vector<int32_t> indices;
    for (const auto& [name, chapter] : _chapters) {
        flags.push_back((*chapter.*flag)(GameDifficulty::Normal));
        indices.push_back(chapter->Configuration().Index);
    }
    // The indices are copied into the function because it runs again long after this method has
    // returned.
    return DeriveFromAll(
        [indices](auto& flags) {
            // Testing before the decrement keeps the unsigned counter from passing below 0. With
            // indices 0, 1, 2 and only the first two flags set, it skips 2 and returns 1.
            for (std::size_t i = flags.size(); i-- > 0;) {
                if (flags[i].Get()) return indices[i];
            }
            return 0;
        },
        std::move(flags));
}

// The pointer doesn't own the chapter and is null for an unknown name. The name is brought into
// key form first, as the keys of the map were.
ChapterState* ChaptersProgressionState::Find(std::string_view name) const {
    const auto* chapter = _chapters.Find(RowKey(name));
    return chapter ? chapter->get() : nullptr;
}

bool ChaptersProgressionState::UpdateProgression(const std::string& name, int32_t levelsCompleted,
                                                 bool completed, GameDifficulty difficulty) {
    ChapterState* found = Find(name);
    if (!found) return false;
    ChapterState& chapter = *found;
    // Has to be taken before anything changes, since what is new is found by comparing with it.
    const auto openBefore = OpenModes();
    const bool wasCompleted = chapter.Completed(difficulty).Get();
    const int32_t before = chapter.LevelsCompleted(difficulty).Get();
    // A completed journey counts as all rooms, whatever number came with it; otherwise the number
    // is cut to the total, so 12 of 10 becomes 10.
    const int32_t now = completed ? chapter.LevelsTotal() : std::min(levelsCompleted, chapter.LevelsTotal());

    framework::Batch([&] {
        // A worse journey takes nothing away: after 7 levels a result of 4 leaves 7. The old
        // completion is passed on because the setter would otherwise work it out from the levels
        // alone.
        chapter.SetLevelsCompleted(difficulty, std::max(before, now), wasCompleted);
        UpdateAvailability();
    });

    auto unlocked = std::make_shared<UnlockedRaidsInfo>();
    // Read after the batch and not inside it, because Hard and Nightmare open through
    // subscriptions to the completions changed there.
    for (auto& mode : OpenModes()) {
        if (std::ranges::find(openBefore, mode) != openBefore.end()) continue;
        if (mode.Difficulty == GameDifficulty::Normal) {
            // There is room for one chapter only, so if several open on Normal at once the last in
            // order is kept.
            unlocked->Mainline = mode.Raid;
        } else {
            unlocked->Modes.push_back(std::move(mode));
        }
    }
    // Set after every known chapter's result, also when nothing opened; the info is then empty but
    // not null, and an older one is replaced.
    _unlockedRaids.Set(std::move(unlocked));

    // Playing a completed chapter again leaves the player's choice alone.
    if (completed && !wasCompleted) {
        const int32_t next = chapter.Configuration().Index + 1;
        const auto follows = std::ranges::find_if(
            _chapters, [next](const auto& entry) { return entry.second->Configuration().Index == next; });
        // The follower must have exactly the next index and be open on the same difficulty; then
        // only the chapter changes. At a gap, at the end or when it is closed, the road decides on
        // both chapter and difficulty.
        if (follows != _chapters.end() && follows->second->Available(difficulty).Get()) {
            SelectChapter(follows->first);
        } else {
            SelectNextOnRoad();
        }
    }
    return before < now;
}

// Goes through all chapters, since one that was begun can be open behind a closed one.
std::shared_ptr<ChapterState> ChaptersProgressionState::LastAvailable(GameDifficulty difficulty) const {
    std::shared_ptr<ChapterState> last;
    for (const auto& [name, chapter] : _chapters) {
        if (chapter->Available(difficulty).Get()) last = chapter;
    }
    return last;
}

UnlockedRaidsInfo::Entry ChaptersProgressionState::NextOnRoad() const {
    UnlockedRaidsInfo::Entry next{};
    for (const auto difficulty : {GameDifficulty::Normal, GameDifficulty::Hard}) {
        for (const auto& [name, chapter] : _chapters) {
            if (!chapter->Available(difficulty).Get()) continue;
            // Remembered even if completed, so that the last open chapter remains as the answer
            // when nothing is left to do. With two chapters finished on Normal and the first open
            // on Hard, this ends at the first on Hard. Nightmare is never proposed.
            next = {name, difficulty};
            if (!chapter->Completed(difficulty).Get()) return next;
        }
    }
    return next;
}

// Skipped and Debug chapters don't count. Whether a chapter is open isn't asked, only whether it
// is completed, and without chapters the answer is true.
bool ChaptersProgressionState::IsRoadLit(GameDifficulty difficulty, std::string_view with) const {
    return std::ranges::all_of(_chapters, [&](const auto& entry) {
        const auto& [name, chapter] = entry;
        const auto& raid = chapter->Configuration();
        return raid.Index < _rules.Constants.ABWorkaroundSkipRaids || raid.Debug || name == RowKey(with) ||
               chapter->Completed(difficulty).Get();
    });
}

void ChaptersProgressionState::SelectNextOnRoad() {
    const auto next = NextOnRoad();
    SelectChapter(next.Raid);
    SelectDifficulty(next.Difficulty);
}

std::vector<UnlockedRaidsInfo::Entry> ChaptersProgressionState::OpenModes() const {
    std::vector<UnlockedRaidsInfo::Entry> open;
    for (const auto& [name, chapter] : _chapters) {
        for (auto difficulty : Difficulties) {
            if (chapter->Available(difficulty).Get()) open.push_back({name, difficulty});
        }
    }
    return open;
}

// The first chapter is always open, and each completed one opens the next: with the first
// completed and the second not, the third stays closed unless it was begun. A Debug chapter is
// open itself, but the one after it still waits for its completion.
void ChaptersProgressionState::UpdateAvailability() {
    bool previousCompleted = true;
    for (const auto& [name, chapter] : _chapters) {
        chapter->_available[GameDifficulty::Normal].Set(previousCompleted || chapter->Configuration().Debug ||
                                                        chapter->LevelsCompleted().Get() > 0);
        previousCompleted = chapter->Completed().Get();
    }
}

void ChaptersProgressionState::SelectChapter(std::string_view name) {
    // The fallback below reads the first chapter, which an empty map doesn't have.
    if (_chapters.empty()) return;
    // A known name is taken without asking whether the chapter is open.
    const ChapterState* chosen = Find(name);
    for (const auto& [other, chapter] : _chapters) {
        if (chosen) break;
        if (chapter->Configuration().Index == _maximumAvailable.Get()) chosen = chapter.get();
    }
    // The maximum is also 0 when nothing is open, and there may be no chapter with index 0.
    if (!chosen) chosen = _chapters.begin()->second.get();
    // Goes forward from the first chapter to the first one past the skipped. With 2 skipped and
    // indices 0 to 3, a choice of 0 or 1 ends at 2; a choice of 3 stops the loop at once.
    for (const auto& [other, chapter] : _chapters) {  // those that are skipped can't be chosen
        if (chosen->Configuration().Index >= _rules.Constants.ABWorkaroundSkipRaids) break;
        chosen = chapter.get();
    }
    _selectedChapter.Set(RowKey(chosen->Configuration().Name));
}

void ChaptersProgressionState::AddKilledMobs(int32_t mobsKilled) {
    // The sum stops at the limit of the type rather than wrapping into negative numbers.
    _totalMobsKilled.Set(engine::AddSaturated(_totalMobsKilled.Get(), mobsKilled));
}

ChaptersProgressionSnapshot ChaptersProgressionState::Store() const {
    ChaptersProgressionSnapshot snapshot;
    // Created even if it stays empty, because RestoreProgress throws on a snapshot without it.
    auto& chapters = snapshot.Chapters.emplace();
    for (const auto& [name, chapter] : _chapters) {
        const ChapterSnapshot saved{name,
                                    chapter->LevelsCompleted().Get(),
                                    chapter->LevelsCompleted(GameDifficulty::Hard).Get(),
                                    chapter->LevelsCompleted(GameDifficulty::Nightmare).Get(),
                                    chapter->Completed().Get(),
                                    chapter->Completed(GameDifficulty::Hard).Get(),
                                    chapter->Completed(GameDifficulty::Nightmare).Get()};
        // Chapters without a single level are left out; RestoreProgress gives an absent chapter
        // default progress.
        if (saved.LevelsCompleted > 0 || saved.LevelsCompletedHardMode > 0 ||
            saved.LevelsCompletedNightMare > 0) {
            chapters.push_back(saved);
        }
    }
    // Saved entries whose chapter the rules no longer have are written back, so they aren't lost
    // by saving.
    _rowlessChapters.AddTo(chapters);
    const auto collected = [this](GameDifficulty difficulty) {
        std::vector<CollectedSetRewardSnapshot> saved;
        for (const auto& reward : _rewards[difficulty]) {
            if (reward->Collected().Get()) saved.push_back({reward->Chapter(), reward->Stage()});
        }
        _rowlessRewards[difficulty].AddTo(saved);
        return saved;
    };
    snapshot.CollectedSetRewards = collected(GameDifficulty::Normal);
    snapshot.CollectedHardSetRewards = collected(GameDifficulty::Hard);
    snapshot.CollectedNightmareSetRewards = collected(GameDifficulty::Nightmare);
    snapshot.TotalMobsKilled = _totalMobsKilled.Get();
    if (const auto& unlocked = _unlockedRaids.Get()) {
        auto& saved = snapshot.Unlocked.emplace();
        saved.Mainline = unlocked->Mainline;
        for (const auto& mode : unlocked->Modes) saved.Modes.push_back({mode.Raid, mode.Difficulty});
    }
    return snapshot;
}

void ChaptersProgressionState::Restore(const ChaptersProgressionSnapshot* snapshot) {
    // The order matters: the skipped chapters are completed on top of the saved progress, and the
    // availability reads the completions of both.
    framework::Batch([&] {
        if (snapshot) RestoreProgress(*snapshot);
        CompleteSkippedChapters();
        UpdateAvailability();
    });
    // The selection isn't part of the snapshot, so it is worked out anew each time.
    SelectNextOnRoad();
}

void ChaptersProgressionState::RestoreProgress(const ChaptersProgressionSnapshot& snapshot) {
    // Checked first, so that a snapshot without chapters changes nothing.
    if (!snapshot.Chapters) throw engine::GameError("Source is null");
    for (const auto& [name, chapter] : _chapters) {
        const auto saved = std::ranges::find(*snapshot.Chapters, name, &ChapterSnapshot::Name);
        const ChapterSnapshot progress = saved == snapshot.Chapters->end() ? ChapterSnapshot{} : *saved;
        // The saved flag keeps a chapter completed when it has gained rooms: 8 saved levels of
        // what are now 10 still count as completed.
        chapter->SetLevelsCompleted(GameDifficulty::Normal, progress.LevelsCompleted, progress.Completed);
        chapter->SetLevelsCompleted(GameDifficulty::Hard, progress.LevelsCompletedHardMode,
                                    progress.CompletedHardMode);
        chapter->SetLevelsCompleted(GameDifficulty::Nightmare, progress.LevelsCompletedNightMare,
                                    progress.CompletedNightMare);
    }
    _rowlessChapters.Restore(*snapshot.Chapters,
                             [this](auto& saved) { return _chapters.contains(saved.Name); });
    const auto collect = [this](GameDifficulty difficulty,
                                const std::vector<CollectedSetRewardSnapshot>& saved) {
        // The snapshot lists only collected rewards, so all marks are cleared before those listed
        // are set.
        for (const auto& reward : _rewards[difficulty]) reward->_collected.Set(false);
        // The function both marks the reward and reports whether it was found; an entry that
        // matches none is kept for the next save.
        _rowlessRewards[difficulty].Restore(saved, [&](const CollectedSetRewardSnapshot& entry) {
            const auto reward = std::ranges::find_if(_rewards[difficulty], [&](auto& known) {
                return entry.Stage == known->Stage() &&
                       engine::SameIgnoringCase(engine::Trim(entry.Chapter), known->Chapter());
            });
            if (reward == _rewards[difficulty].end()) return false;
            (*reward)->_collected.Set(true);
            return true;
        });
    };
    collect(GameDifficulty::Normal, snapshot.CollectedSetRewards);
    collect(GameDifficulty::Hard, snapshot.CollectedHardSetRewards);
    collect(GameDifficulty::Nightmare, snapshot.CollectedNightmareSetRewards);
    _totalMobsKilled.Set(snapshot.TotalMobsKilled);
    // Stays null without a saved value, which clears an announcement from before; a saved one
    // waits to be shown again.
    std::shared_ptr<UnlockedRaidsInfo> unlocked;
    if (snapshot.Unlocked) {
        unlocked = std::make_shared<UnlockedRaidsInfo>();
        unlocked->Mainline = snapshot.Unlocked->Mainline;
        for (const auto& mode : snapshot.Unlocked->Modes)
            unlocked->Modes.push_back({mode.Raid, mode.Difficulty});
    }
    _unlockedRaids.Set(std::move(unlocked));
}

// The first chapters can be made to count as completed, with everything that they give.
void ChaptersProgressionState::CompleteSkippedChapters() {
    int32_t left = _rules.Constants.ABWorkaroundSkipRaids;
    for (const auto& [name, chapter] : _chapters) {
        // Counts chapters by position, not by index: with 2 the first sees 2, the second 1, and
        // the third sees 0 and ends the loop. Zero or less skips none.
        if (left-- <= 0) break;
        const auto stages = static_cast<int32_t>(chapter->Configuration().StagesNormal.size());
        for (auto difficulty : Difficulties) {
            chapter->SetLevelsCompleted(difficulty, stages);
            // Goes through the chapter's own rewards, because on Normal the common list doesn't
            // hold those of skipped chapters.
            for (const auto& reward : chapter->StageRewards(difficulty)) reward->_collected.Set(true);
        }
    }
}

}  // namespace game
