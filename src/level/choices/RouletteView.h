/*
 * Holds the handles through which the wheel's window reaches its scene objects: one view for the
 * whole wheel, and one for each sector with its marks.
 */
#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/AUIView.h"

namespace game {

class RouletteSectorView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Icon;
    engine::Handle<engine::Label> Amount;
    engine::Handle<engine::SceneObject> Selected, Disabled;  // just won, and won before
};
COMPONENT(RouletteSectorView, Icon, Amount, Selected, Disabled)

class RouletteView final : public framework::AUIView {
public:
    engine::Handle<engine::RectTransform> Wheel;
    // The index is the same as in RouletteSectors, so the entries have to follow the order in
    // which the prizes are made.
    std::vector<engine::Handle<RouletteSectorView>> Sectors;  // against the clock, the first one on top
    engine::Handle<engine::SceneObject> Lamps;                // alight after a spin
    engine::Handle<engine::SceneObject> Buttons;
    // SpinForAd and SpinForAdFree lead to the same spin; the second takes the place of the first
    // for players whose ads are disabled.
    engine::Handle<engine::Button> Spin, SpinForGems, SpinForAd, SpinForAdFree, Leave, Skip;
    engine::Handle<engine::Label> FreeSpins, Cost, Gems;
    engine::Handle<engine::SceneObject> Reward;  // what was won, large
    engine::Handle<engine::Picture> RewardIcon;
    engine::Handle<engine::Label> RewardAmount;
};
COMPONENT(RouletteView, Wheel, Sectors, Lamps, Buttons, Spin, SpinForGems, SpinForAd, SpinForAdFree, Leave,
          Skip, FreeSpins, Cost, Gems, Reward, RewardIcon, RewardAmount)

}  // namespace game
