/*
 * Shows received awards as popping cells under a burst of stars. Heroes are dropped first, and an
 * empty rest closes the window before anything is bound.
 */
#include "ui/shell/dialogs/DialogAwards.h"

#include "framework/lifetime/DeferredDisposable.h"
#include "ui/shell/parts/PopIn.h"

namespace game {

void DialogAwards::OnOpen(engine::Handle<DialogAwardsUIView> view, framework::IDisposeProvider& scope) {
    std::erase_if(_awards, [](const Award& award) { return std::holds_alternative<HeroAward>(award); });
    if (_awards.empty()) return Close();
    scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(_game, nullptr, view->Collection, _awards));

    // The cells exist only once the collection is bound, so they are gathered after it.
    std::vector<AwardEntryUIView*> cells;
    view->Owner().GetComponentsInChildren(cells);
    std::vector<engine::Handle<engine::SceneObject>> objects;
    for (const auto* cell : cells) objects.push_back(&cell->Owner());
    PopIn(objects, scope);
    view->Stars->Emit();
    // Stops the stars together with the window's scope.
    scope.AddDisposable(framework::Make<framework::DeferredDisposable>([view] { view->Stars->Stop(); }));
}

}  // namespace game
