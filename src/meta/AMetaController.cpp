#include "meta/AMetaController.h"

#include "meta/MetaContext.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

AMetaController::AMetaController(MetaContext& meta)
    : Meta(meta), Profile(meta.Profile()), Rules(meta.Rules()), _door(meta.Door()) {}

void AMetaController::Tell(framework::Callback<void(WrapperAnalyticsService&)> event) {
    _door.Tell([&game = Meta.Game(), event = std::move(event)] { event(game.Analytics()); });
}

void AMetaController::Arrive(const Awards& late) { Meta.Arrive(late); }

void AMetaController::ShowAd(const char* placement, framework::Callback<void(bool)> done) {
    Meta.Game().ShowAd(framework::Bound(&Meta,
                                        [meta = &Meta, done = std::move(done)](bool watched) {
                                            if (!meta->IsDisposed()) done(watched);
                                        }),
                       placement);
}

}  // namespace game
