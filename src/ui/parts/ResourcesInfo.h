#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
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

namespace Show {
void Balances(framework::IDisposeProvider& scope, const IMetaState& profile,
              engine::Handle<ResourcesInfoView> view);
}

}  // namespace game
