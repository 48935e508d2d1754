#include "hero/shots/ShotShapes.h"

#include "configuration/GameConfiguration.h"
#include "engine/core/Directions.h"

namespace game {
namespace {

constexpr float MAXIMUM_DIAGONAL_ANGLE = 90;  // degrees

const configuration::ConstantsTable& Constants(const ILevelCtx& level) {
    return level.JourneyCtx().GameCtx().GameConfig().Logic().Constants;
}

// `count` shots side by side around the first one's place, those on the left first.
void AddRow(Shots& shots, BulletSpawnInfo shot, const glm::vec3& direction, std::int32_t count,
            float distance) {
    const glm::vec3 origin = shot.Position, left = engine::Turned(direction, -90);
    shot.Direction = direction;
    float aside = distance / 2;
    if (count % 2 == 1) {
        shots.push_back(shot);
        aside = distance;
    }
    for (std::int32_t pair = 0; pair < count / 2; ++pair, aside += distance) {
        for (const float side : {aside, -aside}) {
            shot.Position = origin + left * side;
            shots.push_back(shot);
        }
    }
}

}  // namespace

void ForwardShotBulletAbility::OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) {
    AddRow(shots, first, first.Direction, Held() + 1, Constants(Level()).PairShotOffset);
}

void DiagonalShotBulletAbility::OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) {
    const std::int32_t level = Held();
    BulletSpawnInfo shot = first;
    for (std::int32_t i = 1; i <= level; ++i) {
        const float angle = MAXIMUM_DIAGONAL_ANGLE / static_cast<float>(level + 1) * static_cast<float>(i);
        for (const float turn : {-angle, angle}) {
            shot.Direction = engine::Turned(first.Direction, turn);
            shots.push_back(shot);
        }
    }
}

void SideShotBulletAbility::OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) {
    for (const float turn : {-90.0f, 90.0f}) {
        AddRow(shots, first, engine::Turned(first.Direction, turn), Held(),
               Constants(Level()).PairShotOffset);
    }
}

void BackShotBulletAbility::OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) {
    AddRow(shots, first, -first.Direction, Held(), Constants(Level()).PairShotOffset);
}

void MultiShotBulletAbility::OnSpawnBullet(const BulletSpawnInfo&, Shots& shots) {
    const std::int32_t level = Held();
    const std::size_t count = shots.size();
    for (std::size_t i = 0; i < count; ++i) {
        for (std::int32_t behind = 1; behind <= level; ++behind) {
            BulletSpawnInfo shot = shots[i];
            shot.DistanceToEnable = Constants(Level()).MultiShotDistance * static_cast<float>(behind);
            shot.Position -= shot.Direction * shot.DistanceToEnable;
            shots.push_back(shot);
        }
    }
}

}  // namespace game
