#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/awards/AwardEntry.h"

// What the menu announces after a run.
namespace game {

class AbilityEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Icon;
};
DESCRIBE(AbilityEntryUIView, Icon)

class DialogRaidAvailableUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Title, Description;
    engine::Handle<engine::Picture> Image;
    engine::Handle<engine::SceneObject> Abilities;
    engine::Handle<framework::ReactiveCollectionLayoutUIView> AbilitiesCollection;
    engine::Handle<engine::Label> Modes;  // harder ones that opened with it
};
DESCRIBE(DialogRaidAvailableUIView, Title, Description, Image, Abilities, AbilitiesCollection, Modes)

// A new chapter: where it leads, and the abilities that may be found from now on.
class RaidAvailableWindow final : public AMainWindow<DialogRaidAvailableUIView> {
public:
    RaidAvailableWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks)
        : AWindow(main, "views/raid-available"), _unlocks(std::move(unlocks)) {}

private:
    void OnOpen(engine::Handle<DialogRaidAvailableUIView> view, framework::IDisposeProvider& scope) override;

    UnlockedRaidsInfo _unlocks;
};

class DialogHardmodeSplashUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Description;
};
DESCRIBE(DialogHardmodeSplashUIView, Description)

// Chapters that can now be played on a harder mode.
class HardmodeSplashWindow final : public AMainWindow<DialogHardmodeSplashUIView> {
public:
    HardmodeSplashWindow(IMainScreenCtx& main, UnlockedRaidsInfo unlocks)
        : AWindow(main, "views/hardmode-splash"), _unlocks(std::move(unlocks)) {}

private:
    void OnOpen(engine::Handle<DialogHardmodeSplashUIView> view, framework::IDisposeProvider& scope) override;

    UnlockedRaidsInfo _unlocks;
};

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
