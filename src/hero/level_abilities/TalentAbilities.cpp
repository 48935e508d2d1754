#include "hero/level_abilities/TalentAbilities.h"

#include "hero/PlayerView.h"

namespace game {
namespace {

void DropCoins(const IPlayerCtx& player, std::int32_t coins) {
    player.LevelCtx().AddDroppedSoft(coins);
    player.LevelCtx().SpawnRewards(player.PlayerView()->Owner().Position(), 0, 0, false, {});
}

}  // namespace

void TalentPayday::OnLevelStarted() {
    const auto* parameters = Parameters<CurrencySoftValueParameters>();
    if (parameters && !Level().IsAngelLevel() && !Level().IsStartingLevel()) {
        DropCoins(_player, parameters->SoftCurrencyValue);
    }
}

void TalentSecondWind::OnLevelStarted() {
    const auto* first = Parameters<HealingParameters>();
    if (!first) return;
    const auto* second = ParametersOf<HealingParameters>(PlayerAbilityId::TSecondWind_2);
    const std::int32_t health = first->HealthValue + (second ? second->HealthValue : 0);
    if (health != 0) Level().HealPlayer(static_cast<float>(health), HealingType::Default);
}

void TalentBountyHunter::OnLevelCompleted() {
    if (!Level().IsBossLevel()) return;
    std::int32_t coins = 0;
    for (const auto id : {PlayerAbilityId::TBountyHunter, PlayerAbilityId::Hero4_BountyHunter}) {
        if (const auto* parameters = ParametersOf<CurrencySoftValueParameters>(id)) {
            coins += parameters->SoftCurrencyValue;
        }
    }
    if (coins > 0) DropCoins(_player, coins);
}

}  // namespace game
