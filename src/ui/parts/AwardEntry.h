#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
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

namespace Show {

// A reward of any kind, or a list of them. With a main screen, a tap tells more about one.
void Award(framework::IDisposeProvider& scope, const IGameCtx& game, const game::Award& award,
           engine::Handle<AwardEntryUIView> cell, IMainScreenCtx* main = nullptr);
void Awards(framework::IDisposeProvider& scope, const IGameCtx& game, const game::Awards& awards,
            engine::Handle<framework::ReactiveCollectionLayoutUIView> list, IMainScreenCtx* main = nullptr);

}  // namespace Show
}  // namespace game
