#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

// What a talent changes: a value before and after, or just one.
class DialogTalentChangeUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Title, From;
    engine::Handle<engine::SceneObject> Arrow;
    engine::Handle<engine::Label> To, SingleValue;
};
DESCRIBE(DialogTalentChangeUIView, Title, From, Arrow, To, SingleValue)

class DialogTalentUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> Rarity, Icon;
    engine::Handle<engine::Label> Title, Level;
    engine::Handle<framework::ReactiveCollectionLayoutUIView> ChangesLayout;
    engine::Handle<engine::Button> ButtonClose;
    engine::Handle<engine::Label> TapToClose;
    engine::Handle<engine::CanvasGroup> GroupTitle, GroupIcon, GroupParameters;
};
DESCRIBE(DialogTalentUIView, Rarity, Icon, Title, Level, ChangesLayout, ButtonClose, TapToClose, GroupTitle,
         GroupIcon, GroupParameters)

// Shows what a talent that was just bought does. A tap ends the animation, the next one the window.
class DialogTalent final : public AMainWindow<DialogTalentUIView> {
public:
    // Levels before and after; 0 before: it is new.
    DialogTalent(IMainScreenCtx& main, configuration::Talent talent, std::int32_t from, std::int32_t to,
                 std::int32_t maximum)
        : AWindow(main, "views/talent"), _talent(talent), _from(from), _to(to), _maximum(maximum) {}

private:
    void OnOpen(engine::Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope) override;
    void ShowChanges(engine::Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope);
    void Appear(engine::Handle<DialogTalentUIView> view, framework::IDisposeProvider& scope);

    configuration::Talent _talent;
    std::int32_t _from, _to, _maximum;
    engine::Tween _appearing;
};

}  // namespace game
