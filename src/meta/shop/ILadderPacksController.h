#pragma once
#include "meta/Result.h"

namespace game {

class LadderPack;

class ILadderPacksController {
public:
    virtual ~ILadderPacksController() = default;
    // For nothing, gems or money.
    virtual Later<Awards> PurchasePack(LadderPack& pack) = 0;
};

}  // namespace game
