/*
 * Declares the reward preview of a chapter: a view with one collection, and a window that carries
 * the amounts to show.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "ui/shell/AMainWindow.h"
#include "ui/shell/awards/AwardEntry.h"

namespace game {

class DialogRaidStartPreviewUIView final : public framework::AUIView {
public:
    // Filled with ordinary award cells, whose count labels the window then overwrites.
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
};
DESCRIBE(DialogRaidStartPreviewUIView, Collection)

// About how much a run through a chapter brings.
class RaidPreviewWindow final : public AMainWindow<DialogRaidStartPreviewUIView> {
public:
    RaidPreviewWindow(IMainScreenCtx& main, RaidRewardsPreview preview)
        : AWindow(main, "views/raid-preview"), _preview(std::move(preview)) {}

private:
    void OnOpen(engine::Handle<DialogRaidStartPreviewUIView> view,
                framework::IDisposeProvider& scope) override;

    // Exact amounts; they become ranges at display, a fifth to either side.
    RaidRewardsPreview _preview;
};

}  // namespace game
