/*
 * Plays rooms inside the running game and checks when gates open, what is paid, how enemies come
 * and go, and what the hero sees and hears. A test enters a stage, changes something through the
 * level or the journey, lets a number of steps pass with Run and looks at the result. Some rules
 * are changed in place in the configuration, and it matters whether that happens before the room
 * is built or after. Enemies are removed by raising KillEnemies, which may have to be repeated,
 * since the fallen can leave others behind.
 */
#include <set>

#include "app/QuietLog.h"
#include "app/RunningGame.h"
#include "combat/feedback/VisualEffectView.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/UiSystem.h"
#include "hero/input/JoystickView.h"
#include "journey/JourneyCtx.h"
#include "level/LevelCtx.h"
#include "level/LevelSceneView.h"
#include "level/traps/PortalView.h"
#include "level/triggers/LevelGatesView.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/IMetaState.h"
#include "profile/statistics/AnalyticsState.h"
#include "run/level/ILevelCtx.h"
#include "run/level/ILevelHud.h"
#include "run/stats/SimpleDamageSources.h"
#include "services/IGameCtx.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

// Rooms of the real chapters, played without any shot.
struct RoomTest : RunningGame {
    using Difficulty = configuration::GameDifficulty;
    // The journey begins through the state machine, as in the game, so the level appears some
    // steps later. The wait ends as soon as it is there, and 30 more steps let the room get going.
    // The hero then ignores damage; a test that needs him hurt has to switch this off.
    void Enter(const std::string& raid, std::int32_t stage, Difficulty difficulty = Difficulty::Normal) {
        Game().Machine().Dispatch(
            GameNodeFactory::StartJourney({.Raid = raid, .LevelIdx = stage, .GameDifficulty = difficulty}));
        for (int i = 0; i < 300 && !(Game().Journey() && Game().Journey()->Level()); ++i) Run(1);
        Run(30);
        Game().Journey()->PlayerIgnoreDamageComp()->IgnoreDamage = true;
    }
    JourneyCtx& Journey() { return *Game().Journey(); }
    // Asked for anew at each call, because leaving a room or reloading it makes another level. A
    // reference kept across such a change would point to the old one.
    ILevelCtx& Level() { return *Journey().Level(); }
    LevelGatesView& Gates() {
        return *engine::SceneSystem::Get().Root().GetComponentInChildren<LevelGatesView>();
    }
    bool GatesAreOpen() { return Gates().Opened->ActiveSelf(); }
    void PutHero(const glm::vec3& place) { Level().PlayerPivotRefComp().Val->SetPosition(place); }
    // As a server's rules may change him.
    configuration::EnemiesTable::Enemy& RowOf(const char* enemy) {
        const auto& rows = Game().GameConfig().Logic().Enemies.Enemies;
        // Enemies refer to this row itself, not to a copy, so a change made here also counts for
        // those who are made later.
        return const_cast<configuration::EnemiesTable::Enemy&>(rows.at(enemy));
    }
    // Who is in the air can't be killed before he lands.
    void KillAll() {
        // One signal is not enough: children may come out of the fallen after it was raised. The
        // count is limited so that somebody who can't be killed makes the test fail instead of
        // running forever. The 50 steps at the end give the room time to notice.
        for (int i = 0; i < 60 && Level().EnemiesCount() > 0; ++i) {
            Journey().KillEnemies.Raise();
            Run(5);
        }
        Run(50);
    }
};

TEST_F(RoomTest, OpensWhenEverybodyHasFallenAndPaysTheStageOnce) {
    for (int i = 0; i < 4; ++i)  // 24% more coins
        Game().MetaContext().Common().AddTalentLevel(configuration::Talent::TimeReward);
    Enter("buttercup", 1);
    const auto stage = Level().StageConfiguration();
    EXPECT_GT(Level().EnemiesCount(), 0);
    EXPECT_FALSE(GatesAreOpen());
    KillAll();
    EXPECT_EQ(Level().EnemiesCount(), 0);
    EXPECT_TRUE(GatesAreOpen());
    // A long wait, so that a second payment would show in the sums. The coins are rounded after
    // the talent is applied: a score of 50 would pay 62.
    Run(240);
    EXPECT_EQ(Journey().CompletionReward().SoftCurrency, std::lround(1.24 * stage.Score));
    EXPECT_EQ(Journey().PlayerXpComp().Val, stage.Experience);
}

TEST_F(RoomTest, StandsStillUnderEveryWindowAndGoesOnWithoutIt) {
    Enter("buttercup", 1);
    for (const auto& [name, open] : NamedRunWindow::All()) {
        // Each window gets an owner of its own, and disposing of that closes just this one. The
        // pause has to end with it, or the next round would start in a room that already stands
        // still.
        const auto owner = framework::Make<framework::CompositeDisposable>();
        ASSERT_TRUE(open(Level(), *owner)) << name;
        Run(30);
        EXPECT_FALSE(Level().Windows().Open().empty()) << name;
        EXPECT_TRUE(Level().Hud().Pause().Get()) << name;
        owner->Dispose();
        Run(45);
        EXPECT_TRUE(Level().Windows().Open().empty()) << name;
        EXPECT_FALSE(Level().Hud().Pause().Get()) << name;
    }
}

