#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/TextureView.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "ui/parts/RewardReveal.h"

namespace game {

class CharacterRenderer;

// How far a run has come and what it has brought, bit by bit: `<use part="run-result"/>`. A tap ends the
// show.
class RunResultView final : public framework::AUIView {
public:
    using Object = engine::Handle<engine::SceneObject>;
    using Text = engine::Handle<engine::Label>;

    Object Won, Lost;  // what only one of them shows
    Text Title, ChapterNumber;
    Text LevelNumber, Rooms;  // how far he came, and what is counted
    Text NewBest;
    Object BestBlock;
    engine::Handle<engine::TextureView> Hero;  // as he came out of it
    RewardRevealView::List Abilities;  // what he had learned on the way; hidden until somebody fills it
    // The player's own level.
    Text PlayerLevel, Experience;
    engine::Handle<engine::Picture> ExProgressBar;
    Object LeaderboardPointsSection;
    Text LeaderboardPoints;
    engine::Handle<RewardRevealView> Loot;
    engine::Handle<engine::Button> TapButton;  // all of it
    std::vector<Object> Steps;                 // appear one after the other

    // How fast, in seconds.
    struct Pace {
        float Step;       // until one of the steps stands
        float StepEvery;  // from one to the next
        RewardRevealView::Pace Rewards;
    };

    void Open(framework::IDisposeProvider& scope, const IGameCtx& game, CharacterRenderer& figure,
              bool completed);
    // Also one run after the other: what still moves is finished first.
    void Show(framework::IDisposeProvider& scope, const JourneyCompletionResults& results, const Pace& pace);
    // Not everything has landed yet.
    bool IsMoving() const { return _moving; }
    void Finish();

private:
    void ShowTexts();
    void ShowLevel(std::int32_t level, float progress);
    // From the level before the run to the one after it.
    void AnimateLevel(float at);

    const IGameCtx* _game = nullptr;
    bool _completed = false, _moving = false, _isSkipped = false;
    JourneyCompletionResults _results;
    engine::Sequence _show;
};
COMPONENT(RunResultView, Won, Lost, Title, ChapterNumber, LevelNumber, Rooms, NewBest, BestBlock, Hero,
          Abilities, PlayerLevel, Experience, ExProgressBar, LeaderboardPointsSection, LeaderboardPoints,
          Loot, TapButton, Steps)

}  // namespace game
