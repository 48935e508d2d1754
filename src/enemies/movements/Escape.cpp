#include "enemies/movements/Escape.h"

#include <algorithm>

#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "enemies/EnemyHits.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

constexpr float FromHero = 4, FromHere = 3, Farthest = 100;  // metres
// Seconds.
constexpr float Away = 1.5f, LeavingShows = 0.6f, ArrivalShows = 0.6f;

}  // namespace

Step Escape::Run() {
    const std::optional<glm::vec3> place = PickPlace();
    if (!place) co_return;
    Enemy().LeaveFight();
    const EnemyView& view = *Enemy().EnemyView();
    Moment arrived;
    TeleportSettings settings{.Character = Character(), .TargetPoint = *place, .Duration = Away};
    settings.VfxStart = settings.VfxEnd = view.TeleportationVFX;
    settings.VfxStartDelay = LeavingShows;
    settings.VfxEndDelay = ArrivalShows;
    settings.HpBarRect = Enemy().RectTransformRef();
    settings.OnCompleted = arrived.ToReach();
    const While vanished(Level().StartTeleportActivity(std::move(settings)));
    co_await arrived;
    Heading().UpdateDirection(PlayerPosition());
    Enemy().Hits().StartBounceActivity();
}

// Where all of him has room, or at least his body.
std::optional<glm::vec3> Escape::PickPlace() const {
    using namespace configuration::Constants::Layers;
    constexpr float Body = 0.45f;  // metres; nobody's is wider
    auto places = Level().PickValidPointsWithinLevel(PlayerPosition(), FromHero, Farthest);
    engine::Platform::Current().Random->Shuffle(places);
    std::ranges::stable_partition(places, [here = Enemy().Pivot()->Position()](const glm::vec3& place) {
        return glm::distance(here, place) > FromHere;
    });
    for (const float radius : {Enemy().EnemyView()->HitRadius(), Body}) {
        const auto free = std::ranges::find_if(places, [&](const glm::vec3& place) {
            engine::Collider* found[1];
            return engine::Physics::Get().OverlapSphere({place.x, radius, place.z}, radius,
                                                        MaskEnemyObstacleSolid | MaskEnemyCollisions,
                                                        found) == 0;
        });
        if (free != places.end()) return *free;
    }
    return {};
}

}  // namespace game
