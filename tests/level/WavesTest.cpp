/*
 * Feeds the wave controller hand-made time and a hand-set flag, and records which waves it spawns.
 * A wave comes either because the flag says nobody is left or because the cooldown has run out;
 * the first one needs StartSpawnWaveEnemies.
 */
#include <gmock/gmock.h>

#include "level/enemies/WaveControllerSys.h"

namespace game {
namespace {

using configuration::RaidsTable;

struct Waves : testing::Test {
    Waves() { level.WaveSpawns = {{{"a"}}, {{"_"}}, {{"b", "c"}}}; }

    RaidsTable::Level level;
    std::vector<std::string> came;
    bool empty = false;  // nobody is alive or on his way
    // Built before the constructor body fills level, and tests change level later still, so the
    // controller has to see the live object. The callbacks use came and empty, which are therefore
    // declared above it.
    WaveControllerSys waves{level,
                            [this](const RaidsTable::Level::WaveSpawn& wave) {
                                came.push_back(wave.Enemies.front());
                                // The wave "_" leaves the flag true, so the next update may go
                                // straight on to the wave after it.
                                empty = wave.Enemies.front() == "_";
                            },
                            [this] { return empty; }};
};

TEST_F(Waves, ComeWhenTheHeroHasCrossedTheLineAndTheLastOneHasFallen) {
    empty = true;
    waves.OnUpdate(100);
    EXPECT_THAT(came, testing::IsEmpty()) << "the hero stands at the start";
    waves.StartSpawnWaveEnemies();
    // A repeated start must not bring the second wave.
    waves.StartSpawnWaveEnemies();
    EXPECT_THAT(came, testing::ElementsAre("a"));
    waves.OnUpdate(1);
    EXPECT_EQ(waves.CurrentWave(), 1);
    empty = true;
    waves.OnUpdate(0);
    waves.OnUpdate(0);  // nobody was in the second one
    EXPECT_THAT(came, testing::ElementsAre("a", "_", "b"));
    EXPECT_FALSE(waves.HasMoreWaves());
    empty = true;
    waves.OnUpdate(100);
    EXPECT_EQ(came.size(), 3u);
}

TEST_F(Waves, ComeAfterAWhileAlthoughEnemiesLive) {
    level.WaveSpawnCooldown = 10.9f;
    waves.StartSpawnWaveEnemies();
    waves.OnUpdate(3.7f);
    EXPECT_EQ(waves.SecondsToNextWave(), 7);
    // 3.7 and 7.2 make 10.9, exactly the cooldown, and the first wave is still current; the next
    // 0.1 brings the second.
    waves.OnUpdate(7.2f);
    EXPECT_EQ(waves.CurrentWave(), 1) << "not before its time is over";
    waves.OnUpdate(0.1f);
    EXPECT_EQ(waves.CurrentWave(), 2);
}

TEST_F(Waves, AreNoneWithoutACooldown) {
    level.WaveSpawnCooldown = 0;
    EXPECT_FALSE(waves.HasMoreWaves());
}

}  // namespace
}  // namespace game
