#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "services/IWindow.h"

namespace game {

class ILevelCtx;
class LevelCtx;

// Offers three abilities; the hero has the chosen one when it closes. A starting ability is drawn from
// others, and only once.
Window<> AbilityChoiceWindow(LevelCtx& level, std::int32_t heroLevel, bool isStarting);

enum class AngelGift { Health, Ability };
// An ability or health: the player takes one of them.
Window<AngelGift> AngelWindow(ILevelCtx& level, configuration::PlayerAbilityId ability);

// An ability for a part of the hero's health. True when the player accepts.
Window<bool> DevilWindow(ILevelCtx& level, configuration::PlayerAbilityId ability, std::int32_t price);

// The merchant's wheel. Some spins are free, more cost gems or a film; no prize comes twice.
Window<> RouletteWindow(LevelCtx& level);

}  // namespace game
