/*
 * Ties an order to its row of the rules, which it keeps by reference, and watches whether the
 * player's hides cover its cost.
 */
#include "profile/tavern/InnkeeperOrderState.h"

#include "configuration/rules/RowKey.h"

namespace game {

InnkeeperOrderState::InnkeeperOrderState(const Row& row, const InventoryState& inventory)
    : _row(row),
      _id(configuration::RowKey(row.Id)),
      _cost(WatchHides(row.Cost, inventory)),
      _canBeCollected(Derive(
          [](InnkeeperOrderStatus status, const HidesCostState& cost) {
              // Enough hides alone don't do: an order that waits off the board or was collected
              // stays false.
              return status == InnkeeperOrderStatus::Active && cost.IsCovered();
          },
          _status, _cost)) {}

}  // namespace game
