#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/AUIView.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "ui/adventure/PotionSelection.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/awards/AwardEntry.h"

namespace game {

// The potion of one group, or a way to get one.
class RaidStartPotionCategoryUIView final : public framework::AUIView {
public:
    engine::Handle<PotionEntryUIView> PotionEntry;
    engine::Handle<engine::Button> ButtonBuy;
    engine::Handle<PotionEffectUIView> Effect;
};
DESCRIBE(RaidStartPotionCategoryUIView, PotionEntry, ButtonBuy, Effect)

class DialogRaidStartUIView final : public framework::AUIView {
public:
    using Button = engine::Handle<engine::Button>;
    using Object = engine::Handle<engine::SceneObject>;

    engine::Handle<engine::Label> Raid, Progression;
    engine::Handle<engine::Picture> RaidImage;
    Button ButtonSelectRaidPrevious, ButtonSelectRaidNext;
    Object TabNormal, TabHard;  // shown while that difficulty is chosen
    Button TabNormalButton, TabHardButton;
    Object TabHardLock;
    Button ButtonRewardsPreview;
    engine::Handle<framework::ReactiveCollectionLayoutUIView> CollectionTrophy;  // hides that may drop
    engine::Handle<engine::Label> EnergyRequired, Tokens;
    Button ButtonStart, ButtonToken;

    engine::Handle<engine::RectTransform> Dialog;
    float HeightWithoutPotions = 0, HeightWithPotions = 0;
    Object BlockPotions;
    std::vector<engine::Handle<RaidStartPotionCategoryUIView>> Potions;  // as the selection's slots
    Button ButtonPotionSelect;
};
DESCRIBE(DialogRaidStartUIView, Raid, Progression, RaidImage, ButtonSelectRaidPrevious, ButtonSelectRaidNext,
         TabNormal, TabHard, TabNormalButton, TabHardButton, TabHardLock, ButtonRewardsPreview,
         CollectionTrophy, EnergyRequired, Tokens, ButtonStart, ButtonToken, Dialog, HeightWithoutPotions,
         HeightWithPotions, BlockPotions, Potions, ButtonPotionSelect)

// The last step before a run: which chapter, how hard, and what it may bring. What is chosen here is chosen
// on the home page, too.
class RaidStartWindow final : public AMainWindow<DialogRaidStartUIView> {
public:
    explicit RaidStartWindow(IMainScreenCtx& main) : AWindow(main, "views/raid-start") {}

private:
    using View = engine::Handle<DialogRaidStartUIView>;
    using GameDifficulty = configuration::GameDifficulty;

    void OnOpen(View view, framework::IDisposeProvider& scope) override;
    void BindPotions(View view, framework::IDisposeProvider& scope);
    void BindPotion(PotionSelection::Slot& slot, const RaidStartPotionCategoryUIView& view,
                    framework::IDisposeProvider& scope);
    void Show(const DialogRaidStartUIView& view);
    void ShowHides(const DialogRaidStartUIView& view);
    void SelectNeighbour(std::int32_t offset);
    void SelectHard();
    // The highest chapter that can be played so; -1 when there is none.
    std::int32_t HighestChapter(GameDifficulty difficulty) const;
    void SelectIndex(std::int32_t index);
    void Start();
    void SkipRun();

    IMetaContext& Meta() const { return Context().GameCtx().MetaContext(); }
    GameDifficulty Difficulty() const;

    std::shared_ptr<PotionSelection> _potions;
    RaidRewardsPreview _preview;
    framework::Ref<framework::CompositeDisposable> _hides =
        Add(framework::Make<framework::CompositeDisposable>());  // those of the chapter
    bool _starting = false;
};

}  // namespace game
