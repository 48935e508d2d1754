#pragma once
#include "engine/render/Figure.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/NotifyCounter.h"

namespace game {

// A way to a feature beside the chapter, with a mark when it has news.
class SideButtonView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::Picture> Icon;
    engine::Handle<NotifyCounter> Notify;
    engine::Handle<engine::Label> Text;  // a countdown or a name
};
COMPONENT(SideButtonView, Button, Icon, Notify, Text)

class BattlePassView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::Label> Level, Name;
    engine::Handle<engine::Picture> Progress;
    engine::Handle<NotifyCounter> Notify;
    engine::Handle<engine::SceneObject> InfiniteLevel;  // in place of the number, after the last level
};
COMPONENT(BattlePassView, Button, Level, Name, Progress, Notify, InfiniteLevel)

class HomeView final : public framework::AUIView {
public:
    using Object = engine::Handle<engine::SceneObject>;
    using Side = engine::Handle<SideButtonView>;

    engine::Handle<engine::Label> SelectedRaid, SelectedRaidProgress;
    engine::Handle<engine::Picture> SelectedRaidBar, Ribbon;
    // The chapter as a piece of land, and the player's hero on it.
    engine::Handle<CharacterRenderer> Stage;
    engine::Handle<engine::Figure> Island;
    engine::Handle<engine::TextureView> SelectedRaidImage;
    Object Hard, HardTag;  // shown while that difficulty is chosen
    engine::Handle<engine::Button> ButtonPlay, ButtonSettings, SelectRaid;
    Object PlayPointer;  // for who was sent here to play
    engine::Handle<engine::Label> EnergyRequired;

    engine::Handle<BattlePassView> BattlePass;
    Side StageRewards, Leaderboards, Expeditions, TimeRewards, Tavern, OfferShop, OfferShopNew, WishRewards,
        DailyQuests, WanderingVendor, RoadLit;
    engine::Handle<engine::Picture> ExpeditionsTimer;  // a clock that fills
    Object ExpeditionsReady;
    Object TutorialTavern;
    std::vector<Side> Promotions;  // one for each PromotionGroup
};
COMPONENT(HomeView, SelectedRaid, SelectedRaidProgress, SelectedRaidBar, Ribbon, Stage, Island,
          SelectedRaidImage, EnergyRequired, Hard, HardTag, ButtonPlay, ButtonSettings, SelectRaid,
          BattlePass, PlayPointer, StageRewards, Leaderboards, Expeditions, TimeRewards, Tavern, OfferShop,
          OfferShopNew, WishRewards, DailyQuests, WanderingVendor, RoadLit, ExpeditionsTimer,
          ExpeditionsReady, TutorialTavern, Promotions)

}  // namespace game
