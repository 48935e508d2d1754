#include "enemies/steps/AEnemyBehaviour.h"

#include "configuration/GameConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "run/IJourneyCtx.h"

namespace game {

IGameCtx& AEnemyBehaviour::Game() const { return _enemy.Game(); }
ILevelCtx& AEnemyBehaviour::Level() const { return _enemy.LevelCtx(); }
EnemyFigure& AEnemyBehaviour::Figure() const { return _enemy.Figure(); }
EnemyHeading& AEnemyBehaviour::Heading() const { return _enemy.Heading(); }
engine::SceneObject& AEnemyBehaviour::Pivot() const { return *_enemy.Pivot(); }

const engine::Handle<engine::CharacterController>& AEnemyBehaviour::Character() const {
    return _enemy.EnemyView()->CharacterController;
}

glm::vec3 AEnemyBehaviour::PlayerPosition() const {
    const auto& hero = Level().PlayerPivotRefComp().Val;
    return hero ? hero->Position() : Pivot().Position();
}

Activity AEnemyBehaviour::StartLookAtPlayerAct() const {
    // The level holds both.
    const std::shared_ptr<const PivotRefComp> hero(std::shared_ptr<void>(), &Level().PlayerPivotRefComp());
    return Level().StartCharacterLookAtAct(_enemy.Pivot(), hero);
}

framework::Lent<IVisualEffectActivity> AEnemyBehaviour::MarkGround(
    const glm::vec3& place, float scale, engine::Handle<engine::SceneObject> follow) const {
    return MarkGround(Level(), _enemy.EnemyConfig(), place, scale, follow);
}

framework::Lent<IVisualEffectActivity> AEnemyBehaviour::MarkGround(
    ILevelCtx& level, const EnemyRow& enemy, const glm::vec3& place, float scale,
    engine::Handle<engine::SceneObject> follow) {
    const std::string& own = enemy.TrajectoryTelegraphVFX;
    const std::string& usual =
        level.JourneyCtx().GameCtx().GameConfig().View().Enemies.TrajectoryDestinationVFX;
    static const glm::quat FaceUp = glm::angleAxis(glm::radians(-90.0f), glm::vec3(1, 0, 0));
    return level.StartVisualEffectActivity(
        own.empty() ? usual : own,
        {.Parent = follow, .Position = {place.x, 0, place.z}, .Rotation = FaceUp, .Scale = scale});
}

IGameCtx::Timer<> AEnemyBehaviour::StartWaitAct(Moment& moment, float seconds) const {
    return Game().StartWaitAct(moment.ToReach(), seconds);
}

}  // namespace game
