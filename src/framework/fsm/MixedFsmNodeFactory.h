#pragma once
#include "framework/fsm/IFsmNodeFactory.h"
#include "framework/random/WeightedCollection.h"

namespace framework {

using FsmNodeFactoryCollection = WeightedCollection<IFsmNodeFactory*>;

// Has each machine made by one of several factories, drawn by weight. They must outlive it.
class MixedFsmNodeFactory final : public IFsmNodeFactory {
public:
    MixedFsmNodeFactory(FsmNodeFactoryCollection collection, engine::IRandom& random)
        : _collection(std::move(collection)), _random(random) {}

    // Throws a GameError when there is none to draw.
    std::shared_ptr<FsmNode> CreateFsmNode(IFsmEventDispatcher* parent) override;

private:
    FsmNodeFactoryCollection _collection;
    engine::IRandom& _random;
};

}  // namespace framework
