#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class LanguageEntryUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Label;
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::SceneObject> Current;
};
DESCRIBE(LanguageEntryUIView, Label, Button, Current)

class DialogLanguageUIView final : public framework::AUIView {
public:
    engine::Handle<framework::ReactiveCollectionLayoutUIView> Languages;
};
DESCRIBE(DialogLanguageUIView, Languages)

// Stores the language that the player picks. True: it is another one, and whoever opened this shows it.
class DialogLanguage final : public AMainWindow<DialogLanguageUIView, bool> {
public:
    explicit DialogLanguage(IMainScreenCtx& main) : AWindow(main, "views/language") {}

private:
    void OnOpen(engine::Handle<DialogLanguageUIView> view, framework::IDisposeProvider& scope) override;
};

}  // namespace game
