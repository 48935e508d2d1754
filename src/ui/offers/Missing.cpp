/*
 * Stands in for the promotion and time rewards windows with a Missing that carries the promotion's
 * id or a fixed name.
 */
#include "profile/promotions/PromotionEntryState.h"
#include "ui/window/MissingWindow.h"
#include "ui/window/OffersWindows.h"

namespace game {

Window<> PromotionWindow(IMainScreenCtx&, std::shared_ptr<PromotionEntryState> promotion) {
    return Missing{promotion->Configuration().Id};
}
Window<> TimeRewardsWindow(IMainScreenCtx&) { return Missing{"time-rewards"}; }

}  // namespace game
