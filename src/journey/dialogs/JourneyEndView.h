#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"

namespace game {

class JourneyEndView final : public framework::AUIView {
public:
    using Object = engine::Handle<engine::SceneObject>;
    using Text = engine::Handle<engine::Label>;
    using List = engine::Handle<framework::ReactiveCollectionLayoutUIView>;

    Object Won, Lost;  // what only one of them shows
    Text Title, ChapterNumber, LevelNumber, NewBest;
    Object BestBlock;
    // The player's own level.
    Text PlayerLevel;
    engine::Handle<engine::Picture> ExProgressBar;
    Object LeaderboardPointsSection;
    Text LeaderboardPoints;
    Object Loot;
    engine::Handle<engine::ScrollView> LootList;
    List ItemAwards, OtherAwards;  // in it, of JourneyAwardEntryUIView
    engine::Handle<engine::Button> Take, TakeBonus;
    Object TakeBonusAd, TakeBonusBattlepass;
    engine::Handle<engine::Button> TapButton;  // all of it: ends the show at once
    std::vector<Object> Steps;                 // appear one after the other
};
DESCRIBE(JourneyEndView, Won, Lost, Title, ChapterNumber, LevelNumber, NewBest, BestBlock, PlayerLevel,
         ExProgressBar, LeaderboardPointsSection, LeaderboardPoints, Loot, LootList, ItemAwards, OtherAwards,
         Take, TakeBonus, TakeBonusAd, TakeBonusBattlepass, TapButton, Steps)

}  // namespace game
