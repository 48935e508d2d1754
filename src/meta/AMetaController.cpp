#include "meta/AMetaController.h"

#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

AMetaController::AMetaController(MetaContext& meta)
    : Meta(meta), Profile(meta.Profile()), Rules(meta.Rules()) {}

void AMetaController::Tell(framework::Callback<void(WrapperAnalyticsService&)> event) {
    Meta.Door().Tell([&game = Meta.Game(), event = std::move(event)] { event(game.Analytics()); });
}

framework::Promise<bool> AMetaController::WatchAd(const char* placement) {
    framework::Pending<bool> watched;
    Meta.Game().ShowAd(framework::Bound(&Meta,
                                        [meta = &Meta, watched](bool due) {
                                            if (!meta->IsDisposed()) watched.Resolve(due);
                                        }),
                       placement);
    return watched;
}

}  // namespace game
