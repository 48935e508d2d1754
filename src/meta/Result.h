#pragma once
#include <variant>

#include "engine/core/Describe.h"
#include "framework/promises/Promise.h"
#include "profile/Award.h"

namespace game {

// Why an operation didn't take place. It has changed nothing and cost nothing.
enum class Refusal {
    Unknown,      // no such thing in the rules or in the profile
    Unavailable,  // not open to the player, or no longer
    AlreadyDone,  // bought, taken, owned or at its highest level
    LevelTooLow,  // the player's
    NotEnoughCoins,
    NotEnoughGems,
    NotEnoughEnergy,
    NotEnoughMaterials,  // materials, tablets, hides, potions
    NotEnoughTokens,
    NoneLeft,      // keys, revives, attempts, tickets, films of the day
    AdNotWatched,  // skipped, failed, or none was there
    Cancelled,     // nothing was paid
    PaidLater,     // the store is still at it: what is paid comes by itself, see IMetaContext::Arrived
    StoreBusy,     // another purchase is still open
};
DESCRIBE_ENUM(Refusal, Unknown, Unavailable, AlreadyDone, LevelTooLow, NotEnoughCoins, NotEnoughGems,
              NotEnoughEnergy, NotEnoughMaterials, NotEnoughTokens, NoneLeft, AdNotWatched, Cancelled,
              PaidLater, StoreBusy)

// The text that tells it, by its key.
std::string TextOf(Refusal why);

// What came of an operation: its value, or why it was refused.
//
//     const auto talent = meta.Common().BuyTalent();
//     if (talent) Show(*talent);
//     else Explain(talent.Why());
template <class T = framework::Unit>
class Result {
public:
    using Value = T;

    Result() requires std::same_as<T, framework::Unit>
    = default;
    Result(T value) : _outcome(std::in_place_index<0>, std::move(value)) {}
    Result(Refusal why) : _outcome(std::in_place_index<1>, why) {}

    // Whether it took place, without the value.
    Result<> Done() const {
        if (!*this) return Why();
        return {};
    }

    explicit operator bool() const { return _outcome.index() == 0; }
    const T& operator*() const { return std::get<0>(_outcome); }
    const T* operator->() const { return &**this; }
    Refusal Why() const { return std::get<1>(_outcome); }

private:
    std::variant<T, Refusal> _outcome;
};

// The same when a film or the store has to answer first.
template <class T = framework::Unit>
using Later = framework::Promise<Result<T>>;

}  // namespace game
