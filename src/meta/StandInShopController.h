#pragma once
#include <vector>

#include "framework/lifetime/ADisposable.h"

namespace game {

class IShopService;
class ProfileKeeper;
struct PendingPurchase;

// Stands in for the shop's controller: it gives the player what was paid for while nobody waited for it, and
// lets the store forget a purchase when it is saved. Only packs of gems are known here; other purchases wait
// for those who know them.
class StandInShopController final : public framework::ADisposable {
public:
    // Make it when the profile is loaded.
    StandInShopController(IShopService& shop, ProfileKeeper& profile);

private:
    void Take(const PendingPurchase& purchase);
    // False when it isn't known here.
    bool Grant(const std::string& productId);

    ProfileKeeper& _profile;
    std::vector<framework::Action> _unconfirmed;  // granted, but not on the disk yet
};

}  // namespace game
