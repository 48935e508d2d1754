/*
 * Binds the labels for soft and hard currency to the profile's balances, and fades their strip in.
 */
#include "ui/parts/ResourcesInfo.h"

#include "engine/ui/UiTweens.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "ui/parts/Show.h"

namespace game {

// Fades from the alpha that the group has now, so Reset has to come before it.
void ResourcesInfoView::Animate() { engine::FadeTo(*Group, 1, 1.0f).SetRealTime(); }

void Show::Balances(framework::IDisposeProvider& scope, const IMetaState& profile,
                    engine::Handle<ResourcesInfoView> view) {
    Number(scope, profile.Currency().Soft(), view->Soft);
    Number(scope, profile.Currency().Hard(), view->Hard);
}

}  // namespace game
