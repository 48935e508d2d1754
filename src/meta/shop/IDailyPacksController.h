#pragma once
#include "meta/Result.h"

namespace game {

class DailyPack;

class IDailyPacksController {
public:
    virtual ~IDailyPacksController() = default;
    // A pack of the day or of the week, for money or a film.
    virtual Later<Awards> PurchasePack(DailyPack& pack) = 0;
};

}  // namespace game