TEST_F(RoomTest, IsWonLikeAnyOtherWhenItIsTheFirstOfAll) {
    Enter(Game().GameConfig().Logic().Constants.TutorialRaid, 0);
    int won = 0;
    const auto listening = Level().LevelCompleted.Subscribe([&] { ++won; });
    // The first room goes through three steps. In each the gates are still closed, standing on the
    // trigger brings one enemy, and his fall clears the way for the next step.
    for (int step = 0; step < 3; ++step) {
        EXPECT_FALSE(GatesAreOpen());
        PutHero(engine::SceneSystem::Get().Root().Find("TutorialTrigger")->Position());
        Run(60);
        EXPECT_EQ(Level().EnemiesCount(), 1);
        KillAll();
    }
    EXPECT_TRUE(GatesAreOpen());
    // The listener has been there since before the first step, so a room that reported its end
    // after each one would count three.
    EXPECT_EQ(won, 1);
}

TEST_F(RoomTest, OpensWhenItIsTheFirstOfAllAndItsStepsOrItsEnemiesAreMissing) {
    const auto& rules = Game().GameConfig().Logic();
    const std::string first = rules.Constants.TutorialRaid;
    const auto& stage = configuration::FindRaid(rules, first)->StagesNormal.at(0);
    auto& row = const_cast<configuration::RaidsTable::Level&>(rules.Raids.Levels.at(stage.Levels.at(0)));
    const QuietLog quiet;
    // The names are spoilt before the room is built. Each step then has nobody to wait for, but
    // its trigger must still appear and the last one must open the gates.
    for (std::string& enemy : row.Spawns.at(0).Enemies) enemy = "nobody";
    Enter(first, 0);
    for (int step = 0; step < 3; ++step) {
        const auto* light = engine::SceneSystem::Get().Root().Find("TutorialTrigger");
        ASSERT_TRUE(light) << step;
        PutHero(light->Position());
        Run(120);
    }
    EXPECT_TRUE(GatesAreOpen());
    // The second half takes away the steps themselves. The row is read again by the reload, so it
    // has to be emptied first.
    row.SpecialTutorialQueue.clear();
    Journey().ReloadLevel();
    Run(200);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, OpensWhenARunStartsInItWhateverWavesItsRowHas) {
    const auto& rules = Game().GameConfig().Logic();
    const auto& stage = configuration::FindRaid(rules, "buttercup")->StagesNormal.at(0);
    auto& row = const_cast<configuration::RaidsTable::Level&>(rules.Raids.Levels.at(stage.Levels.at(0)));
    // These waves would hold the gates shut in an ordinary room. In the room where a run starts
    // they must not count.
    row.WaveSpawns = {{{"thistlet"}}};
    row.WaveSpawnCooldown = 10;
    Game().MetaContext().Common().AddTalentLevel(configuration::Talent::Glory);
    Enter("buttercup", 0);
    ASSERT_TRUE(Level().IsStartingLevel());
    Run(30);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, OpensAlthoughSomebodyCameLate) {
    Enter("buttercup", 1);
    auto& room = dynamic_cast<LevelCtx&>(Level());
    bool late = false;
    // The newcomer appears inside the very call that reports the end, when the room already counts
    // as won. The gates must open all the same once he has fallen too.
    const auto listening = room.LevelCompleted.Subscribe([&] {
        late = true;
        room.Enemies().SpawnAtPosition("thistlet", {0, 0, 1});
    });
    KillAll();
    EXPECT_TRUE(late);
    KillAll();
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, OpensAlthoughNobodyWhoIsDueCanBeMade) {
    for (const auto& [name, row] : Game().GameConfig().Logic().Enemies.Enemies) {
        // The loop changes values while it walks over the same table. That works because no entry
        // is added or removed.
        RowOf(name.c_str()).Movement.Entries = {{"hover", 1}};  // which this program doesn't know
    }
    const QuietLog quiet;
    Enter("buttercup", 1);
    Run(60);
    EXPECT_EQ(Level().EnemiesCount(), 0);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, OpensAfterALastWaveInWhichNobodyComes) {
    Enter("buttercup", 4);
    // Changed after entering but before the hero reaches the line that calls the wave. The wave
    // then brings no one, so there is no death that could end it.
    const_cast<configuration::RaidsTable::Level&>(Level().LevelConfig()).WaveSpawns = {{{"_"}}};
    PutHero(engine::SceneSystem::Get().Root().Find("WaveTrigger")->Position());
    Run(90);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, IsLeftByWhoShouldExplodeWhileHeIsAway) {
    Enter("buttercup", 5);  // an angel's
    auto& row = RowOf("puddlewisp");
    // So much health that the hero's shots can't end him first. His timer of 3 runs out within a
    // movement of 4, at a time when he is far below the floor.
    row.InitialHP = 1000000;
    row.BehaviourSequence = {"m1"};
    row.MovementTime = {4};  // of which he is nowhere
    row.SuicideTimer = 3;
    dynamic_cast<LevelCtx&>(Level()).Enemies().SpawnAtPosition("puddlewisp", {0, 0, 1});
    Run(5);
    bool wasAway = false;
    for (int i = 0; i < 600 && Level().EnemiesCount() > 0; ++i) {
        Run(1);
        Level().IterateOverAbilityTargets(
            [&](IAbilityTarget& enemy) { wasAway |= enemy.Pivot()->Position().y < -1000; });
    }
    // Shows that he really was away. Otherwise the room might be empty for some other reason and
    // the test would prove nothing.
    EXPECT_TRUE(wasAway);
    EXPECT_EQ(Level().EnemiesCount(), 0);
}

