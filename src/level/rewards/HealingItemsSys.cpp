/*
 * Keeps hearts in a pool, moves and draws them, and heals when they arrive. SpawnHealingItem fills
 * a free item; OnUpdate runs down its wait, then its glide, and at the end disposes of it and
 * calls the healing callback. Draw works out each place from the time left, so no position has to
 * be advanced. InProgress stays true until EnforceHealingReceive was called and no heart is left,
 * and a later spawn sets it again.
 */
#include "level/rewards/HealingItemsSys.h"

#include <glm/gtc/matrix_transform.hpp>

#include "configuration/constants/Layers.h"
#include "configuration/rules/ConstantsTable.h"
#include "configuration/view/EnemiesViewConfiguration.h"

namespace game {
namespace {

constexpr float HEALING_ITEM_OFFSET = 0.3f;  // metres above the ground
constexpr int Layer = configuration::Constants::Layers::LayerDefault;

}  // namespace

class HealingItemsSys::HealingItemActivity final : public virtual framework::IBaseDisposable {
public:
    std::int32_t HP = 0;
    glm::vec3 Position{0};
    float TimeBeforeReceive = 0, TimeToReceive = 0;
    HealingType Type = HealingType::Hearts;

    void Reset() { _disposed = false; }
    bool IsDisposed() const override { return _disposed; }
    void Dispose() override { _disposed = true; }

private:
    // A new item counts as disposed until Reset is called.
    bool _disposed = true;
};

HealingItemsSys::HealingItemsSys(const configuration::EnemiesViewConfiguration& view,
                                 const configuration::ConstantsTable& constants, const PivotRefComp& hero,
                                 ProcessHealing processHealing)
    : _view(view),
      _constants(constants),
      _hero(hero),
      _processHealing(std::move(processHealing)),
      _pool(Add(framework::Make<framework::Pool<HealingItemActivity>>())),
      _hearts(view.HealingItemMesh, view.HealingItemMaterial, Layer),
      _bigHearts(view.BigHealingItemMesh, view.BigHealingItemMaterial, Layer) {}

void HealingItemsSys::SpawnHealingItem(std::int32_t hp, const glm::vec3& position, HealingType type) {
    auto* item = _pool->GetFreeObject();
    // Without a free item this heart is dropped and heals nobody.
    if (!item) return;
    item->Reset();
    item->HP = hp;
    item->Position = position;
    item->TimeBeforeReceive = _constants.HealingItemDelayBeforeReceive;
    item->TimeToReceive = _constants.HealingItemReceiveTime;
    item->Type = type;
    _inProgress.Set(true);
}

void HealingItemsSys::OnUpdate(float deltaTime) {
    _turn += _view.HealingItemRotationSpeed * deltaTime;
    _pool->Visit([&](HealingItemActivity& item) {
        // Once enforced, hearts skip the rest of their wait and start to glide in this same
        // update.
        item.TimeBeforeReceive = _enforced ? -1 : item.TimeBeforeReceive - deltaTime;
        if (item.TimeBeforeReceive > 0) return;
        item.TimeToReceive -= deltaTime;
        if (item.TimeToReceive >= 0 && !_enforceCompletion) return;
        item.Dispose();
        // Dispose just sets a flag, so HP and Type can still be read after it.
        _processHealing(item.HP, item.Type);
    });
    const int left = _pool->Condense();
    Draw();
    _inProgress.Set(!_enforced || left > 0);
}

void HealingItemsSys::Draw() {
    _pool->Visit([&](HealingItemActivity& item) {
        const bool big = item.Type == HealingType::BigHearts;
        const float whole = _constants.HealingItemReceiveTime;
        // 0 at the start of the glide and 1 at the hero: with 0.5 s in all and 0.2 s left it is
        // 0.6. A glide time of 0 counts as arrived, which avoids dividing by it.
        const float way = whole > 0 ? glm::clamp(1 - item.TimeToReceive / whole, 0.0f, 1.0f) : 1;
        // Read anew in each frame, so hearts follow a moving hero; without one they stay where
        // they lie.
        const glm::vec3 hero = _hero.Val ? _hero.Val->Position() : item.Position;
        const glm::vec3 place = glm::mix(item.Position, hero, way) + glm::vec3(0, HEALING_ITEM_OFFSET, 0);
        const glm::mat4 turned =
            glm::rotate(glm::translate(glm::mat4(1), place), glm::radians(_turn), {0, 1, 0});
        const float scale = big ? _view.BigHealingItemScale : _view.HealingItemScale;
        (big ? _bigHearts : _hearts).Places.push_back(glm::scale(turned, glm::vec3(scale)));
    });
    _hearts.Draw();
    _bigHearts.Draw();
}

}  // namespace game
