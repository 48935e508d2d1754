#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"

namespace game {

class PlayerDeadView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Timer;  // seconds left to decide
    engine::Handle<engine::Picture> Progress;
    // Ways back: one of the first two, and always the third.
    engine::Handle<engine::Button> ButtonFree, ButtonAd, ButtonGems;
    engine::Handle<engine::Label> GemsCost, AdRevives, FreeRevives;  // how many are left
    engine::Handle<engine::SceneObject> AdMark, BattlePassMark;      // a film, or none with the pass
};
COMPONENT(PlayerDeadView, Timer, Progress, ButtonFree, ButtonAd, ButtonGems, GemsCost, AdRevives, FreeRevives,
          AdMark, BattlePassMark)

}  // namespace game
