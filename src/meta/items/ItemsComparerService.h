#pragma once

namespace game {

// Stands in for the comparison of items.
class ItemsComparerService {};

}  // namespace game
