#pragma once
#include "ui/shell/AWindow.h"
#include "ui/shell/awards/AwardEntry.h"
#include "ui/shell/parts/UIFXSpawner.h"

namespace game {

class DialogAwardsUIView final : public framework::AUIView {
public:
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Collection;
    engine::Handle<UIFXSpawner> Stars;
};
DESCRIBE(DialogAwardsUIView, Collection, Stars)

// What the player has just received, in the menu or in a run. Heroes are celebrated elsewhere; without
// anything else it doesn't open.
class DialogAwards final : public AWindow<DialogAwardsUIView> {
public:
    DialogAwards(IWindowContext& context, const IGameCtx& game, Awards awards)
        : AWindow(context, "views/awards"), _game(game), _awards(std::move(awards)) {}

private:
    void OnOpen(engine::Handle<DialogAwardsUIView> view, framework::IDisposeProvider& scope) override;

    const IGameCtx& _game;
    Awards _awards;
};

}  // namespace game
