#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/TextureView.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/RewardReveal.h"

namespace game {

class JourneyEndView final : public framework::AUIView {
public:
    using Object = engine::Handle<engine::SceneObject>;
    using Text = engine::Handle<engine::Label>;

    Object Won, Lost;  // what only one of them shows
    Text Title, ChapterNumber;
    Text LevelNumber, Rooms;  // how far he came, and what is counted
    Text NewBest;
    Object BestBlock;
    // The hero as he came out of it, with what he had learned on the way.
    engine::Handle<engine::TextureView> Hero;
    engine::Handle<CharacterRenderer> Figure;
    RewardRevealView::List Abilities;  // of RunAbilityView
    // The player's own level.
    Text PlayerLevel, Experience;
    engine::Handle<engine::Picture> ExProgressBar;
    Object LeaderboardPointsSection;
    Text LeaderboardPoints;
    engine::Handle<RewardRevealView> Loot;
    engine::Handle<engine::Button> Take, TakeBonus;
    Object TakeBonusAd, TakeBonusBattlepass;
    engine::Handle<engine::Button> TapButton;  // all of it: ends the show at once
    std::vector<Object> Steps;                 // appear one after the other
};
DESCRIBE(JourneyEndView, Won, Lost, Title, ChapterNumber, LevelNumber, Rooms, NewBest, BestBlock, Hero,
         Figure, Abilities, PlayerLevel, Experience, ExProgressBar, LeaderboardPointsSection,
         LeaderboardPoints, Loot, Take, TakeBonus, TakeBonusAd, TakeBonusBattlepass, TapButton, Steps)

}  // namespace game
