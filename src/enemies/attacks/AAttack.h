#pragma once
#include "configuration/rules/Enemies.h"
#include "configuration/rules/Projectiles.h"
#include "enemies/steps/AEnemyBehaviour.h"

namespace game {

// What an enemy's row says of one entry of its attacks. Seconds.
struct AttackParameters {
    std::shared_ptr<const IDamageRangeSource> Damage;
    std::int32_t AttacksCount = 1;
    float AttackTime = 0;  // of all of them together
    float CastTime = 0;    // of each
    float AimedFreezeDuration = 0;
    std::int32_t ProjectilesCount = 1;  // of each
    std::int32_t AnimationIndex = 0;
    bool AnimateSingleShot = false;  // one swing for all shots
    const configuration::ProjectilesTable::Behaviour* ProjectileBehaviour =
        nullptr;  // null: he shoots nothing
    std::string ProjectileView;
    const configuration::EnemiesTable::AttackPostEffect* AttackPostEffect = nullptr;  // optional
};

// A way to attack. Derive from it, say what one attack is, and list the class in Archetypes.h.
class AAttack : public AEnemyBehaviour {
public:
    using Row = configuration::EnemiesTable::Attack;

    AAttack(EnemyCtx& enemy, const Row& row, AttackParameters parameters)
        : AEnemyBehaviour(enemy), _row(row), _parameters(std::move(parameters)) {}

    Step Run();

protected:
    // One of his attacks, which should last that long.
    virtual Step Attack(float duration) = 0;
    // At the moment in which the animation hits, once for each shot.
    virtual void Strike() {}
    // The line that shows where he aims.
    virtual AttackLane Lane() const;

    const Row& Configuration() const { return _row; }
    const AttackParameters& Parameters() const { return _parameters; }

    // ---- parts of attacks ----
    // Winds up, so that everybody sees what will come. At least 0.1 s.
    Step Cast(float duration, bool lookAtPlayer);
    // Shows where he aims and holds still; half of the time is left to get out of the way.
    Step Focus(float duration);
    Step LookAtPlayer(float duration);
    // Plays the animation of the attack, which calls Strike.
    Step Burst(std::int32_t shots, float duration);
    // The same without an end of its own, until EndBurst.
    void StartBurst(std::int32_t shots, float speed, framework::Action onFinished);
    void EndBurst();

    // From his muzzle; `duration` for shots that last.
    Activity Shoot(const glm::vec3& target, float duration = 0);
    ProjectileSpawn MakeShot(const glm::vec3& from, const glm::vec3& to) const;
    // Marks where the shot will land, if the rules want that. He may have died meanwhile. Null when nothing
    // flies.
    static Activity Launch(ILevelCtx& level, const Row& attack, const EnemyRow& enemy, ProjectileSpawn shot);

private:
    Step BurstByClock(std::int32_t shots, float duration);
    Activity Telegraph() const;
    std::shared_ptr<framework::IDisposable> TelegraphDestination() const;

    const Row& _row;
    AttackParameters _parameters;
    std::int32_t _shotsLeft = 0;
};

}  // namespace game
