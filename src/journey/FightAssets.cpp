#include "journey/FightAssets.h"

#include "combat/feedback/ScrollingCombatTextSys.h"
#include "combat/feedback/ScrollingCombatTextViewV2.h"
#include "combat/feedback/VisualEffectView.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/SampleOf.h"
#include "enemies/EnemyView.h"
#include "framework/services/ResourceLoaderSrv.h"
#include "services/IAudioController.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {
namespace {

// Has so many copies waiting, that none has to be made in a fight.
template <class T>
void Fill(SceneObjectPool<T>& pool, const configuration::TemplateAsset& sample, std::size_t count) {
    const T* original = configuration::SampleOf<T>(sample);
    if (!original) return;
    std::vector<engine::Handle<T>> copies(count);
    for (auto& copy : copies) copy = pool.Take(*original, {});
    for (const auto& copy : copies) pool.Return(copy);
}

}  // namespace

configuration::AssetLoads ListFightAssets(const IGameCtx& game) {
    const auto& view = game.GameConfig().View();
    configuration::AssetLoads loads;
    configuration::ListAssets(view.Projectiles, loads);
    configuration::ListAssets(view.Enemies, loads);
    configuration::ListAssets(view.Items, loads);
    configuration::ListAssets(view.VisualEffects, loads);
    // What is muted is unpacked if it is ever heard.
    if (!game.RootCtx().Audio().MuteSounds().Get()) configuration::ListAssets(view.Audio.Sounds, loads);
    for (const auto& [name, enemy] : game.GameConfig().Logic().Enemies.Enemies) {
        loads.push_back([&game, view = &enemy.View] {
            game.ResourceLoaderSrv().LoadResource<EnemyView>(*view, "Enemies");
        });
    }
    return loads;
}

void LoadFightAssets(const IGameCtx& game, SceneObjectPool<VisualEffectView>& effects,
                     SceneObjectPool<ScrollingCombatTextViewV2>& numbers) {
    constexpr std::size_t Crowd = 32;  // enemies that a room holds, by and large
    const auto& view = game.GameConfig().View();
    for (const auto& load : ListFightAssets(game)) load();
    for (const auto& effect : view.VisualEffects.Entries) Fill(effects, effect.View, 2 * Crowd);
    Fill(numbers, view.Hud.ScrollingCombatText.View, ScrollingCombatTextSys::MAX_INSTANCES_PER_UNIT * Crowd);
}

}  // namespace game