TEST_F(RoomTest, OffersNoAbilityAfterTheLastBoss) {
    Enter("buttercup", 19);
    // Exactly enough for one more level, so that a choice would be due in any other room. After
    // the last boss there is nothing left to use it for, and the game must not stand still for it.
    Journey().IncreasePlayerExperience(Journey().GetExperienceNeededToNextPlayerLevel());
    KillAll();
    Run(240);
    EXPECT_FALSE(Level().Hud().Pause().Get());
    EXPECT_FALSE(dynamic_cast<LevelCtx&>(Level()).Choices().IsAnyDue());
}

TEST_F(RoomTest, IsClearedByTheLastChildOfTheLastEnemy) {
    Enter("buttercup", 1);
    // The room's own enemies go first, so that the three deaths below all come from the one
    // "sootball" and what it leaves behind.
    Journey().KillEnemies.Raise();
    dynamic_cast<LevelCtx&>(Level()).Enemies().SpawnAtPosition("sootball", {0, 0, 1});
    Run(60);
    std::vector<bool> cleared;
    const auto listening =
        Level().EnemyKilled.Subscribe([&](IAbilityTarget&) { cleared.push_back(Level().IsCleared()); });
    KillAll();
    EXPECT_THAT(cleared, testing::ElementsAre(false, false, true));
}

TEST_F(RoomTest, EndsWhenTheFriendsWhomItsBossHasCalledOnceHaveFallen) {
    auto& row = RowOf("thistleking");
    // The 0.6 is the share of health lost, not the share left: after 0.5 nobody comes, after 0.5 +
    // 0.15 = 0.65 both friends do. A third blow brings the loss to 0.8 and must not call them
    // again.
    row.SpawnOnHP = {.HP = 0.6f, .Spawns = {"waxling", "waxling"}};
    Enter("buttercup", 19);
    // Switched off so that the shares below are the whole of what the boss loses.
    Journey().SwitchPlayerDamage(false);
    bool isAnnounced = false;
    const auto hit = [&](float share) {
        Level().IterateOverAbilityTargets([&](IAbilityTarget& target) {
            auto& enemy = dynamic_cast<EnemyCtx&>(target);
            // The address tells the boss from his friends, since he refers to the row changed
            // above. They must stay unhurt for the counts to hold.
            if (&enemy.EnemyConfig() != &row) return;
            const auto damage = static_cast<std::int32_t>(share * static_cast<float>(enemy.Health().MaxHp()));
            EXPECT_TRUE(enemy.HitHandler()->Hit(HitInfo(damage, DamageType::Default, DamageElement::Fire)));
        });
        Run(5);
        // Looked at soon after the blow, while the heads are counted 60 steps later. The sign has
        // to be there before the friends can act.
        std::vector<VisualEffectView*> effects;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(effects);
        isAnnounced = std::ranges::any_of(
            effects, [](const auto* effect) { return effect->Owner().Name() == "enemy_spawn"; });
        Run(60);
        return Level().EnemiesCount();
    };
    EXPECT_EQ(hit(0.5f), 1);
    EXPECT_FALSE(isAnnounced);
    EXPECT_EQ(hit(0.15f), 3);
    EXPECT_TRUE(isAnnounced);
    EXPECT_EQ(hit(0.15f), 3);
    // The boss falls and his two friends remain, so the gates stay shut until they have gone too.
    EXPECT_EQ(hit(1), 2);
    Run(120);
    EXPECT_FALSE(GatesAreOpen());
    KillAll();
    Run(120);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, IsLeftWithTheRunsMusicAfterItsBoss) {
    Enter("croakwater", 10);
    KillAll();
    Run(240);
    // The cast holds because the test platform plays on a silent device, which keeps a list of
    // what would be heard.
    const auto& voices = static_cast<const engine::SilentAudioDevice&>(Platform().Audio.Device()).Voices();
    // Music is told from other sounds by its looping. It must be the run's clip again and at full
    // volume, not still fading in after the boss's.
    const auto music = std::ranges::find_if(voices, &engine::SilentAudioDevice::Voice::loops);
    ASSERT_NE(music, voices.end());
    EXPECT_THAT(music->clip, testing::HasSubstr("gameplay"));
    EXPECT_FLOAT_EQ(music->volume, 1);
}

TEST_F(RoomTest, IsWithoutFootstepsWhileItStandsStill) {
    Enter("buttercup", 5);
    auto& stick = *Level().Hud().JoystickView()->DragHandler;
    // The stick is held from here until the end of the drag. The footsteps must therefore come
    // back after the pause without any new movement of the finger.
    stick.DragBegan.Raise({});
    stick.Dragged.Raise({.position = {0, 100}});
    const auto steps = [this] {
        Run(2);
        return CountVoices("running");
    };
    EXPECT_EQ(steps(), 1);
    const auto standing = Level().Hud().HoldPause();
    EXPECT_EQ(steps(), 0);
    standing->Dispose();
    EXPECT_EQ(steps(), 1);
    stick.DragEnded.Raise({});
    EXPECT_EQ(steps(), 0);
}

