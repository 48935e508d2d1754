/*
 * Puts the effects of the body abilities into force. Walking through water or walls switches off
 * collisions for the hero's whole layer, size scales his object, and an extra life is booked with
 * the journey.
 */
#include "hero/level_abilities/BodyAbilities.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "hero/PlayerView.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

// To the end of the run, which switches it back.
void PassThrough(int layer) { engine::Physics::Get().SetCollides(Layers::LayerPlayer, layer, false); }

const configuration::PlayerViewConfiguration& View(const IJourneyCtx& journey) {
    return journey.GameCtx().GameConfig().View().Player;
}

}  // namespace

void WaterWalkAbility::Apply() {
    if (Held() > 0) PassThrough(Layers::LayerWater);
}

void ThroughTheWallAbility::Apply() {
    if (Held() > 0) PassThrough(Layers::LayerWall);
}

void SizeAbility::Apply() {
    if (Held() == 0) return;
    // Dwarf and giant held together give 1, whichever of them is applied last and however many
    // levels each has.
    const float scale = Held(_opposite) > 0 ? 1 : Scale();
    // Starts from the original scale, so that applying it again doesn't shrink or enlarge him
    // further.
    if (scale > 0) _player.PlayerView()->Owner().SetLocalScale(_player.OriginalScale() * scale);
}

float DwarfAbility::Scale() const { return View(Journey()).PlayerDwarfScale; }
float GiantAbility::Scale() const { return View(Journey()).PlayerGiantScale; }

void ExtraLifeAbility::OnAbilityIncreased() {
    if (Held() > 0) Journey().AddExtraLife();
}

}  // namespace game
