#include "ui/tavern/IdleMoves.h"

namespace game {

void IdleMoves::OnUpdate(float deltaTime) {
    _timer += deltaTime;
    if (_timer < Cooldown || Moves.empty()) return;
    _timer = 0;
    _random.Pick(Moves)->Restart();
}

}  // namespace game
