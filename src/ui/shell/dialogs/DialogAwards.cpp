#include "ui/shell/dialogs/DialogAwards.h"

#include "engine/tween/SceneTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/scene/TweenExtensions.h"

namespace game {

void DialogAwards::OnOpen(engine::Handle<DialogAwardsUIView> view, framework::IDisposeProvider& scope) {
    std::erase_if(_awards, [](const Award& award) { return std::holds_alternative<HeroAward>(award); });
    if (_awards.empty()) return Close();
    scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(_game, nullptr, view->Collection, _awards));

    // The cells pop up one after the other, however many there are, within the same time.
    constexpr float Pop = 0.3f, Longest = 1.0f;
    std::vector<AwardEntryUIView*> cells;
    view->Owner().GetComponentsInChildren(cells);
    const float step = std::min(0.1f, Longest / static_cast<float>(cells.size()));
    const engine::Sequence popping;
    for (std::size_t i = 0; i < cells.size(); ++i) {
        engine::SceneObject& cell = cells[i]->Owner();
        cell.SetLocalScale(glm::vec3(0));
        popping.Insert(0.1f + step * static_cast<float>(i),
                       engine::ScaleTo(cell, glm::vec3(1), Pop).SetEase(engine::Easing::OutBack));
    }
    scope.AddDisposable(framework::AsDisposable(popping.SetRealTime()));
    view->Stars->Emit();
    scope.AddDisposable(framework::Make<framework::DeferredDisposable>([view] { view->Stars->Stop(); }));
}

}  // namespace game
