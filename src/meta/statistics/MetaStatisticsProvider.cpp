/*
 * Keeps track of what has happened since the last Reset and hands out conditions built on it. The
 * share of coins spent is derived from the amount at the reset and the current one, so it needs no
 * update calls.
 */
#include "meta/statistics/MetaStatisticsProvider.h"

#include "engine/core/Numbers.h"
#include "meta/MetaContext.h"
#include "meta/statistics/GameplayConditions.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"

namespace game {
namespace {

// From 200 coins to 150 gives 25, to 300 gives -50. A start of 0 has no percentage and counts as
// nothing spent.
int32_t PercentSpent(int32_t before, int32_t now) {
    if (before == 0) return 0;
    const auto base = static_cast<float>(before);
    return engine::Round((base - static_cast<float>(now)) / base * 100);
}

}  // namespace

MetaStatisticsProvider::MetaStatisticsProvider(MetaContext& meta)
    : AMetaController(meta), _softSpent(Derive(PercentSpent, _softAfterReset, Profile.Currency->Soft())) {}

void MetaStatisticsProvider::Reset() {
    _lastChestOpened.Set(std::nullopt);
    _itemUpgraded.Set(false);
    // The new base equals the current coins, which brings SoftSpent back to 0.
    _softAfterReset.Set(Profile.Currency->Soft().Get());
}

MetaStatisticsProvider::Condition MetaStatisticsProvider::GetCondition(const Definition& definition) {
    std::string key = definition.Type;
    // Type and arguments form the key, such as "RaidDead_2_3", so equal definitions share one
    // condition. Failed ones are kept as well and aren't made or logged again on the next call.
    for (const auto& argument : definition.Arguments) key += "_" + argument;
    auto& condition = _conditions[key];
    if (!condition) condition = MakeCondition(definition, {Profile, *this});
    return *condition;
}

}  // namespace game
