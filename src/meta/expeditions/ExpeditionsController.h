#pragma once
#include "meta/AMetaController.h"
#include "meta/expeditions/IExpeditionsController.h"

namespace game {

class ExpeditionsController final : public AMetaController, public IExpeditionsController {
public:
    explicit ExpeditionsController(MetaContext& meta) : AMetaController(meta) {}

    Result<> StartExpedition(IHeroState& hero) override;
    Result<> FinishExpedition(IHeroState& hero) override;
    Result<Awards> CompleteExpedition(IHeroState& hero) override;
    Result<Awards> TakeCommon() override;

private:
    bool Is(IHeroState& hero, ExpeditionStatus status) const;
};

}  // namespace game
