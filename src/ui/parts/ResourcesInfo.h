#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "framework/ui/APresenter.h"
#include "framework/ui/AUIView.h"

namespace game {

class IMetaState;

// The strip with coins and gems in windows where one pays.
class ResourcesInfoView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Soft, Hard;
    engine::Handle<engine::CanvasGroup> Group;

    void Reset() { Group->SetAlpha(0); }
    // Fades it in.
    void Animate();
};
COMPONENT(ResourcesInfoView, Soft, Hard, Group)

class ResourcesInfoPresenter final : public framework::APresenter<ResourcesInfoView> {
public:
    explicit ResourcesInfoPresenter(const IMetaState& state) : _state(state) {}

    // For as long as the owner lasts.
    static void Bind(engine::Handle<ResourcesInfoView> view, const IMetaState& state,
                     framework::IDisposeProvider& owner);

protected:
    void OnBind(engine::Handle<ResourcesInfoView> view, framework::IDisposeProvider& scope) override;

private:
    const IMetaState& _state;
};

}  // namespace game
