#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"
#include "level/choices/AbilityCellView.h"

namespace game {

// One of the reels: a strip with the offered ability and two others that run past.
class AbilityReelView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<AbilityCellView> Cell;  // its icon is the last of the strip
    engine::Handle<engine::RectTransform> Strip;
    engine::Handle<engine::Picture> Stub1, Stub2;
    engine::Handle<engine::SceneObject> Selector;  // shown when it is chosen
};
COMPONENT(AbilityReelView, Button, Cell, Strip, Stub1, Stub2, Selector)

class AbilityChoiceView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Caption;
    std::vector<engine::Handle<AbilityReelView>> Reels;  // three
    engine::Handle<engine::SceneObject> Rerolls;
    engine::Handle<engine::Button> ForAds, ForAdsFree, ForGems;
    engine::Handle<engine::Label> Cost, Gems;
};
COMPONENT(AbilityChoiceView, Caption, Reels, Rerolls, ForAds, ForAdsFree, ForGems, Cost, Gems)

}  // namespace game
