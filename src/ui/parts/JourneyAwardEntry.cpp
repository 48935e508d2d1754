#include "ui/parts/JourneyAwardEntry.h"

#include "services/IGameCtx.h"
#include "ui/parts/AwardLook.h"

namespace game {

void JourneyAwardEntryPresenter::OnBind(engine::Handle<JourneyAwardEntryUIView> view,
                                        framework::IDisposeProvider&) {
    const AwardLook look = LookOf(_award, _game.GameConfig());
    const bool isItem =
        std::holds_alternative<ItemAward>(_award) || std::holds_alternative<HideAward>(_award);
    view->Type = isItem ? AwardViewType::Item : AwardViewType::Resource;
    view->Count = CountOf(_award);
    if (isItem) view->Rarity = *look.Rarity;

    view->ItemAward->SetActive(isItem);
    view->ResouceAward->SetActive(!isItem);
    const std::string count = "x" + std::to_string(view->Count);
    if (isItem) {
        view->ItemAward->ShowLook(look);
        if (view->ItemAward->Count) view->ItemAward->Count->SetText(view->Count < 2 ? "" : count);
    } else {
        view->ResouceAward->ShowLook(look);
        view->ResouceAward->Count->SetText(count);
    }
    if (view->ItemAward->Count) view->ItemAward->Count->Owner().SetActive(false);
    view->ResouceAward->Count->Owner().SetActive(false);
}

}  // namespace game
