#pragma once
#include "framework/lifetime/ADisposable.h"

namespace game {

class IRootCtx;

// Spares the battery: while nobody touches the menu, or the pause of a run, and no window moves or counts, it
// draws half as many pictures. What breathes and glitters all the time looks the same.
class MenuRest final : public framework::ADisposable {
public:
    explicit MenuRest(IRootCtx& root);

protected:
    void OnDispose() override;
};

}  // namespace game
