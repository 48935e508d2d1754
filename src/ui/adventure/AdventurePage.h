#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/APage.h"
#include "ui/shell/parts/NotifyCounter.h"

namespace game {

// A way to a feature beside the chapter, with a mark when it has news.
class SideButtonView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::SceneObject> Notify;
    engine::Handle<engine::Label> Text;  // a countdown or a name
};
DESCRIBE(SideButtonView, Button, Notify, Text)

class AdventureTabView final : public framework::AUIView {
public:
    using Side = engine::Handle<SideButtonView>;

    engine::Handle<engine::Label> SelectedRaid, SelectedRaidProgress;
    engine::Handle<engine::Picture> SelectedRaidImage;
    engine::Handle<engine::SceneObject> Hard;  // shown while that difficulty is chosen
    engine::Handle<engine::Button> ButtonPlay, ButtonSettings, SelectRaid;
    Side StageRewards;
    Side BattlePass, Leaderboards, Expeditions, Tavern, OfferShop, OfferShopNew, WishRewards, DailyQuests,
        WanderingVendor;
};
DESCRIBE(AdventureTabView, SelectedRaid, SelectedRaidProgress, SelectedRaidImage, Hard, ButtonPlay,
         ButtonSettings, SelectRaid, StageRewards, BattlePass, Leaderboards, Expeditions, Tavern, OfferShop,
         OfferShopNew, WishRewards, DailyQuests, WanderingVendor)

// The home page: the chapter to go to next, the button that starts a run, and what else waits for the player.
class AdventurePage final : public APage<AdventureTabView> {
public:
    explicit AdventurePage(IMainScreenCtx& main) : APage(main, "views/adventure") {}

private:
    using View = engine::Handle<AdventureTabView>;
    using Scope = framework::IDisposeProvider;
    using Flag = framework::ReadOnlyProperty<bool>;
    using MakeWindow = framework::Callback<IMainScreenCtx::Window<>()>;

    void OnOpen(View view, Scope& scope) override;
    void ShowChapter(const AdventureTabView& view);
    void ShowStageRewards(const AdventureTabView& view);
    void BindSideButtons(const AdventureTabView& view, Scope& scope);
    // Hidden while its feature isn't open to the player, or its window doesn't exist.
    void Bind(engine::Handle<SideButtonView> side, Scope& scope, const Flag& available, const Flag& news,
              MakeWindow create);
    void Play(View view);

    IMetaContext& Meta() const { return Main().GameCtx().MetaContext(); }
};

}  // namespace game
