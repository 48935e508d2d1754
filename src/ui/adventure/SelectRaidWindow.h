/*
 * Declares the window that lists the chapters, with its two views: the dialog holds the collection
 * and the scrolling road, and each row of the collection is a RaidEntryUIView. OnOpen fills the
 * collection and passes each chapter with its row to BindRaid. The DESCRIBE lines name the same
 * fields as the classes, so the two have to be kept in step.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScrollView.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "profile/chapters/ChapterState.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class RaidEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> ButtonSelect;
    engine::Handle<engine::Picture> Image;
    engine::Handle<engine::Label> Index;
    // Locked shows exactly when the button can't be used. Selected is also what OnOpen reads to
    // find the row to scroll to.
    engine::Handle<engine::SceneObject> Selected, Locked;
    engine::Handle<engine::SceneObject> NormalCompleted, Hard, HardCompleted;
};
DESCRIBE(RaidEntryUIView, ButtonSelect, Image, Index, Selected, Locked, NormalCompleted, Hard, HardCompleted)

class DialogSelectRaidUIView final : public framework::AUIView {
public:
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
    engine::Handle<engine::ScrollView> Road;
    engine::Handle<engine::Label> SoonRaidIndex;  // the chapter that doesn't exist yet
};
DESCRIBE(DialogSelectRaidUIView, Collection, Road, SoonRaidIndex)

// All chapters of the road, to choose one that is open.
class SelectRaidWindow final : public AMainWindow<DialogSelectRaidUIView> {
public:
    explicit SelectRaidWindow(IMainScreenCtx& main) : AWindow(main, "views/select-raid") {}

private:
    using Chapter = std::shared_ptr<ChapterState>;

    void OnOpen(engine::Handle<DialogSelectRaidUIView> view, framework::IDisposeProvider& scope) override;
    void BindRaid(const Chapter& chapter, engine::Handle<RaidEntryUIView> row,
                  framework::IDisposeProvider& scope);
};

}  // namespace game
