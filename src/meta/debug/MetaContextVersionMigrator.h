#pragma once
#include <algorithm>
#include <cstdint>
#include <utility>

#include "configuration/constants/Constants.h"
#include "meta/AMetaController.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"

namespace game {

class MetaContextVersionMigrator final : public AMetaController {
public:
    explicit MetaContextVersionMigrator(MetaContext& meta) : AMetaController(meta) {}

    // Coins that the player got for the first talents, told once; 0: none.
    int32_t GetTalentsV2MigrationCompensation() { return std::exchange(_compensation, 0); }

    // Pays for the levels of the first talent system.
    void MigrateToTalentsV2(int32_t levels) {
        constexpr int32_t coinsPerLevel = 300;
        _compensation = std::clamp(levels, 0, INT32_MAX / coinsPerLevel) * coinsPerLevel;
        Meta.Common().AddSoftCurrency(_compensation, configuration::Constants::AssetSource::MIGRATION, "",
                                      false);
    }

private:
    int32_t _compensation = 0;
};

}  // namespace game
