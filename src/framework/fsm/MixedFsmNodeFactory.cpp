#include "framework/fsm/MixedFsmNodeFactory.h"

#include "engine/core/GameError.h"

namespace framework {

std::shared_ptr<FsmNode> MixedFsmNodeFactory::CreateFsmNode(IFsmEventDispatcher* parent) {
    IFsmNodeFactory* factory = _collection.PeekRandom(_random);
    if (!factory) throw engine::GameError("There is no factory of machines to draw");
    return factory->CreateFsmNode(parent);
}

}  // namespace framework
