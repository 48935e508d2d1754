#include "enemies/movements/Walk.h"

#include "enemies/EnemyCtx.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

constexpr float Period = 0.05f;  // seconds

float Pick(const configuration::FloatInterval& seconds) {
    return configuration::PeekRandom(seconds, *engine::Platform::Current().Random);
}

}  // namespace

Step Walk::Run() {
    StepRunner stroll(Game());
    stroll.Start(Stroll(), nullptr);
    co_await Wait(Parameters().MovementTime);
}

Step Walk::Stroll() {
    while (true) {
        Heading().UpdateDirectionRandom();
        co_await WalkToObstacle(Pick(Configuration().WalkRotateAfter));
        co_await Wait(Pick(Configuration().WalkRotateDelay));
    }
}

Step ForwardWalk::Run() {
    while (true) {
        co_await WalkToObstacle(Heading().CalculateWalkDuration(Parameters().MovementSpeed->Value()));
        co_await Wait(Pick(Configuration().WalkRotateDelay));
        Heading().UpdateDirectionMirrored();
    }
}

Step WalkToPlayer::Run() {
    const float retreat = Pick(Configuration().WalkToPlayerRetreatDuration);
    if (retreat > 0 && IsNear()) {
        Heading().UpdateDirectionFromPlayer();
        co_await WalkToObstacle(retreat);
    }
    Moment stop;
    const While moving(StartCharacterMoveAct());
    const While striding(StartMoveForwardAnimAct());
    const While steering(StartForwardPlayerAct());
    const While clock(StartWaitAct(stop, Parameters().MovementTime));
    const While searching(Game().StartPulseAct(
        [&] {
            if (IsNear()) stop.Reach();
        },
        Period));
    co_await stop;
}

bool WalkToPlayer::IsNear() const {
    return Heading().CanReachPlayer(Configuration().WalkToPlayerTriggerDistance);
}

// Whoever flies or walks through walls needs no way around them.
std::shared_ptr<framework::IDisposable> WalkToPlayer::StartForwardPlayerAct() {
    const auto type = Enemy().EnemyConfig().Type;
    if (type != configuration::EnemyType::Ghost && type != configuration::EnemyType::Flying) {
        return Level().StartPathWalkerAct(Enemy().Pivot(), Heading().Direction());
    }
    Heading().UpdateDirectionToPlayer();
    return Game().StartPulseAct([this] { Heading().UpdateDirectionToPlayer(); }, Period);
}

}  // namespace game
