#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogAdventureLevelUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Level;
    engine::Handle<engine::Picture> BannerImage;  // of the level's band
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
    std::vector<engine::Handle<engine::SceneObject>> Steps;  // appear one after the other
};
DESCRIBE(DialogAdventureLevelUIView, Level, BannerImage, Collection, Steps)

// A new level of the player. Its rewards are theirs when the window opens.
class LevelUpWindow final : public AMainWindow<DialogAdventureLevelUIView> {
public:
    LevelUpWindow(IMainScreenCtx& main, std::int32_t level)
        : AWindow(main, "views/level-up"), _level(level) {}

private:
    void OnOpen(engine::Handle<DialogAdventureLevelUIView> view, framework::IDisposeProvider& scope) override;

    std::int32_t _level;
};

}  // namespace game