TEST_F(RoomTest, HearsNoBowWhenSomebodyCharges) {
    Enter("buttercup", 5);
    const glm::vec3 place(0, 0.5f, 0);
    const auto& row = RowOf("hedgeling");
    // Start and end are the same place, which is how somebody who charges deals his damage: by a
    // projectile that goes nowhere. It must sound neither like a shot nor like something striking
    // a wall.
    Level().SpawnProjectile(
        {.From = place,
         .To = place,
         .Damage = std::make_shared<ConstantDamageRangeSource>(1),
         .TargetMask = Layers::MaskPlayer,
         .Behaviour = Game().GameConfig().Logic().Projectiles.Behaviours.Find(row.ProjectileBehaviour.at(0)),
         .View = row.ProjectileView.at(0)});
    Run(10);
    EXPECT_EQ(CountVoices("shot_bow"), 0);
    EXPECT_EQ(CountVoices("wall_hit"), 0);
}

TEST_F(RoomTest, GivesWhoRunsIntoTheGateAllLevelsThatHeHasEarned) {
    Enter("croakwater", 10);
    const auto& levels = Game().GameConfig().Logic().Constants.PlayerCoreLevels;
    // The stage's own experience is set to the same sum that is handed out below, so the reward is
    // worth three levels at once.
    const_cast<std::int32_t&>(Level().StageConfiguration().Experience) = levels.at(3);
    auto& room = dynamic_cast<LevelCtx&>(Level());
    room.ReceiveReward(ExperienceRewardDefinition{levels.at(3), 0});
    room.CompleteHandOut();
    Run(10);
    // The first level needs no experience, so index 3 stands for the fourth. All three steps up
    // have to happen in one go.
    EXPECT_EQ(Journey().PlayerLevel(), 4);
    EXPECT_FALSE(room.IsHandedOut());
}

TEST_F(RoomTest, DropsNoCoinsAtTheHeroWhoLacksTheTalentForThem) {
    Enter("croakwater", 10);
    PutHero({-4, 0, -6});
    bool isWon = false;
    const auto listening = Level().LevelCompleted.Subscribe([&] { isWon = true; });
    Journey().KillEnemies.Raise();
    // Stops at the step in which the room is won. Later the coins would fly to the hero anyway,
    // and being near him would say nothing.
    for (int i = 0; i < 600 && !isWon; ++i) Run(1);
    int coins = 0;
    const glm::vec3 hero = Level().PlayerPivotRefComp().Val->Position();
    Level().GraphicsProjectileRenderer().Visit([&](const IProjectileView& thing) {
        if (thing.View() == "coin" && glm::distance(thing.Position(), hero) < 2) ++coins;
    });
    EXPECT_EQ(coins, 0);
}

TEST_F(RoomTest, CarriesTheHeroFromPadToPadAndNotStraightBack) {
    auto& rooms = Game().GameConfig().Logic().Raids.Levels;
    // The room's row gets another layout, one with two pads, before the room is built from it.
    const_cast<std::string&>(rooms.at("meadow_angel").LevelObjectsConfig) = "meadow_16";
    Enter("buttercup", 5);
    std::vector<PortalView*> pads;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(pads);
    ASSERT_EQ(pads.size(), 2u);
    const auto distanceTo = [&](const PortalView* pad) {
        return glm::distance(Level().PlayerPivotRefComp().Val->Position(), pad->Owner().Position());
    };
    PutHero(pads[0]->Owner().Position());
    // This makes 170 steps in which the hero stands on the second pad and must stay there. Within
    // the 20 that follow the pads have rested long enough, and he is carried back.
    for (int i = 0; i < 17; ++i) {  // they rest for three seconds
        Run(10);
        EXPECT_LT(distanceTo(pads[1]), 0.1f) << i;
    }
    Run(20);
    EXPECT_LT(distanceTo(pads[0]), 0.1f);
}

TEST_F(RoomTest, LetsArrowsFlyPastTheLampsOfTheLastArena) {
    Enter("snuffery", 19);
    const glm::vec3 lamp = engine::SceneSystem::Get().Root().Find("Lamp")->Position();
    const auto isStopped = [&](float beside) {
        engine::RaycastHit hit;
        // The ray starts 0.7 before the lamp and is 1.4 long, so it ends as far behind it.
        // Straight through the middle it has to hit, but 0.3 to the side it has to pass.
        const glm::vec3 from = lamp + glm::vec3(beside, 0.5f, -0.7f);
        return engine::Physics::Get().Raycast({from, {0, 0, 1}, 1.4f, Layers::MaskWall}, hit);
    };
    EXPECT_TRUE(isStopped(0));
    EXPECT_FALSE(isStopped(0.3f));
}

