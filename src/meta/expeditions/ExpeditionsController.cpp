/*
 * Takes a hero's expedition from start to payout, and pays out the common pot of coins. An
 * expedition must be Ready to start, InProgress to be called back and Finished to be paid; Is
 * checks this before the profile changes, and a wrong status gives Unavailable. After the change
 * analytics are told, and rewards go out last through ProcessAwards under the EXPEDITIONS source.
 */
#include "meta/expeditions/ExpeditionsController.h"

#include <algorithm>

#include "configuration/constants/Constants.h"
#include "meta/MetaContext.h"
#include "meta/analytics/AnalyticsController.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/expeditions/ExpeditionsState.h"

namespace game {

using configuration::Constants::AssetSource::EXPEDITIONS;

bool ExpeditionsController::Is(IHeroState& hero, ExpeditionStatus status) const {
    return std::ranges::any_of(Profile.Expeditions->Expeditions(), [&](auto& expedition) {
        // Heroes are matched by address, so callers must pass the profile's own hero object; an
        // equal copy would match nothing and be refused.
        return &expedition->Hero() == &hero && expedition->Status().Get() == status;
    });
}

Result<> ExpeditionsController::StartExpedition(IHeroState& hero) {
    return Do([&]() -> Result<> {
        if (!Is(hero, ExpeditionStatus::Ready)) return Refusal::Unavailable;
        Profile.Expeditions->StartExpedition(hero);
        Meta.Analytics().OnHeroExpeditionStart(hero.Name());
        return {};
    });
}

Result<> ExpeditionsController::FinishExpedition(IHeroState& hero) {
    return DoUnsaved([&]() -> Result<> {
        if (!Is(hero, ExpeditionStatus::InProgress)) return Refusal::Unavailable;
        Profile.Expeditions->FinishExpedition(hero);
        // True marks a hero called back early; CompleteExpedition sends false for one that is
        // paid.
        Meta.Analytics().OnHeroExpeditionComplete(hero.Name(), true);
        return {};
    });
}

Result<Awards> ExpeditionsController::CompleteExpedition(IHeroState& hero) {
    return Do([&]() -> Result<Awards> {
        if (!Is(hero, ExpeditionStatus::Finished)) return Refusal::Unavailable;
        // Kept by value, since FinishExpedition works on the same expedition before the awards are
        // paid.
        const Awards awards = Profile.Expeditions->CompleteExpedition(hero);
        Profile.Expeditions->FinishExpedition(hero);
        Meta.Analytics().OnHeroExpeditionComplete(hero.Name(), false);
        return Meta.Common().ProcessAwards(awards, EXPEDITIONS);
    });
}

Result<Awards> ExpeditionsController::TakeCommon() {
    return Do([&]() -> Result<Awards> {
        if (!Profile.Expeditions->CommonUnlocked().Get()) return Refusal::Unavailable;
        // Read before ResetCommon, so that the pot's amount is still known when it is paid out
        // below.
        const int32_t coins = Profile.Expeditions->CommonTotal().Get();
        Profile.Expeditions->ResetCommon();
        Meta.Analytics().OnCommonRewardReceived(coins, Profile.Expeditions->CommonMax().Get());
        return Meta.Common().ProcessAwards({SoftCurrencyAward{coins}}, EXPEDITIONS);
    });
}

}  // namespace game
