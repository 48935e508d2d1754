#include "ui/parts/AwardEntry.h"

#include "engine/ui/Button.h"
#include "engine/ui/UiSystem.h"
#include "framework/ui/ReactiveCollectionPresenter.h"
#include "services/IGameCtx.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/AwardLook.h"

namespace game {

void AwardEntryUIView::ShowLook(const AwardLook& look) {
    engine::SpriteRef background = look.Background;
    if (!look.Rarity) {
        if (DefaultBackground.empty()) {
            background = nullptr;
        } else if (!background) {
            background = engine::UiSystem::Get().Sprites().Get(DefaultBackground);
        }
    }
    Background->SetEnabled(background != nullptr);
    Background->SetSprite(std::move(background));
    Image->SetSprite(look.Icon);
    if (!Slot) return;
    Slot->SetSprite(look.Slot);
    Slot->Owner().SetActive(look.Slot != nullptr);
}

std::shared_ptr<framework::IDisposable> AwardEntryPresenter::BindAwardsCollection(
    const IGameCtx& game, IMainScreenCtx* main,
    engine::Handle<framework::ReactiveCollectionLayoutUIView> list, Awards awards) {
    using List = framework::ReactiveCollectionPresenter<Award, AwardEntryUIView>;
    return framework::Make<List>(
               std::move(awards),
               [&game, main](const Award& award, engine::Handle<AwardEntryUIView> cell) {
                   return framework::Make<AwardEntryPresenter>(award, game, main)->Bind(cell);
               })
        ->Bind(list);
}

void AwardEntryPresenter::OnBind(engine::Handle<AwardEntryUIView> view, framework::IDisposeProvider& scope) {
    const int32_t count = CountOf(_award);
    view->Count->SetText("x" + std::to_string(count));
    view->Count->Owner().SetActive(view->ForceCount || count > 1);
    view->ShowLook(LookOf(_award, _game.GameConfig()));
    if (!_main) return;
    view->Background->SetTouchTarget(true);
    Subscribe(view->Owner().GetOrAddComponent<engine::Button>().Clicked, scope, [this, &scope] {
        if (const auto window = InformationOn(_award, *_main)) window->Open(scope);
    });
}

}  // namespace game