TEST_F(RoomTest, ThrowsChildrenWhereNothingStandsAndNobodyHitsThemOnTheirWay) {
    Enter("buttercup", 1);
    Journey().KillEnemies.Raise();
    Run(5);
    auto& enemies = dynamic_cast<LevelCtx&>(Level()).Enemies();
    const auto found = Level().PickValidPointsWithinLevel({}, 0, 100);
    // Copied into a list of its own, so that every fifth place can be taken: 23 places would give
    // the indices 0, 5, 10, 15 and 20, five parents in all.
    const std::vector<glm::vec3> cells(found.begin(), found.end());
    for (std::size_t i = 0; i < cells.size(); i += 5) enemies.SpawnAtPosition("sootball", cells[i]);
    Run(2);
    const std::int32_t parents = Level().EnemiesCount();
    const HitInfo deadly(1000000, DamageType::Default, DamageElement::Fire);
    Level().IterateOverAbilityTargets([&](IAbilityTarget& enemy) { enemy.HitHandler()->Hit(deadly); });
    int flying = 0, fallen = 0;  // the hero shoots, too
    // Counts those who fall during the flight, whoever hits them. Without this sum, a child shot
    // after landing would look like one that was never thrown.
    const auto counting = Level().EnemyKilled.Subscribe([&](IAbilityTarget&) { ++fallen; });
    const auto watch = [&](IAbilityTarget& child) {
        // Below this height a child has landed and may be hit like anybody else. Above it, even a
        // deadly blow has to be refused.
        if (child.Pivot()->Position().y < 0.2f) return;
        ++flying;
        EXPECT_FALSE(child.HitHandler()->Hit(deadly));
    };
    for (int i = 0; i < 60; ++i) {
        Run(1);
        Level().IterateOverAbilityTargets(watch);
    }
    // Children are counted once per step, not once each. Two children of one parent who fly for 11
    // steps each add 22, which is just enough.
    EXPECT_GT(flying, 20 * parents);
    // Each parent stands for three in the sum of those who are left and those who have fallen.
    EXPECT_EQ(Level().EnemiesCount() + fallen, 3 * parents);
    Level().IterateOverAbilityTargets([&](IAbilityTarget& child) {
        const glm::vec3 place = child.Pivot()->Position();
        EXPECT_LT(place.y, 0.2f);
        EXPECT_FALSE(Level().PickValidPointsWithinLevel(place, 0, 0.71f).empty())
            << place.x << " " << place.z;
    });
}

TEST_F(RoomTest, FlatHealthCountsOnceAndEnemiesMatchHalfOfIt) {
    IMetaContext& meta = Game().MetaContext();
    const std::int32_t usual = meta.Player().HPTotal().Get();
    meta.Common().AddTalentLevel(configuration::Talent::GreatHealth_1);
    // The hero gets the full 50, both in the menu and in the run.
    EXPECT_EQ(meta.Player().HPTotal().Get(), usual + 50);
    Enter("buttercup", 1);
    EXPECT_EQ(Journey().PlayerHp()->MaxHp(), usual + 50);
    // Enemies follow his health with half of the flat part: if he usually had 600, he would enter
    // with 650, but the ratio would be worked out from 625.
    EXPECT_FLOAT_EQ(Journey().HPRatio(), static_cast<float>(usual + 25) / Journey().DefaultHeroHP());
    Journey().IncreaseAbility(configuration::PlayerAbilityId::Potion_HP_1);
    // The potion adds 100 to the greatest health, on top of the talent's 50, which must not be
    // added again.
    EXPECT_EQ(Journey().PlayerHp()->MaxHp(), usual + 150);
}

TEST_F(RoomTest, FollowsTheHeroBeforeTheLastBossOnHardAndEasesAfterLostRuns) {
    Enter("snuffery", 18, Difficulty::Hard);
    const auto& scaling = dynamic_cast<LevelCtx&>(Level()).Enemies().Scaling();
    const auto& stage = Level().StageConfiguration();
    const auto& room = Level().LevelConfig();
    // Three factors are multiplied: the stage's bonus on top of one, the room's modifier and how
    // far the hero is ahead. With a bonus of 0.5, a modifier of 2 and a ratio of 1.1 this makes
    // 3.3. The damage of enemies follows the hero's health in the same manner.
    const float health = (1 + stage.HPBonus) * room.HPModifier * Journey().DamageRatio();
    const float damage = (1 + stage.DamageBonus) * room.DamageModifier * Journey().HPRatio();
    auto& lost = const_cast<AnalyticsState&>(Game().MetaContext().State().Analytics());
    const std::int32_t chapter = Journey().CurrentChapterConfig().Index;
    // Each lost run takes off 0.08, and after three it stays at 0.76. The run is added at the end
    // of each round, so the first round sees the full strength. The scaling has to take it in
    // without the room being entered again.
    for (const float eased : {1.0f, 0.92f, 0.84f, 0.76f, 0.76f}) {
        EXPECT_FLOAT_EQ(scaling.GetEnemyHPBonus(), eased * health);
        EXPECT_FLOAT_EQ(scaling.GetEnemyDPSBonus(), eased * damage);
        lost.AddRaidEnd(chapter, false, 10, Difficulty::Hard);
    }
}

TEST_F(RoomTest, LetsNobodyInOutsideItsWalls) {
    Enter("buttercup", 1);
    Journey().KillEnemies.Raise();
    Run(5);
    // The place asked for lies outside the room. Instead of failing or leaving him there, spawning
    // must bring him in, close to a place where one can stand.
    dynamic_cast<LevelCtx&>(Level()).Enemies().SpawnAtPosition("thistlet", {9, 0, 30});
    Run(60);
    Level().IterateOverAbilityTargets([&](IAbilityTarget& enemy) {
        const glm::vec3 place = enemy.Pivot()->Position();
        EXPECT_FALSE(Level().PickValidPointsWithinLevel(place, 0, 0.8f).empty()) << place.x << " " << place.z;
    });
}

