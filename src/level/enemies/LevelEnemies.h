#pragma once
#include <optional>
#include <vector>

#include "framework/lifetime/ImplicitlyDisposablesContainer.h"
#include "level/enemies/EnemyScaling.h"
#include "run/Activity.h"
#include "run/IEnemyCtx.h"

namespace game {

class EnemyView;
class IGameCtx;
class ILevelCtx;
class LevelRoom;
class LevelSystems;

// Everybody who fights the hero in a level: how they come, and who is still there.
class LevelEnemies final : public framework::ADisposable {
public:
    using Enemy = configuration::EnemiesTable::Enemy;

    LevelEnemies(ILevelCtx& level, const LevelRoom& room, LevelSystems& systems);

    std::int32_t Count() const { return static_cast<std::int32_t>(_alive.size()); }
    // Nobody is alive or on his way.
    bool IsEmpty() const { return _alive.empty() && _coming == 0; }

    // Each at the spawn point of his place in the list; "_" leaves one out. With a delay, in seconds, an
    // effect announces them.
    void SpawnGroup(const std::vector<std::string>& enemies, float delay);
    void SpawnSoon(const std::string& enemy, const glm::vec3& position, float delay);
    // Whoever comes while others are there; beside what stands at that place. countHP: towards the health
    // that the HUD shows of all.
    void SpawnAtPosition(const std::string& enemy, const glm::vec3& position, bool countHP = true);

    // Out of the walls around the room, by the width that one sees of them.
    void KeepInside() const;

    // Told by the level, once for each. False: he comes back out of his own blast.
    bool OnKilled(IAbilityTarget& enemy);
    void KillAll();

    // ---- their health as one, for the HUD ----
    void ExpectHealth(std::int64_t health);
    void OnDamageReceived(std::int32_t damage);
    std::int64_t HealthLeft() const {
        return IsEmpty() ? 0 : std::max<std::int64_t>(0, _totalHp - _totalDamage);
    }
    std::int64_t TotalHealth() const { return _totalHp; }

    const EnemyScaling& Scaling() const { return _scaling; }

    // Tells HealthLeft.
    framework::Event<> HealthChanged;
    // The boss has come back as somebody else, whose health counts anew.
    framework::Event<> BossReturned;
    // Though somebody was due, and the room is empty: a wave without anybody, or somebody who can't be made.
    framework::Event<> NobodyCame;

protected:
    void OnDispose() override;

private:
    struct Arrival {
        bool AtLevelStart = true;
        bool CountHP = true;  // see SpawnAtPosition
        std::optional<glm::vec3> LandsAt;
    };

    void SpawnAtPoint(const std::string& enemy, std::size_t point, float delay);
    void Announce(const std::string& enemy, const glm::vec3& position, const Arrival& arrival, float delay);
    void Spawn(const std::string& enemy, const glm::vec3& position, Arrival arrival);
    void SpawnChild(const std::string& enemy, const glm::vec3& place, std::optional<glm::vec3> thrownFrom);
    std::shared_ptr<framework::IDisposable> Open(const Enemy& row, engine::Handle<EnemyView> view,
                                                 Arrival arrival, framework::Action leave);
    void CheckWhetherAnybodyCame();
    void WatchForSuicide(IEnemyCtx& enemy);
    void StartDead(IEnemyCtx& enemy);
    void Kill(IEnemyCtx& enemy);
    void PlayDeadPostEffects(IEnemyCtx& enemy);

    ILevelCtx& _level;
    IGameCtx& _game;
    const LevelRoom& _room;
    LevelSystems& _systems;
    EnemyScaling _scaling;
    framework::Ref<framework::ImplicitlyDisposablesContainer> _nodes;
    std::vector<IEnemyCtx*> _alive;
    std::vector<IAbilityTarget*> _comingBack;  // who are about to die
    int _coming = 0;
    std::int64_t _totalHp = 0, _totalDamage = 0;
};

}  // namespace game
