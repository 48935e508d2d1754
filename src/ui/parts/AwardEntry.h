#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/APresenter.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "profile/Award.h"

namespace game {

class IGameCtx;
class IMainScreenCtx;
struct AwardLook;

// The small cell of a reward: `<use part="award-cell"/>`.
class AwardEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Background, Image;
    engine::Handle<engine::Label> Count;
    engine::Handle<engine::Picture> Slot;
    std::string DefaultBackground;  // the sprite behind rewards without a rarity; empty: none
    bool ForceCount = false;        // shows "x1", too
    engine::Handle<engine::SceneObject> FuseNotif;

    // Everything but the count.
    void ShowLook(const AwardLook& look);
};
COMPONENT(AwardEntryUIView, Background, Image, Count, NOTE(Slot, "optional"), DefaultBackground, ForceCount,
          NOTE(FuseNotif, "optional"))

// Shows one reward of any kind.
class AwardEntryPresenter final : public framework::APresenter<AwardEntryUIView> {
public:
    // With a main screen, a tap tells more about the reward.
    AwardEntryPresenter(Award award, const IGameCtx& game, IMainScreenCtx* main)
        : _award(std::move(award)), _game(game), _main(main) {}

    // Shows a whole list of them, until the result is disposed.
    [[nodiscard]] static std::shared_ptr<framework::IDisposable> BindAwardsCollection(
        const IGameCtx& game, IMainScreenCtx* main,
        engine::Handle<framework::ReactiveCollectionLayoutUIView> list, Awards awards);

protected:
    void OnBind(engine::Handle<AwardEntryUIView> view, framework::IDisposeProvider& scope) override;

private:
    Award _award;
    const IGameCtx& _game;
    IMainScreenCtx* _main;
};

}  // namespace game
