/*
 * Counts the time and hands out a level's waves one at a time, once started.
 */
#include "level/enemies/WaveControllerSys.h"

namespace game {

void WaveControllerSys::StartSpawnWaveEnemies() {
    if (_disposed || _running || _current > 0) return;
    _running = true;
    NextWave();
}

void WaveControllerSys::OnUpdate(float deltaTime) {
    if (!_running || _disposed) return;
    _elapsed += deltaTime;
    if (_elapsed > _level.WaveSpawnCooldown || _isEmpty()) NextWave();
}

void WaveControllerSys::NextWave() {
    // With three waves, the third call finds 3 < 3 false: the last wave still spawns, but updates
    // stop.
    _running = _current + 1 < WaveCount();
    if (!HasMoreWaves()) return;
    _elapsed = 0;
    _spawnWave(_level.WaveSpawns[static_cast<std::size_t>(_current++)]);
}

}  // namespace game