TEST_F(RoomTest, KeepsCoinsWithinItsWallsAndMostOfThemForTheBoss) {
    Enter("buttercup", 19);
    // Counts the coins and also checks each one's place, so both calls below make sure that none
    // lies beyond the walls.
    const auto countCoins = [&] {
        int coins = 0;
        Level().GraphicsProjectileRenderer().Visit([&](const IProjectileView& thing) {
            if (thing.View() != "coin") return;
            ++coins;
            const glm::vec3 place = thing.Position();
            EXPECT_FALSE(Level().PickValidPointsWithinLevel(place, 0, 1).empty())
                << place.x << " " << place.z;
        });
        return coins;
    };
    auto& enemies = dynamic_cast<LevelCtx&>(Level()).Enemies();
    for (const float x : {-2.0f, 0.0f, 2.0f}) enemies.SpawnAtPosition("thistlet", {x, 0, -9});
    Run(5);
    Level().IterateOverAbilityTargets([](IAbilityTarget& enemy) {
        // Bosses are marked by HPBarPriority. This one is spared for now, so that the first count
        // holds nothing of his.
        if (dynamic_cast<IEnemyCtx&>(enemy).EnemyConfig().HPBarPriority) return;
        enemy.HitHandler()->Hit(HitInfo(100000, DamageType::Default, DamageElement::Fire));
    });
    Run(10);
    const int ofChildren = countCoins();
    EXPECT_GT(ofChildren, 0);
    Journey().KillEnemies.Raise();
    Run(10);
    // Coins from before may still lie there, so the sum has to be more than double for the boss to
    // have paid more than all the children together.
    EXPECT_GT(countCoins(), 2 * ofChildren);
}

TEST_F(RoomTest, LowersTheBossBarForChildrenButNotForSeeds) {
    Enter("buttercup", 1);
    Journey().KillEnemies.Raise();
    Run(5);
    auto& enemies = dynamic_cast<LevelCtx&>(Level()).Enemies();
    enemies.SpawnAtPosition("thistlet", {0, 0, 1});
    const auto& rules = Journey().GameCtx().GameConfig().Logic();
    // The second enemy grows from where this projectile strikes, by its "seedling" effect, and not
    // by being spawned directly as the first one is. That is the difference the boss's bar has to
    // know.
    Level().SpawnProjectile({.From = {0, 0, 3},
                             .To = {0, 0, 3},
                             .Damage = std::make_shared<ConstantDamageRangeSource>(1),
                             .TargetMask = Layers::MaskPlayer,
                             .Behaviour = rules.Projectiles.Behaviours.Find("touch"),
                             .View = "match",
                             .AttackPostEffect = rules.Enemies.AttackPostEffects.Find("seedling")});
    Run(10);
    ASSERT_EQ(Level().EnemiesCount(), 2);
    // The bar expects 1000 in all, and both enemies lose 10. Only the one who was spawned directly
    // counts, so 990 is left and not 980.
    enemies.ExpectHealth(1000);
    Level().IterateOverAbilityTargets([](IAbilityTarget& enemy) {
        EXPECT_TRUE(enemy.HitHandler()->Hit({10, DamageType::Default, DamageElement::Physical}));
    });
    EXPECT_EQ(enemies.HealthLeft(), 990);
}

TEST_F(RoomTest, ShowsOnTheHeroOnlySplashesThatHitHim) {
    Enter("buttercup", 1);
    // Enter has made him ignore damage, and a splash that does nothing to him would show nothing
    // on him.
    Journey().PlayerIgnoreDamageComp()->IgnoreDamage = false;
    const auto& rules = Journey().GameCtx().GameConfig().Logic();
    const engine::Handle<engine::SceneObject> hero = Level().PlayerPivotRefComp().Val;
    // The effects are counted right after the call, with no step between, so what belongs to a hit
    // has to appear at once.
    const auto effectsAfterSplash = [&](const glm::vec3& place, std::uint32_t mask) {
        Level().SpawnProjectile({.From = place,
                                 .To = place,
                                 .Damage = std::make_shared<ConstantDamageRangeSource>(1),
                                 .TargetMask = mask,
                                 .Behaviour = rules.Projectiles.Behaviours.Find("touch"),
                                 .View = "match",
                                 .AttackPostEffect = rules.Enemies.AttackPostEffects.Find("pet_spark")});
        std::vector<VisualEffectView*> found;
        hero->GetComponentsInChildren(found);
        return found.size();
    };
    // A splash far away, with a mask that leaves nobody out, shows how many effects the hero has
    // anyway. The one at the enemies is kept from him by its mask, even where he might be near.
    const auto before = effectsAfterSplash({100, 0, 0}, ~0u);
    Level().IterateOverAbilityTargets([&](IAbilityTarget& enemy) {
        EXPECT_EQ(effectsAfterSplash(enemy.Pivot()->Position(), Layers::MaskEnemy), before);
    });
    EXPECT_EQ(effectsAfterSplash(hero->Position(), Layers::MaskPlayer), before + 1);
}

TEST_F(RoomTest, ShowsThatACleverHeroCanRiseFurther) {
    Enter("buttercup", 5);
    // Each turn gives just enough for one level, until the chapter allows no more. With the
    // ability added afterwards, the text has to be the plain level again.
    while (Journey().PlayerLevel() < Journey().CurrentChapterConfig().MaximumLevel) {
        Journey().IncreasePlayerExperience(Journey().GetExperienceNeededToNextPlayerLevel());
    }
    Journey().IncreaseAbility(configuration::PlayerAbilityId::Clever);
    const auto& hud = *engine::SceneSystem::Get().Root().GetComponentInChildren<HudView>();
    EXPECT_EQ(hud.LevelText->Text(), "Level 12");
}

