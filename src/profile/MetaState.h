#pragma once
#include <string>

#include "framework/lifetime/ADisposable.h"
#include "profile/ProfileServices.h"
#include "profile/snapshots/MetaSnapshot.h"

namespace game {

class CurrencyState;
class IMetaState;
template <class TSnapshot>
class IPersistentState;

// The player's profile: thirty parts, each with its own rules and its own place in the file. Controllers
// change the parts; everybody else reads them through the View. The meta context owns it.
//
// A new part: its interface, state and snapshot; here a link to it; in MetaState.cpp one line each in the
// constructor, Store and Restore; and a getter in IMetaState.
class MetaState final : public framework::ADisposable {
public:
    // The parts that can't be restored take their values from `defaults`, the profile of a new player.
    MetaState(const ProfileServices& services, MetaSnapshot defaults);

    IMetaState& View() const { return *_view; }

    const std::string& UserId() const { return _userId; }

    MetaSnapshot Store() const;
    // Throws when a part refuses even the defaults. The parts before it are restored by then, the others not.
    void Restore(const MetaSnapshot& snapshot);

    // Parts stand in the order in which they need each other.
    framework::Ref<CurrencyState> Currency;

private:
    template <class TSnapshot>
    void RestorePart(IPersistentState<TSnapshot>& part, const MetaSnapshot& snapshot,
                     std::optional<TSnapshot> MetaSnapshot::*member);

    const ProfileServices& _services;
    MetaSnapshot _defaults;
    std::string _userId;
    std::shared_ptr<IMetaState> _view;
};

}  // namespace game
