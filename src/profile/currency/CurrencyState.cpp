/*
 * Keeps the two balances, with the same rules for both: sums stop at the limits of int32_t instead
 * of wrapping, and taking is either all or nothing or as much as there is.
 */
#include "profile/currency/CurrencyState.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace game {

void CurrencyState::AddSoft(int32_t count) { _soft.Set(engine::AddSaturated(_soft.Get(), count)); }

void CurrencyState::AddHard(int32_t count) { _hard.Set(engine::AddSaturated(_hard.Get(), count)); }

bool CurrencyState::WithdrawSoft(int32_t count) { return Withdraw(_soft, count); }

bool CurrencyState::WithdrawHard(int32_t count) { return Withdraw(_hard, count); }

void CurrencyState::RemoveSoft(int32_t count) { Remove(_soft, count); }

void CurrencyState::RemoveHard(int32_t count) { Remove(_hard, count); }

bool CurrencyState::Withdraw(Balance& balance, int32_t count) {
    // An exact match is enough: 50 from 50 leaves 0, while 50 from 30 is refused.
    if (balance.Get() < count) return false;
    balance.Set(engine::SubtractSaturated(balance.Get(), count));
    return true;
}

void CurrencyState::Remove(Balance& balance, int32_t count) {
    // Taking 50 from 30 gives -20, which becomes 0.
    balance.Set(std::max(0, engine::SubtractSaturated(balance.Get(), count)));
}

CurrencySnapshot CurrencyState::Store() const { return {_soft.Get(), _hard.Get()}; }

void CurrencyState::Restore(const CurrencySnapshot* snapshot) {
    if (!snapshot) return;
    _soft.Set(snapshot->Soft);
    _hard.Set(snapshot->Hard);
}

}  // namespace game