TEST_F(RoomTest, LeadsOnWhenTheHeroWalksOut) {
    Enter("buttercup", 5);  // an angel's: open at once
    ASSERT_TRUE(GatesAreOpen());
    std::set<std::int32_t> rooms;
    // He is put straight onto the last trigger, so what is tested is the passage itself and not
    // the way to it.
    PutHero(Gates().FinalTrigger->Owner().Position());
    for (int i = 0; i < 300; ++i) {
        Run(1);
        // There may be no level for some steps between two rooms, so it is asked for first. The
        // set shows that he neither skips a room nor is led on twice.
        if (Journey().Level()) rooms.insert(Level().LevelIdx());
    }
    EXPECT_THAT(rooms, testing::ElementsAre(5, 6));
}

TEST_F(RoomTest, LetsOutAHeroWhoWasRevivedInTheWayOut) {
    Enter("buttercup", 5);
    // A hero without health must not be led on, although he lies in the trigger. Once revived, he
    // has to leave without stepping out and in again: he is already inside, and no new touch would
    // come.
    Journey().PlayerHp()->SetHp(0);
    PutHero(Gates().FinalTrigger->Owner().Position());
    Run(90);
    ASSERT_EQ(Level().LevelIdx(), 5);
    Journey().PlayerHp()->SetHp(100);
    for (int i = 0; i < 300 && !(Journey().Level() && Level().LevelIdx() == 6); ++i) Run(1);
    EXPECT_EQ(Level().LevelIdx(), 6);
}

TEST_F(RoomTest, KeepsAVisitForAHeroWhoIsRevivedThere) {
    Enter("buttercup", 5);
    Journey().PlayerHp()->SetHp(0);
    // Just as at the gates, the touch happens while he can't act on it. It has to be remembered,
    // so that the window opens once when he is back, not at the moment of his fall.
    PutHero(dynamic_cast<LevelCtx&>(Level()).Room().DevilPoint());
    Run(30);
    EXPECT_TRUE(Level().Windows().Open().empty());
    Journey().PlayerHp()->SetHp(100);
    Run(30);
    EXPECT_EQ(Level().Windows().Open().size(), 1u);
}

TEST_F(RoomTest, HasNothingThatBlocksBeyondItsCell) {
    Enter("buttercup", 19);  // with bushes that stand askew
    const LevelRoom& room = dynamic_cast<LevelCtx&>(Level()).Room();
    for (const glm::vec3& free : room.PickValidPoints({0, 0, 0}, 0, 100)) {
        // One slot is enough, since a single find already fails the test. The ball is a little
        // thinner than a cell of one metre, so walls that merely touch its edge don't count.
        engine::Collider* found[1];
        EXPECT_EQ(
            engine::Physics::Get().OverlapSphere(free + glm::vec3(0, 1, 0), 0.49f, Layers::MaskWall, found),
            0u)
            << free.x << " " << free.z;
    }
}

TEST_F(RoomTest, FollowsTheWindowAtOnceAndIsNeverWiderThanThreeToFour) {
    Enter("buttercup", 5);
    // With the room standing still, the hero doesn't move, and what changes between the pictures
    // comes from the window alone.
    const auto standing = Level().Hud().HoldPause();
    const auto& camera =
        *engine::SceneSystem::Get().Root().GetComponentInChildren<LevelSceneView>()->MainCamera;
    // The gates and the hero's bar, in pixels from the middle of the window.
    const auto seenIn = [&](glm::ivec2 window) {
        Resize(window);
        Run(1);
        const glm::vec2 gates = camera.WorldToScreen(Gates().Owner().Position() + glm::vec3(1, 0, 0));
        const glm::vec2 bar =
            engine::UiSystem::Get().ToWindow(Level().PlayerRectTransformRefComp().Value->Owner().Position());
        // The middle is taken off both points. Windows of different sizes can then be compared,
        // even when there are empty stripes at the sides.
        return glm::vec4(gates, bar) - glm::vec4(window, window) / 2.0f;
    };
    // The tablet has exactly 3:4. A window of 1920 × 1080 is wider, so the picture is limited to
    // 1080 * 0.75 = 810 pixels and has to look just like the tablet's.
    const glm::vec4 phone = seenIn({1080, 1920}), tablet = seenIn({810, 1080});
    EXPECT_NEAR(tablet.x, phone.x * 810 / 1080, 1);  // as many cells from side to side
    EXPECT_LT(glm::distance(seenIn({1920, 1080}), tablet), 1);
    EXPECT_NEAR(camera.Aspect(), 0.75f, 0.001f);
    EXPECT_LT(glm::distance(seenIn({1080, 1920}), phone), 1);

    // Taken one step after the change. If the camera were still gliding, the picture would be
    // different after the pause and 60 more steps; it may differ by less than a pixel.
    const glm::vec4 caughtUp = seenIn({1920, 1080});
    standing->Dispose();
    Run(60);
    EXPECT_LT(glm::distance(seenIn({1920, 1080}), caughtUp), 1);
}

TEST_F(RoomTest, WaitsForTheLastWave) {
    Enter("buttercup", 4);
    EXPECT_EQ(Level().CurrentWave(), 0);
    const glm::vec3 line = engine::SceneSystem::Get().Root().Find("WaveTrigger")->Position();
    const auto isLit = [&] {
        std::vector<VisualEffectView*> lights;
        engine::SceneSystem::Get().Root().GetComponentsInChildren(lights);
        return std::ranges::any_of(lights, [&](const VisualEffectView* light) {
            // The light that leads the hero has to be beyond the line, but by less than 3. Others
            // further off don't count.
            const float behind = light->Owner().Position().z - line.z;
            return behind > 0 && behind < 3;
        });
    };
    Run(60);
    EXPECT_TRUE(isLit()) << "nothing leads him there";
    PutHero(line);
    Run(90);
    EXPECT_EQ(Level().CurrentWave(), 1);
    KillAll();
    // The first wave is gone, but another is due, so an empty room is not yet a finished one. The
    // gates open after the second, which is the last.
    EXPECT_FALSE(GatesAreOpen());
    Run(90);
    EXPECT_EQ(Level().CurrentWave(), 2);
    PutHero({4, 0, -5});  // away from where a visitor may appear, who would make the room stand still
    KillAll();
    EXPECT_EQ(Level().EnemiesCount(), 0);
    EXPECT_TRUE(GatesAreOpen());
}

