/*
 * Runs one quest at a time in cycles of fixed length: counters finish steps, claimed steps give
 * scores, and scores open rewards. When all rewards are taken, the counters go back to 0 and the
 * bonus steps count. Once the profile is loaded, time changes run Update, which starts a new cycle
 * when _resetIn is reached and brings steps, rewards and flags up to date. Names move from
 * _stepsFinished to _completedSteps, and from _rewardsCanBeTaken to _rewardsTaken. The step and
 * reward pointers lead into the rules, which must outlive this object.
 */
#include "profile/quests/DailyQuestsState.h"

#include <algorithm>

#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "framework/reactive/Batch.h"
#include "profile/ProfileServices.h"

namespace game {
namespace {

struct Counter {
    DailyQuestsState::Parameter parameter;
    int32_t DailyQuestsSnapshot::*saved;
};

// Where the file keeps each.
using enum configuration::DQParameterAmount;
// Store and Restore both walk this table, so a counter is written and read through the same field.
// A parameter that isn't listed gets no counter, and GetParam throws for it.
constexpr Counter Counters[] = {
    {ENERGY, &DailyQuestsSnapshot::EnergySpend},
    {EVENTS_START, &DailyQuestsSnapshot::EventStartCount},
    {FUSE, &DailyQuestsSnapshot::FuseCount},
    {HARD_CURRRENCY, &DailyQuestsSnapshot::HardCurrencySpend},
    {HARD_MODE_START, &DailyQuestsSnapshot::HardModeStartCount},
    {HERO_UPGRADE, &DailyQuestsSnapshot::HeroUpgradeCount},
    {INNAPPS, &DailyQuestsSnapshot::InnAppsCount},
    {ITEM_UPGRADES, &DailyQuestsSnapshot::ItemUpgradeCount},
    {BOSS_KILLED, &DailyQuestsSnapshot::KilledBossesCount},
    {SILVER_CHESTS, &DailyQuestsSnapshot::OpenSilverChestCount},
    {GOLD_CHECTS, &DailyQuestsSnapshot::OpenGoldChestCount},
    {OBSIDIAN_CHESTS, &DailyQuestsSnapshot::OpenObsidianChestCount},
    {RAIDS_START, &DailyQuestsSnapshot::RaidStartCount},
    {TIMEREWARDS_TAKEN, &DailyQuestsSnapshot::TimeRewardTakenCount},
    {TALENT_UPGRADE, &DailyQuestsSnapshot::TalentUpgraded},
    {FORGE_ITEM, &DailyQuestsSnapshot::ItemsForged},
    {COMPLETE_LAST_AVAILABLE_RAID, &DailyQuestsSnapshot::LastRaidCompleted},
    {INNKEEPER_TASK_COMPLETE, &DailyQuestsSnapshot::InnkeeperTaskComplete},
    {CREATE_POTION, &DailyQuestsSnapshot::PotionCreated},
    {SOFT_BUY, &DailyQuestsSnapshot::SoftPurchased},
    {TRADER_BUY, &DailyQuestsSnapshot::TraderBuy},
    {USE_POTION, &DailyQuestsSnapshot::UsePotion},
};

void Clear(auto& list) {
    if (list.Count() > 0) list.Clear();
}

// A missing list counts as empty. Doubles are dropped, so that one Remove is enough to take a name
// out later.
void Replace(auto& list, const std::optional<std::vector<std::string>>& names) {
    Clear(list);
    if (!names) return;
    for (const auto& name : *names) {
        if (!list.Contains(name)) list.Add(name);
    }
}

}  // namespace

DailyQuestsState::DailyQuestsState(const ProfileServices& services,
                                   const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex,
                                   Unlocks unlocks)
    : _services(services), _raid(maximumAvailableRaidIndex), _unlocks(std::move(unlocks)) {
    // Naming the key creates its counter; the rest of the code looks counters up and expects them
    // to exist.
    for (const auto& counter : Counters) _counters[counter.parameter];
    if (services.Rules.DailyQuests.DailyQuests.empty()) return;
    // Below index 0, so that the first search for a next quest can find a quest with that index.
    _index.Set(-1);
    // Waits for the load, or Update could start a cycle before the saved one is restored.
    services.Loaded.Then(
        *this, [this](auto&) { _services.Time.SubscribeChanges(*this, [this](auto&) { Update(); }); });
}

// ---- counting

const framework::ReadOnlyProperty<int32_t>& DailyQuestsState::GetParam(Parameter parameter) const {
    const auto* counter = _counters.Find(parameter);
    if (!counter) throw engine::GameError("paramName");
    return *counter;
}

void DailyQuestsState::AddToParam(Parameter parameter, int32_t count) {
    // Asked before the check for open quests, so an unknown parameter throws even while they are
    // closed.
    const int32_t before = GetParam(parameter).Get();
    if (!_openByTime || !_openByRaid) return;
    // Stays between 0 and the largest int32_t: 3 with a count of -5 gives 0.
    _counters.at(parameter).Set(std::max(0, engine::AddSaturated(before, count)));
    if (count >= 0) return;
    // A lower counter can undo a step that is finished but not claimed: with a target of 5, going
    // from 5 to 4 withdraws it. Claimed steps stay. Growth finishes nothing here; that is left to
    // CheckForComplete.
    for (const Step* step : _questSteps) {
        if (step->TargetParam == parameter && !IsReached(*step)) _stepsFinished.Remove(step->Name);
    }
}

void DailyQuestsState::AddScores(int32_t scores) { _scores.Set(engine::AddSaturated(_scores.Get(), scores)); }

void DailyQuestsState::ResetParams() {
    for (auto& [parameter, counter] : _counters) counter.Set(0);
}

// ---- the cycle

void DailyQuestsState::Update() {
    const int64_t now = _services.Now();
    if (!IsOpen(now)) return;
    // Only the end of a cycle is kept, so its beginning is worked out from the duration. If the
    // clock had to mend it, the end is set anew from the present time.
    int64_t began = _resetIn.Get() - _services.Rules.Constants.DailyQuestDuration;
    if (_services.Clock.Mend(began)) _resetIn.Set(NextBoundary(now));
    // However many cycles were missed, one begins, because NextBoundary goes straight to the first
    // boundary after now. A _resetIn of 0 starts a cycle at once.
    if (now >= _resetIn.Get()) {
        StartCycle(NextBoundary(now));
        _services.Save();
    }
    // Steps come before rewards, and the flags last, since they look at both.
    for (const auto& counter : Counters) CheckForComplete(counter.parameter);
    OpenRewards();
    UpdateNotification();
}

bool DailyQuestsState::IsOpen(int64_t now) {
    const auto& constants = _services.Rules.Constants;
    _openByRaid = _raid.Get() >= constants.DailyQuestRaidIndex;
    // Once open by time, it stays so, while the raid is asked anew on every call. A duration of at
    // least 1 also keeps NextBoundary from dividing by 0.
    _openByTime = _openByTime || (now >= constants.DailyQuestStartDate && constants.DailyQuestDuration >= 1);
    return _openByRaid && _openByTime;
}

int64_t DailyQuestsState::NextBoundary(int64_t now) const {
    const auto& constants = _services.Rules.Constants;
    const int64_t start = constants.DailyQuestStartDate, duration = constants.DailyQuestDuration;
    // The result lies after now, even on a boundary: with start 100 and duration 50, 149 gives
    // 150, and 150 gives 200.
    return now < start ? start : start + ((now - start) / duration + 1) * duration;
}

void DailyQuestsState::StartCycle(int64_t nextResetIn) {
    // What the player left isn't lost, and is told at once.
    framework::Batch([&] {
        const auto& rewards = _services.Rules.DailyQuests.DailyQuestsReward;
        // A copy, so that the loop holds even if giving a reward changes the list.
        for (const auto& name : std::vector(_rewardsCanBeTaken.Items())) {
            if (const auto* reward = rewards.Find(name)) _services.TakeQuestReward(*reward);
        }
    });
    // Cleared after the old rewards are given and before ChooseQuest, which works out the flags
    // from these values.
    ResetParams();
    for (auto* list :
         {&_rewardsCanBeTaken, &_rewardsTaken, &_completedSteps, &_stepsFinished, &_bonusSteps}) {
        Clear(*list);
    }
    _scores.Set(0);
    _resetIn.Set(nextResetIn);
    // Without a next quest the present one stays and counts from 0 again.
    if (const auto* next = PeekNextDailyQuest()) {
        _index.Set(next->Index);
        ChooseQuest(next->Name);
    }
    // Raised last, when the quest, its steps and the reset time are in place. The copy lets a
    // listener change the list.
    for (const Step* step : std::vector(_currentSteps.Items())) StepStarted.Raise(*step);
}

// The last one of a chapter repeats.
const configuration::DailyQuestsTable::DailyQuest* DailyQuestsState::PeekNextDailyQuest() const {
    const configuration::DailyQuestsTable::DailyQuest* next = nullptr;
    const configuration::DailyQuestsTable::DailyQuest* same = nullptr;
    for (const auto& [name, quest] : _services.Rules.DailyQuests.DailyQuests) {
        if (!quest.Enabled || quest.RaidIndex != _raid.Get()) continue;
        if (quest.Index == _index.Get() && !same) same = &quest;
        // Looks for the lowest index above the present one, within the present raid: of 0, 1 and
        // 2, after 0 comes 1, and after 2 there is none, so 2 is returned again.
        if (quest.Index > _index.Get() && (!next || quest.Index < next->Index)) next = &quest;
    }
    return next ? next : same;
}

void DailyQuestsState::ChooseQuest(const std::string& name) {
    const auto& rules = _services.Rules.DailyQuests;
    _questSteps.clear();
    _questRewards.clear();
    for (const auto& [key, step] : rules.DailyQuestSteps) {
        if (step.Group == name && step.Enabled) _questSteps.push_back(&step);
    }
    for (const auto& [key, reward] : rules.DailyQuestsReward) {
        if (reward.Group == name) _questRewards.push_back(&reward);
    }
    // MaximumScores takes the last reward as the dearest, so the order matters.
    std::ranges::stable_sort(_questRewards, {}, &Reward::Scores);
    // Only the shown copy is sorted and filtered. _questSteps also keeps the steps that can't be
    // done now, and CheckForComplete goes through those too.
    auto shown = _questSteps;
    std::ranges::stable_sort(shown, {}, &Step::Scores);
    Clear(_currentSteps);
    for (const Step* step : shown) {
        if (CanBeDone(*step)) _currentSteps.Add(step);
    }
    UpdateNotification();  // who hears of the new quest sees nothing of the last one
    // The last quest of a chapter can repeat under the same name, and listeners must hear of that
    // as well.
    _quest.SetAndPublish(name);
}

// Asked when a quest is chosen. Something unlocked later doesn't add its steps to the quest that
// is running.
bool DailyQuestsState::CanBeDone(const Step& step) const {
    switch (step.TargetParam) {
        case Parameter::TALENT_UPGRADE: return _unlocks.TalentAvailable.Get();
        case Parameter::INNKEEPER_TASK_COMPLETE: return _unlocks.TavernAvailable.Get();
        case Parameter::CREATE_POTION:
        case Parameter::USE_POTION: return _unlocks.TavernAvailable.Get() && _unlocks.WitchAvailable.Get();
        case Parameter::HARD_MODE_START: return _unlocks.HardAvailable.Get();
        default: return true;
    }
}

// ---- steps and rewards

// Among those taken may be some that the rules have lost.
bool DailyQuestsState::AreRewardsTaken() const {
    // all_of is true for an empty list, so a quest without rewards has to be ruled out first.
    return !_questRewards.empty() && std::ranges::all_of(_questRewards, [this](auto* reward) {
        return _rewardsTaken.Contains(reward->Name);
    });
}

bool DailyQuestsState::IsBonusPhase() const {
    // Scores are asked as well, because the rules may change: if the last reward was taken at 50
    // and now asks 60, ordinary steps count again until 60 is reached.
    return AreRewardsTaken() && std::ranges::all_of(_questRewards, [this](auto* reward) {
               return _scores.Get() >= reward->Scores;
           });
}

bool DailyQuestsState::IsReached(const Step& step) const {
    return GetParam(step.TargetParam).Get() >= step.TargetParamCountForComplete;
}

bool DailyQuestsState::IsNew(const Step& step) const {
    return !_completedSteps.Contains(step.Name) && !_stepsFinished.Contains(step.Name);
}

void DailyQuestsState::CheckForComplete(Parameter parameter) {
    if (_currentSteps.Count() == 0) return;
    // Read once, so that a listener of StepCompleted can't switch the phase in the middle of the
    // loop.
    const bool bonus = IsBonusPhase();
    // Goes by index and asks the size each time, since listeners run inside the loop and may
    // change the quest.
    for (std::size_t i = 0; i < _questSteps.size(); ++i) {
        const Step* step = _questSteps[i];
        if (step->TargetParam != parameter || step->Bonus != bonus) continue;
        if (!IsReached(*step) || !IsNew(*step)) continue;
        // Added before the event, so that a listener can claim the step at once.
        _stepsFinished.Add(step->Name);
        StepCompleted.Raise(*step);
    }
}

void DailyQuestsState::FinishStep(const std::string& name) {
    const Step* step = _services.Rules.DailyQuests.DailyQuestSteps.Find(name);
    // Remove comes last because it changes the list: a step of the other phase is refused and
    // stays where it is.
    if (!step || step->Bonus != IsBonusPhase() || !_stepsFinished.Remove(step->Name)) return;
    _completedSteps.Add(step->Name);
    // The order matters: rewards open by the new scores, and the flags depend on both.
    UpdateScores();
    OpenRewards();
    UpdateNotification();
    _services.Save();
}

// Adds up all claimed steps anew instead of adding the last one. Steps that the rules have lost
// give nothing, and changed scores take effect.
void DailyQuestsState::UpdateScores() {
    int32_t scores = 0;
    for (const auto& name : _completedSteps) {
        const Step* step = _services.Rules.DailyQuests.DailyQuestSteps.Find(name);
        if (step) scores = engine::AddSaturated(scores, step->Scores);
    }
    _scores.Set(scores);
}

void DailyQuestsState::OpenRewards() {
    // Opens all rewards within reach, not just the next: 60 points with rewards at 20, 50 and 80
    // open the first two.
    for (const Reward* reward : _questRewards) {
        if (_scores.Get() < reward->Scores || _rewardsTaken.Contains(reward->Name)) continue;
        if (!_rewardsCanBeTaken.Contains(reward->Name)) _rewardsCanBeTaken.Add(reward->Name);
    }
}

bool DailyQuestsState::TakeReward(const std::string& name) {
    const std::string taken = name;  // may be the very text that is removed
    if (_rewardsTaken.Contains(taken) || !_rewardsCanBeTaken.Remove(taken)) return false;
    _rewardsTaken.Add(taken);
    const Reward* reward = _services.Rules.DailyQuests.DailyQuestsReward.Find(taken);
    // Raised before the bonus phase can reset the counters. A reward that the rules have lost is
    // still moved, but without an event.
    if (reward) RewardTaken.Raise(*reward);
    if (AreRewardsTaken()) StartBonusPhase();
    UpdateNotification();
    return true;
}

// From now on only bonus steps count, from 0.
void DailyQuestsState::StartBonusPhase() {
    ResetParams();
    Clear(_bonusSteps);
    for (const Step* step : _questSteps) {
        if (!step->Bonus || _completedSteps.Contains(step->Name)) continue;
        _bonusSteps.Add(step->Name);
        // Restore may have marked a bonus step as finished by the counts of the ordinary phase;
        // with the counters at 0 that no longer holds.
        _stepsFinished.Remove(step->Name);
    }
    _services.Save();
}

void DailyQuestsState::UpdateNotification() {
    const bool bonus = IsBonusPhase();
    _notification.Set(std::ranges::any_of(_currentSteps, [&](const Step* step) {
        return _rewardsCanBeTaken.Count() > 0 ||
               (step->Bonus == bonus && IsReached(*step) && !_completedSteps.Contains(step->Name));
    }));
    // Ordinary steps that weren't claimed don't matter here. If no bonus step is shown, everything
    // is done as soon as the bonus phase begins.
    _allDone.Set(bonus && std::ranges::none_of(_currentSteps, [&](const Step* step) {
                     return step->Bonus && !_completedSteps.Contains(step->Name);
                 }));
}

// ---- the file

DailyQuestsSnapshot DailyQuestsState::Store() const {
    DailyQuestsSnapshot snapshot;
    snapshot.CompleteSteps = _completedSteps.Items();
    snapshot.RewardTaken = _rewardsTaken.Items();
    snapshot.RewardsCanBeTaken = _rewardsCanBeTaken.Items();
    snapshot.BonusStages = _bonusSteps.Items();
    snapshot.CurrentSteps.emplace();
    for (const Step* step : _currentSteps) snapshot.CurrentSteps->push_back(step->Name);
    snapshot.ResetIn = _resetIn.Get();
    if (!_quest.Get().empty()) snapshot.CurrentDailyQuest = _quest.Get();
    for (const auto& [parameter, saved] : Counters) snapshot.*saved = _counters.at(parameter).Get();
    snapshot.CurrentScores = _scores.Get();
    snapshot.Index = _index.Get();
    // Texts left behind earlier come first, then those of the open rewards in the order of
    // RewardsCanBeTaken. TakeRowlessRewards relies on this to pair texts and names from the end.
    snapshot.Due = _leftBehind;
    for (const auto& name : _rewardsCanBeTaken) {
        const Reward* reward = _services.Rules.DailyQuests.DailyQuestsReward.Find(name);
        if (reward) snapshot.Due.push_back(reward->Reward);
    }
    return snapshot;
}

void DailyQuestsState::Restore(const DailyQuestsSnapshot* snapshot) {
    if (!snapshot) return;
    // Comes first, since it fills the steps and rewards of the quest that the code below asks for.
    ChooseQuest(snapshot->CurrentDailyQuest.value_or(""));
    const auto& shown = snapshot->CurrentSteps;
    if (shown && !shown->empty()) {
        // The saved choice wins over the one just made, so that a quest in progress shows the same
        // steps even if something was unlocked meanwhile.
        Clear(_currentSteps);
        for (const std::string& name : *shown) {
            if (const Step* step = _services.Rules.DailyQuests.DailyQuestSteps.Find(name))
                _currentSteps.Add(step);
        }
    }
    for (const auto& [parameter, saved] : Counters) _counters.at(parameter).Set(snapshot->*saved);
    _resetIn.Set(snapshot->ResetIn);
    _scores.Set(snapshot->CurrentScores);
    _index.Set(snapshot->Index);
    Replace(_rewardsTaken, snapshot->RewardTaken);
    Replace(_rewardsCanBeTaken, snapshot->RewardsCanBeTaken);
    Replace(_completedSteps, snapshot->CompleteSteps);
    Replace(_bonusSteps, snapshot->BonusStages);
    // With claimed steps the scores follow the present rules; without them the saved number
    // stands.
    if (_completedSteps.Count() > 0) UpdateScores();

    // Of both phases.
    Clear(_stepsFinished);
    // Finished steps aren't in the file. They follow from the counters, and IsNew needs the
    // claimed steps to be restored by now.
    for (const Step* step : _questSteps) {
        if (IsReached(*step) && IsNew(*step)) _stepsFinished.Add(step->Name);
    }
    if (!_quest.Get().empty() && _questSteps.empty()) {
        // The rules have other quests now: they begin at once.
        _leftBehind = snapshot->Due;
        // Their texts are already in _leftBehind. Left here, those that the rules still know would
        // be given a second time by StartCycle.
        Clear(_rewardsCanBeTaken);
        // Makes the next Update start a cycle, provided that quests are open.
        _resetIn.Set(0);
        if (!PeekNextDailyQuest()) _index.Set(-1);  // there are fewer of them: from the first again
    } else {
        _leftBehind = TakeRowlessRewards(snapshot->Due);
    }
    UpdateNotification();
}

// `due` ends with the award texts of the rewards that can be taken, in their order.
std::vector<std::string> DailyQuestsState::TakeRowlessRewards(const std::vector<std::string>& due) {
    const std::vector<std::string> waiting = _rewardsCanBeTaken.Items();
    if (due.size() < waiting.size()) return {};  // an older file doesn't tell
    // Counts back from the end. With due x, a, b and A, B waiting, x was left behind earlier, a
    // belongs to A and b to B. If the rules have lost A, the result is x, a, and only B still
    // waits.
    auto award = due.end() - static_cast<std::ptrdiff_t>(waiting.size());
    std::vector<std::string> awards(due.begin(), award);  // left behind before, and not given yet
    for (const std::string& name : waiting) {
        const std::string& text = *award++;
        if (_services.Rules.DailyQuests.DailyQuestsReward.contains(name)) continue;
        awards.push_back(text);
        _rewardsCanBeTaken.Remove(name);
        _rewardsTaken.Add(name);
    }
    return awards;
}

}  // namespace game
