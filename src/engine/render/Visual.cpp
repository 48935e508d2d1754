/*
 * Keeps a visual on the stage's list for as long as it is enabled.
 */
#include "engine/render/Visual.h"

#include "engine/render/Stage.h"

namespace engine {

void Visual::OnEnabled() { Stage::Get().Add(*this); }

void Visual::OnDisabled() { Stage::Get().Remove(*this); }

}  // namespace engine
