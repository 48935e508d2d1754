#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Timed events played on their own tilesets.
struct EventsReworkTable {
    struct EventsRework {
        std::string Name;
        int32_t AnalyticsIndex = 0;
        std::string Background;
        int32_t GemsCost = 0;              // of an extra attempt
        std::string Raid;                  // whose content the event uses
        int32_t TimestampOrigin = 0;       // Unix time of the first start
        int32_t TimestampStartOffset = 0;  // seconds from one start to the next
        int32_t DurationSec = 0;
        int32_t FreeTry = 0;  // free attempts per run
        bool Enabled = false;
        std::string NameLocKey;
        std::string DescriptionLocKey;
        int32_t UnlockAfterRaidIndex = 0;
        std::string Tilesets;
        int32_t RandomLevelsPerTileset = 0;
        std::vector<std::string> Rewards;
        std::string EventSplashBackground;
        std::string EventSplashDescLocKey;
    };

    struct EventsReworkStages {
        std::string Name;
        std::string EventId;
        int32_t StagesInTileSet = 0;
        std::string Rewards;
    };

    std::vector<EventsRework> Events;
    std::vector<EventsReworkStages> EventStages;
};

struct EventsReworkConfiguration {
    engine::OrderedMap<std::string, EventsReworkTable::EventsRework> EventsRework;
    engine::OrderedMap<std::string, EventsReworkTable::EventsReworkStages> EventsReworkStages;
};

DESCRIBED(EventsReworkTable::EventsRework)
DESCRIBED(EventsReworkTable::EventsReworkStages)
DESCRIBED(EventsReworkTable)
DESCRIBED(EventsReworkConfiguration)

}  // namespace configuration
