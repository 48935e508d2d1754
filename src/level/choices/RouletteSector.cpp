/*
 * Builds the eight prizes of the merchant's wheel from the row of the rules that fits the current
 * raid and difficulty, and draws among them by weight. MakeRouletteSectors packs each prize with
 * its weight, picture and a closure that hands it over, so a caller draws an index first and calls
 * that sector's Give later. The closures refer to the level and its journey, so the sectors
 * mustn't outlive them. Drawing keeps no state of its own: the caller passes the indices that are
 * already won.
 */
#include "level/choices/RouletteSector.h"

#include <cmath>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/AudioConfiguration.h"
#include "level/LevelCtx.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/statistics/PlayerStatsState.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

using Sounds = configuration::AudioConfiguration;

// Both sides of each comparison go through RowKey, so they meet in the same form. The first match
// wins; the pointer leads into the configuration itself, and it is null when no row fits.
const configuration::RaidRouletteRewardsTable::RaidRouletteReward* FindRewards(const IJourneyCtx& journey) {
    const std::string raid = configuration::RowKey(journey.CurrentChapterConfig().Name);
    const std::string difficulty = configuration::RowKey(engine::ToText(journey.GameDifficulty()));
    for (const auto& [name, row] :
         journey.GameCtx().GameConfig().Logic().RaidRouletteReward.RaidRouletteReward) {
        if (configuration::RowKey(row.RaidName) == raid &&
            configuration::RowKey(row.Difficulty) == difficulty) {
            return &row;
        }
    }
    return nullptr;
}

}  // namespace

bool HasRoulette(LevelCtx& level) { return FindRewards(level.JourneyCtx()); }

RouletteSectors MakeRouletteSectors(LevelCtx& level) {
    IJourneyCtx& journey = level.JourneyCtx();
    const IGameCtx& game = journey.GameCtx();
    const auto& constants = game.GameConfig().Logic().Constants;
    const auto& ui = game.GameConfig().View().UI;
    const auto* row = FindRewards(journey);
    if (!row) throw engine::GameError("There is no wheel for this chapter");

    // Gems that were won lately make the next ones rarer.
    const auto wins = game.MetaContext().State().PlayerStats().LastRouletteGemsWinTimestamp().Get().size();
    // Each remembered win multiplies the weight once more. With a weight of 0.8 and a coefficient
    // of 0.5, two wins leave 0.8 * 0.25 = 0.2, while no win leaves the full 0.8.
    const float gems =
        constants.RouletteWeight1 * std::pow(constants.RouletteGemsCoef, static_cast<float>(wins));

    // The sectors' closures copy this lambda, since they run long after this function has
    // returned; only the level is held by reference.
    const auto receive = [&level](const RewardDefinition& reward, std::string Sounds::*sound) {
        level.ReceiveReward(reward);
        level.GameCtx().Audio().PlaySound(sound);
    };
    const auto score = [&](float weight, const configuration::SpriteAsset& icon, std::int32_t amount) {
        return RouletteSector{weight, icon.Get(), amount, "soft_" + std::to_string(amount),
                              [receive, amount] {
                                  receive(ExperienceRewardDefinition{0, amount}, &Sounds::CoinReceived);
                              }};
    };
    const auto materials = [&](float weight, const configuration::SpriteAsset& icon, std::int32_t amount) {
        return RouletteSector{
            weight, icon.Get(), amount, "materials_" + std::to_string(amount),
            [receive, amount] { receive(RandomMaterialRewardDefinition{amount}, &Sounds::ItemReceived); }};
    };
    const auto offered = game.AbilitiesService().PickLevelUpAbilities(journey.Abilities(), 2, 0);
    const auto ability = [&](configuration::PlayerAbilityId id) {
        return RouletteSector{constants.RouletteWeight3, configuration::GetAbilityIcon(game.GameConfig(), id),
                              0, "ability_" + std::to_string(static_cast<int>(id)),
                              [&journey, id] { journey.IncreaseAbility(id); }};
    };
    // The maximum is read when the prize is given, not when the wheel is made, so a change in
    // between counts. A share of 0.3 of 555 is 166.5 and heals 166.
    const auto heal = [&level, share = constants.RouletteHealing] {
        const auto whole = static_cast<float>(level.JourneyCtx().PlayerHp()->MaxHp());
        level.HealPlayer(static_cast<float>(engine::Truncate(share * whole)), HealingType::Default);
    };
    // The order is part of the contract: an index is also the place on the wheel, and GemsSector
    // (7) must stay the gems.
    return {score(constants.RouletteWeight3, ui.Coin, row->SoftSmall),
            score(constants.RouletteWeight2, ui.ManyCoins, row->SoftMedium),
            ability(offered[0]),
            ability(offered[1]),
            RouletteSector{constants.RouletteWeight3, ui.Heal.Get(), 0, "healing", heal},
            materials(constants.RouletteWeight2, ui.RandomMaterial, row->MaterialsMedium),
            materials(constants.RouletteWeight1, ui.ManyMaterials, row->MaterialsBig),
            RouletteSector{gems, ui.Gem.Get(), row->Hard, "hard_" + std::to_string(row->Hard),
                           [receive, amount = row->Hard] {
                               receive(HardCurrencyRewardDefinition{amount, false}, &Sounds::ItemReceived);
                           }}};
}

std::size_t DrawRouletteSector(const RouletteSectors& sectors, const std::vector<std::size_t>& won,
                               engine::IRandom& random) {
    std::vector<std::size_t> lucky;
    const bool anyWeight = std::any_of(sectors.begin(), sectors.end(),
                                       [](const RouletteSector& sector) { return sector.Weight > 0; });
    // One threshold serves all sectors in a round. With weights 1, 0.5 and 0.2 and a threshold of
    // 0.3, the first two stay and are equally likely. A round that nobody passes is repeated, and
    // anyWeight keeps this from looping forever when no weight is above 0.
    while (lucky.empty() && anyWeight) {
        const double least = random.Fraction();
        for (std::size_t i = 0; i < sectors.size(); ++i) {
            if (sectors[i].Weight > least) lucky.push_back(i);
        }
    }
    const auto isWon = [&](std::size_t i) { return std::find(won.begin(), won.end(), i) != won.end(); };
    if (!lucky.empty()) {
        const std::size_t drawn = random.Pick(lucky);
        if (!isWon(drawn)) return drawn;
    }
    // A sector that was already won isn't drawn again by weight: the choice falls evenly on all
    // that are left, even those of weight 0.
    std::vector<std::size_t> left;
    for (std::size_t i = 0; i < sectors.size(); ++i) {
        if (!isWon(i)) left.push_back(i);
    }
    return random.Pick(left);
}

}  // namespace game
