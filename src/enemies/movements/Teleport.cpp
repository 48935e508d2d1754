#include "enemies/movements/Teleport.h"

#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr glm::vec3 OutOfTheLevel{0, -100500, 0};
constexpr float NoTeleport = 0.3f;  // seconds

}  // namespace

Step Teleport::Run() {
    const std::optional<glm::vec3> point = PickTeleportPoint();
    if (!point) {
        co_await Wait(NoTeleport);
        co_return;
    }
    const Finally ended([this] { Figure().EndJump(); });
    {
        Moment gone;
        const While vanishing(StartEffect(Pivot().Position()));
        Heading().UpdateDirection(*point);
        Figure().StartJump(gone.ToReach());
        co_await gone;
    }
    Enemy().LeaveFight();
    {
        const Finally back([this, point] {
            if (Enemy().Pivot()) Pivot().SetPosition(*point);
        });
        Pivot().SetPosition(*point + OutOfTheLevel);
        co_await Wait(Parameters().MovementTime);
    }
    Moment arrived;
    const While appearing(StartEffect(*point));
    Figure().Land(arrived.ToReach());
    co_await arrived;
}

std::shared_ptr<framework::IDisposable> Teleport::StartEffect(const glm::vec3& position) const {
    return Level().StartVisualEffectActivity(Enemy().EnemyView()->TeleportationVFX, {.Position = position});
}

std::optional<glm::vec3> Teleport::PickTeleportPoint() const {
    const auto& radius = Configuration().TeleportRadius;
    const glm::vec3 hero = AtShotHeight(PlayerPosition());
    auto points = Level().PickValidPointsWithinLevel(Pivot().Position(), radius.From, radius.To);
    engine::Platform::Current().Random->Shuffle(points);
    const auto good = std::find_if(points.begin(), points.end(),
                                   [&](const glm::vec3& point) { return IsGood(point, hero); });
    return good == points.end() ? std::nullopt : std::optional(*good);
}

bool Teleport::IsGood(const glm::vec3& point, const glm::vec3& hero) const {
    const glm::vec3 way = AtShotHeight(point) - hero;
    const float distance = glm::length(way);
    if (distance < Configuration().TeleportToPlayerMinDistance) return false;
    engine::RaycastHit hit;
    const auto isBlocked = [&](std::uint32_t mask) {
        return engine::Physics::Get().Raycast({hero, way, distance, mask}, hit);
    };
    return !isBlocked(Layers::MaskBorders) &&
           (!Configuration().TeleportEnsureCovered || isBlocked(Layers::MaskWall));
}

}  // namespace game
