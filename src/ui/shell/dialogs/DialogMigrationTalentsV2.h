#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogMigrationTalentsV2UIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Description;
};
DESCRIBE(DialogMigrationTalentsV2UIView, Description)

// Tells how many coins an old player has got for the talents that are no more.
class DialogMigrationTalentsV2 final : public AMainWindow<DialogMigrationTalentsV2UIView> {
public:
    DialogMigrationTalentsV2(IMainScreenCtx& main, std::int32_t compensation)
        : AWindow(main, "views/migration-talents"), _compensation(compensation) {}

private:
    void OnOpen(engine::Handle<DialogMigrationTalentsV2UIView> view, framework::IDisposeProvider&) override;

    std::int32_t _compensation;
};

}  // namespace game
