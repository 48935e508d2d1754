/*
 * Shows the level on a ribbon chosen by its band, takes the waiting rewards and lists them, then
 * plays the sound and starts the pop-in of the steps.
 */
#include "ui/adventure/LevelUpWindow.h"

#include "meta/IMetaContext.h"
#include "meta/journey/IMetaCoreController.h"
#include "services/AudioSystem.h"
#include "ui/shell/awards/AwardEntry.h"
#include "ui/shell/parts/PopIn.h"

namespace game {

namespace {

// Up to 9 is blue, 10 to 25 green, 26 to 49 purple, and 50 upwards yellow.
const char* RibbonOf(std::int32_t level) {
    if (level < 10) return "ribbon-blue";
    if (level <= 25) return "ribbon-green";
    return level < 50 ? "ribbon-purple" : "ribbon-yellow";
}

}  // namespace

void LevelUpWindow::OnOpen(engine::Handle<DialogAdventureLevelUIView> view,
                           framework::IDisposeProvider& scope) {
    auto& game = Context().GameCtx();
    view->Level->SetText(std::to_string(_level));
    view->BannerImage->SetSprite(RibbonOf(_level));
    // May come back without rewards; an empty list is bound then, and the level is still shown.
    const auto taken = game.MetaContext().Core().TakeLevelUpRewards();
    scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(game, &Context(), view->Collection,
                                                                  taken ? *taken : Awards()));
    game.Audio().PlaySound("level_up_meta");
    PopIn(view->Steps, scope);
}

}  // namespace game
