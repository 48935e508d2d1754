#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/Enumerations.h"

namespace game {

struct InnkeeperSnapshot {
    struct OrderEntry {
        std::string Id;
        InnkeeperOrderStatus Status = InnkeeperOrderStatus::Available;
        int64_t ActivatedAt = 0;
    };

    int64_t ActivatedAt = 0;  // when the orders were drawn
    std::optional<std::vector<OrderEntry>> Orders;
    std::optional<std::vector<std::optional<std::string>>> ActiveOrders;  // one for each place on the board
};

DESCRIBE(InnkeeperSnapshot::OrderEntry, Id, Status, ActivatedAt)
DESCRIBE(InnkeeperSnapshot, ActivatedAt, Orders, ActiveOrders)

}  // namespace game
