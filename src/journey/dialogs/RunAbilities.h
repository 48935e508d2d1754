#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "run/IJourneyCtx.h"

namespace game {

// An ability with how far it has come: `<use part="run-ability"/>`.
class RunAbilityView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> Button;
    engine::Handle<engine::Picture> Background, Icon, Level;
};
COMPONENT(RunAbilityView, Button, Background, Icon, Level)

// What the hero has picked up in this run, each once. Without what he wears and was born with.
std::vector<configuration::PlayerAbilityId> AbilitiesOf(const IJourneyCtx& journey);
// A tap on one calls `onClick`.
void ShowAbilities(framework::IDisposeProvider& scope, const IJourneyCtx& journey,
                   engine::Handle<framework::ReactiveCollectionLayoutUIView> list,
                   engine::Callback<void(configuration::PlayerAbilityId)> onClick = nullptr);

}  // namespace game
