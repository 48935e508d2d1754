#pragma once
#include <algorithm>
#include <utility>

#include "configuration/constants/Constants.h"
#include "meta/AMetaController.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/debug/IMetaContextVersionMigrator.h"

namespace game {

class MetaContextVersionMigrator final : public AMetaController, public IMetaContextVersionMigrator {
public:
    explicit MetaContextVersionMigrator(MetaContext& meta) : AMetaController(meta) {}

    int32_t GetTalentsV2MigrationCompensation() override { return std::exchange(_compensation, 0); }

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
