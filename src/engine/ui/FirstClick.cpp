#include "engine/ui/FirstClick.h"

#include <utility>

namespace engine {
namespace {

bool isTaken = false;

}  // namespace

bool FirstClick::Take() { return !std::exchange(isTaken, true); }

void FirstClick::NextFrame() { isTaken = false; }

}  // namespace engine
