#pragma once
#include <vector>

#include "engine/core/OrderedMap.h"
#include "framework/lifetime/ADisposable.h"
#include "meta/AMetaController.h"
#include "profile/snapshots/ShopSnapshot.h"

namespace game {

struct PendingPurchase;
enum class PurchaseAnswer;

// Everything that is bought for money. The profile notes what a product is wanted for before the store is
// asked. Whenever the store delivers it, at once, years later or twice, the goods of that note are given
// once; only when they are saved may the store forget it.
class StorePurchases final : public framework::ADisposable, public AMetaController {
public:
    // Gives the goods, within an operation. What was bought meanwhile in another way is given once more: it
    // has been paid for.
    using Grant = framework::Callback<Awards(const PurchaseNote& note, const Awards& goods)>;

    explicit StorePurchases(MetaContext& meta) : AMetaController(meta) {}

    // Before the profile is loaded.
    void Register(const std::string& operation, Grant grant);
    // Once it is.
    void Start();

    // Gives what its operation gives. What comes when nobody waits any more has arrived: see IMetaContext.
    Later<Awards> Buy(PurchaseNote note);

    // Whether what was paid for is the offer that the player sees now, not an earlier one of that name.
    bool IsStillOffered(const PurchaseNote& note) const;

private:
    Result<Awards> OnAnswer(PurchaseAnswer answer);
    void Drop(const std::string& product, bool isLatest);
    void Take(const PendingPurchase& purchase);
    // Of these what the rules know; the rest is owed until they know it.
    Awards OweUnknown(const Awards& goods);
    void GiveOwed();
    // Null when nobody knows what it is for.
    std::optional<PurchaseNote> NoteFor(const PendingPurchase& purchase, bool isLatest) const;
    void Count(const std::string& productId);

    engine::OrderedMap<std::string, Grant> _grants;
    std::string _asked;                           // the product that the player waits for
    std::optional<Awards> _delivered;             // of that
    std::vector<framework::Action> _unconfirmed;  // granted, but not on the disk yet
};

}  // namespace game
