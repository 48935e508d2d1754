#pragma once
#include <cstdint>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/snapshots/CurrencySnapshot.h"

namespace game {

// The two balances of the meta game.
class CurrencyState final : public framework::ADisposable, public IPersistentState<CurrencySnapshot> {
public:
    const framework::ReadOnlyProperty<int32_t>& Soft() const { return _soft; }  // coins
    const framework::ReadOnlyProperty<int32_t>& Hard() const { return _hard; }  // gems

    void AddSoft(int32_t count);
    void AddHard(int32_t count);

    // False, and nothing changes, when the balance is too low.
    bool WithdrawSoft(int32_t count);
    bool WithdrawHard(int32_t count);

    // Takes what there is, down to 0.
    void RemoveSoft(int32_t count);
    void RemoveHard(int32_t count);

    CurrencySnapshot Store() const override;
    void Restore(const CurrencySnapshot* snapshot) override;

private:
    using Balance = framework::ReactiveProperty<int32_t>;

    static bool Withdraw(Balance& balance, int32_t count);
    static void Remove(Balance& balance, int32_t count);

    Balance _soft;
    Balance _hard;
};

}  // namespace game
