// Before and after a run.
#include "meta/common/MetaCommonController.h"
#include "meta/events/EventsController.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/operations/Answers.h"
#include "profile/JourneyProgressState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/events/EventsState.h"
#include "profile/shop/ShopState.h"

namespace game::operations {
namespace {

using configuration::GameDifficulty;

// The word "ad" in first place asks for the ad; with no words, or another one, tickets goes on to
// AddAttemptsForGems. The emptiness test has to stay first, because words[0] of an empty list may
// not be read.
bool WithAd(const Words& words) { return !words.empty() && words[0] == "ad"; }
Choices OnceOrWithAd(const IMetaContext&) { return {"", "ad"}; }
Choices Chapters(const IMetaContext& meta) {
    // The chapters are pairs, and the key is the name that start-journey and skip-journey expect
    // as their word.
    return NamesOf(meta.State().ChaptersProgression().Chapters(),
                   [](auto& chapter) { return chapter.first; });
}
// Lists the events of the state without asking whether they can be started or reset now; the
// controller answers that when the operation runs.
Choices Events(const IMetaContext& meta) {
    return NamesOf(meta.State().Events().Events(), [](auto& event) { return event->Configuration().Name; });
}

// The first of a difficulty that hasn't been collected.
Answer CollectStageReward(const IMetaContext& meta, const Words& words) {
    const auto& rewards = meta.State().ChaptersProgression().Rewards(Parse<GameDifficulty>(Word(words, 0)));
    // The order of the list decides. With the first two collected and the third not, this call
    // gives the third, and the next call goes on from there.
    for (const auto& reward : rewards) {
        if (!reward->Collected().Get()) return Now(meta.Common().CollectStageReward(*reward));
    }
    // Reached when all rewards of the difficulty are collected, and also when it has none.
    return Now(Result<>(Refusal::NoneLeft));
}

Answer Revive(const IMetaContext& meta, const Words& words) {
    // "gems" and "ad" are compared by name, and what remains is the free revive. The ad goes
    // through Tell because its result comes later; the other two have theirs at once and use Now.
    if (Word(words, 0) == "gems") return Now(meta.Core().ReviveForGems());
    return words[0] == "ad" ? Tell(meta.Core().ReviveForAd()) : Now(meta.Core().ReviveFree());
}

}  // namespace

// A row holds the name of the operation, the pattern of its words, a function that lists the
// choices and one that carries it out. The functions capture nothing and take all they need from
// the meta they are given, so the table can be built before there is a player.
std::vector<MetaOperation> PlayOperations() {
    return {
        {"start-journey", "CHAPTER", Chapters,
         [](auto& meta, auto& words) { return Now(meta.Common().StartJourney(Word(words, 0))); }},
        {"start-event", "EVENT", Events,
         [](auto& meta, auto& words) { return Now(meta.Events().StartEvent(Word(words, 0))); }},
        {"reset-event", "EVENT", Events,
         [](auto& meta, auto& words) { return Now(meta.Events().ResetEvent(Word(words, 0))); }},
        {"tickets", "[ad]", OnceOrWithAd,
         [](auto& meta, auto& words) {
             return WithAd(words) ? Tell(meta.Events().AddAttemptsForAd())
                                  : Now(meta.Events().AddAttemptsForGems());
         }},
        {"revive", "free|gems|ad",
         [](auto&) {
             return Choices{"free", "gems", "ad"};
         },
         Revive},
        {"take-loot", "[ad]", OnceOrWithAd,
         [](auto& meta, auto& words) { return Tell(meta.Core().ProcessJourneyRewards(WithAd(words))); }},
        {"take-level-up", "", Once, [](auto& meta, auto&) { return Now(meta.Core().TakeLevelUpRewards()); }},
        {"skip-journey", "CHAPTER", Chapters,
         [](auto& meta, auto& words) {
             const std::string& chapter = Word(words, 0);
             // The run is drawn first and then handed to SkipJourney, so both calls have to get
             // the same chapter.
             const auto run =
                 meta.Core().SkipJourney(chapter, meta.Core().DrawSkippedRun(chapter), "MAIN_MENU");
             // Of the run, the answer keeps the awards alone. Result<Awards> is written out so
             // that the success and the refusal from Why() end up as one type.
             return Now(run ? Result<Awards>(run->Awards) : run.Why());
         }},
        {"take-time-reward", "[ad]", OnceOrWithAd,
         [](auto& meta, auto& words) { return Tell(meta.Common().CollectTimeReward(WithAd(words))); }},
        {"take-stage-reward", "DIFFICULTY",
         [](auto&) {
             // These words are read again by Parse<GameDifficulty> in CollectStageReward, so both
             // have to know the same names.
             return Choices{"normal", "hard"};
         },
         CollectStageReward},
        {"buy-energy", "[ad]", OnceOrWithAd,
         [](auto& meta, auto& words) {
             return WithAd(words) ? Tell(meta.Common().WatchAdForEnergyPack())
                                  : Now(meta.Common().PurchaseEnergyPack());
         }},
        {"buy-talent", "", Once, [](auto& meta, auto&) { return Now(meta.Common().BuyTalent()); }},
    };
}

}  // namespace game::operations