TEST_F(RoomTest, GoesOnAtItsOldPaceAfterABoss) {
    const auto pace = [] { return engine::Frame::Current().TimeScale(); };
    Enter("buttercup", 19);
    Journey().KillEnemies.Raise();
    Run(10);
    // The fall of a boss slows time for a moment. The first half checks that it ends by itself,
    // the second that leaving in the middle of it doesn't carry the slowness into the menu.
    EXPECT_LT(pace(), 0.5f);
    Run(240);
    EXPECT_TRUE(pace() == 1 || pace() == 0) << "a choice may stand still, but nothing is slow";
    EXPECT_TRUE(GatesAreOpen());

    Enter("buttercup", 19);
    Journey().KillEnemies.Raise();
    Run(10);
    Level().ExitFromJourney();  // in the middle of it
    for (int i = 0; i < 300 && !IsIn(GameNodeFactory::StateId::MainMenu); ++i) Run(1);
    EXPECT_EQ(pace(), 1);
}

TEST_F(RoomTest, PaysForABossWhoComesBackOnlyWhenHeFallsForGood) {
    const auto& rules = Game().GameConfig().Logic().Enemies;
    auto& boss = const_cast<configuration::EnemiesTable::Enemy&>(rules.Enemies.at("thistleking"));
    auto& next = const_cast<configuration::EnemiesTable::Enemy&>(rules.Enemies.at("waxling"));
    // Copies of both rows, put back at the end, since the loop changes the very rows the game
    // uses.
    const auto before = std::pair(boss, next);
    // This makes the one who comes after him a boss as well, whose fall is worth the great reward.
    next.HPBarPriority = true;
    boss.SpawnAfterSuicide = "waxling";
    const auto bossCoins = [&] {
        int coins = 0;
        Level().GraphicsProjectileRenderer().Visit(
            [&](const IProjectileView& thing) { coins += thing.View() == "coin"; });
        // More than 20 coins can't be taken for an ordinary enemy's, so this tells whether a boss
        // has been paid for.
        return coins > 20;
    };
    const auto pace = [] { return engine::Frame::Current().TimeScale(); };
    for (const bool byHimself : {false, true}) {
        SCOPED_TRACE(byHimself);
        // He gives way to his successor either when he is killed or when his timer runs out. In
        // both cases one enemy is left, time keeps its pace and no great reward appears until the
        // successor falls.
        boss.SuicideOnKill = !byHimself;
        boss.SuicideTimer = byHimself ? 2 : 0;
        Enter("buttercup", 19);
        if (byHimself) {
            Run(120);
        } else {
            Journey().KillEnemies.Raise();
            Run(10);
        }
        EXPECT_EQ(Level().EnemiesCount(), 1);
        EXPECT_EQ(pace(), 1);
        EXPECT_FALSE(bossCoins());
        Run(5);
        Journey().KillEnemies.Raise();
        Run(10);
        EXPECT_EQ(Level().EnemiesCount(), 0);
        EXPECT_LT(pace(), 0.5f);
        EXPECT_TRUE(bossCoins());
        Level().ExitFromJourney();
        for (int i = 0; i < 300 && !IsIn(GameNodeFactory::StateId::MainMenu); ++i) Run(1);
    }
    std::tie(boss, next) = before;
}

TEST_F(RoomTest, KeepsABossOutOfTheWallsAroundIt) {
    Enter("buttercup", 19);
    Level().IterateOverAbilityTargets([&](IAbilityTarget& boss) {
        // He is put where his body would reach into the wall at 5.5. A single step has to push him
        // back, so that he is never seen in it for long.
        boss.Pivot()->SetPosition({5, 0, 0});
        Run(1);
        EXPECT_LT(boss.Pivot()->Position().x, 4.6f) << "the room ends at 5.5";
    });
}

TEST_F(RoomTest, LeavesNothingBehind) {
    const auto visit = [this] {
        Enter("buttercup", 19);
        KillAll();
        Level().ExitFromJourney();
        for (int i = 0; i < 300 && !IsIn(GameNodeFactory::StateId::MainMenu); ++i) Run(1);
        Run(60);
        // Counted in the menu, after the run has been left and 60 more steps have passed. What is
        // still alive then belongs to the game itself or was left behind.
        return framework::IDisposable::LiveCount();
    };
    // The first visit sets the mark, because it may create things that rightly stay.
    const auto first = visit();
    auto least = visit();  // ended subscriptions are put away now and then
    // The least of 17 further visits is compared, which forgives those that end before old
    // subscriptions are put away. A real leak still shows: with one object lost per visit, even
    // the second would be one above the first.
    for (int i = 0; i < 16; ++i) least = std::min(least, visit());
    EXPECT_LE(least, first);
}

}  // namespace
}  // namespace game
