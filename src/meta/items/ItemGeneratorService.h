#pragma once

namespace game {

// Stands in for the making of random items.
class ItemGeneratorService {};

}  // namespace game
