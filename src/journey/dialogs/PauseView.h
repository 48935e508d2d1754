#pragma once
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Toggle.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"

namespace game {

class PauseView final : public framework::AUIView {
public:
    using List = engine::Handle<framework::ReactiveCollectionLayoutUIView>;

    engine::Handle<engine::Label> Stage;
    engine::Handle<engine::Picture> Progress;
    List Abilities, Rewards;
    engine::Handle<engine::SceneObject> NoAbilities, RewardsCard;
    engine::Handle<engine::SceneObject> Info;  // what the tapped ability does
    engine::Handle<engine::Label> InfoTitle, InfoText;
    engine::Handle<engine::Toggle> Sounds, Music;
    engine::Handle<engine::Button> Continue, Home;
    // Asks whether to leave the run.
    engine::Handle<engine::SceneObject> Question;
    engine::Handle<engine::Label> QuestionText;
    engine::Handle<engine::Button> Leave, Stay;
};
COMPONENT(PauseView, Stage, Progress, Abilities, Rewards, NoAbilities, RewardsCard, Info, InfoTitle, InfoText,
          Sounds, Music, Continue, Home, Question, QuestionText, Leave, Stay)

}  // namespace game
