#pragma once
#include "configuration/rules/Raids.h"
#include "framework/pools/IActivity.h"

namespace game {

// Lets the enemies of a level come wave by wave: the next one as soon as nobody is left, or after a while.
class WaveControllerSys final : public virtual framework::IUpdatableSystem {
public:
    using WaveSpawn = configuration::RaidsTable::Level::WaveSpawn;
    using SpawnWave = framework::Callback<void(const WaveSpawn&)>;

    // `isEmpty`: nobody is alive or on his way.
    WaveControllerSys(const configuration::RaidsTable::Level& level, SpawnWave spawnWave,
                      framework::Callback<bool()> isEmpty)
        : _level(level), _spawnWave(std::move(spawnWave)), _isEmpty(std::move(isEmpty)) {}

    // When the hero has crossed the line.
    void StartSpawnWaveEnemies();
    void OnUpdate(float deltaTime) override;

    std::int32_t CurrentWave() const { return _current; }  // from 1; 0 before the first
    // 0: the enemies of this level don't come in waves.
    std::int32_t WaveCount() const {
        return _level.WaveSpawnCooldown > 0 ? static_cast<std::int32_t>(_level.WaveSpawns.size()) : 0;
    }
    bool HasMoreWaves() const { return _current < WaveCount(); }
    std::int32_t SecondsToNextWave() const {
        return static_cast<std::int32_t>(_level.WaveSpawnCooldown) - static_cast<std::int32_t>(_elapsed);
    }

    bool IsDisposed() const override { return _disposed; }
    void Dispose() override { _disposed = true; }

private:
    void NextWave();

    const configuration::RaidsTable::Level& _level;
    SpawnWave _spawnWave;
    framework::Callback<bool()> _isEmpty;
    std::int32_t _current = 0;
    float _elapsed = 0;  // seconds since the present wave began
    bool _running = false, _disposed = false;
};

}  // namespace game
