#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/view/Asset.h"
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/ADisposable.h"

namespace game {

class IGameCtx;
class LevelCtx;

// Who may wait in a room when nobody fights: the angel, or after a fight the devil or the merchant. Whoever
// the hero walks up to offers him something, once.
class LevelVisitors final : public framework::ADisposable {
public:
    explicit LevelVisitors(LevelCtx& level);

    void InviteAngel();
    // The devil, else the merchant, if chance wants it.
    void InviteAfterFight();

    // What they offer to whom walks up to them.
    void MeetAngel();
    void MeetDevil();
    void MeetMerchant();

private:
    using Meet = void (LevelVisitors::*)();

    void Place(const configuration::TemplateAsset& sample, const glm::vec3& place, Meet meet);
    void Leave();

    bool ShouldDevilCome() const;
    bool ShouldMerchantCome() const;
    std::int32_t WeightModifier() const;  // of rare abilities, percent

    LevelCtx& _level;
    IGameCtx& _game;
    engine::Handle<engine::SceneObject> _visitor;
};

}  // namespace game
