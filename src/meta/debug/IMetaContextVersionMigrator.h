#pragma once
#include <cstdint>

namespace game {

class IMetaContextVersionMigrator {
public:
    virtual ~IMetaContextVersionMigrator() = default;
    // Coins that the player got for the first talents, told once; 0: none.
    virtual int32_t GetTalentsV2MigrationCompensation() = 0;
};

}  // namespace game
