#include "ui/parts/ResourcesInfo.h"

#include "engine/ui/UiTweens.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"
#include "ui/parts/Show.h"

namespace game {

void ResourcesInfoView::Animate() { engine::FadeTo(*Group, 1, 1.0f).SetRealTime(); }

void ResourcesInfoPresenter::Bind(engine::Handle<ResourcesInfoView> view, const IMetaState& state,
                                  framework::IDisposeProvider& owner) {
    const auto presenter = framework::Make<ResourcesInfoPresenter>(state);
    owner.AddDisposable(presenter->APresenter::Bind(view));
}

void ResourcesInfoPresenter::OnBind(engine::Handle<ResourcesInfoView> view,
                                    framework::IDisposeProvider& scope) {
    Show::Number(scope, _state.Currency().Soft(), view->Soft);
    Show::Number(scope, _state.Currency().Hard(), view->Hard);
}

}  // namespace game
