/*
 * Declares the announcement of a new chapter, its view and the cell for an unlocked ability. The
 * window keeps the unlock info from construction and turns it into text and pictures when it
 * opens.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "profile/chapters/UnlockedRaidsInfo.h"
#include "ui/shell/AMainWindow.h"

namespace game {

// The cell of AbilitiesCollection; one is bound for each unlocked ability.
class AbilityEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Icon;
};
DESCRIBE(AbilityEntryUIView, Icon)

class DialogRaidAvailableUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Title, Description;
    engine::Handle<engine::Picture> Image;
    // The block around the abilities, switched as a whole, so that nothing of it remains when
    // there are none.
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

    // Mainline names the chapter to present, and without a match the window closes. Modes supplies
    // the lines for the label of the same name.
    UnlockedRaidsInfo _unlocks;
};

}  // namespace game
