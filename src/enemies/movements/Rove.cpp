#include "enemies/movements/Rove.h"

#include "enemies/EnemyCtx.h"
#include "enemies/EnemyHits.h"

namespace game {

Step Rove::Run() {
    Moment takenOff, landed;
    const Finally ended([this] { Figure().EndJump(); });
    Figure().StartJump(takenOff.ToReach());
    co_await takenOff;
    {
        const While roving(Level().StartCharacterRoveActivity(
            Character(), Heading().Direction(), Parameters().MovementSpeed, Enemy().EnemyConfig().Type,
            [this] { Enemy().Hits().StartBounceActivity(); }));
        co_await Wait(Parameters().MovementTime);
    }
    Figure().Land(landed.ToReach());
    co_await landed;
}

}  // namespace game
