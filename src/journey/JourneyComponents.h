#pragma once

namespace game {

void RegisterJourneyComponents();

}  // namespace game
