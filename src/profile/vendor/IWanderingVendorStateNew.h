#pragma once
#include "framework/reactive/ReactiveCollection.h"
#include "profile/vendor/VendorRack.h"

namespace game {

// A merchant who comes with new goods every few hours.
class IWanderingVendorStateNew {
public:
    using RackList = framework::ReadOnlyCollection<std::shared_ptr<VendorRack>>;

    virtual ~IWanderingVendorStateNew() = default;

    virtual const framework::ReadOnlyProperty<bool>& Available() const = 0;
    virtual const framework::ReadOnlyProperty<int64_t>& Remain() const = 0;  // seconds to the next goods
    virtual const RackList& Racks() const = 0;
    // When the present goods came; told when all of them are there. 0: never.
    virtual const framework::ReadOnlyProperty<int64_t>& StartIn() const = 0;
};

}  // namespace game
