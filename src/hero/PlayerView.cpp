/*
 * Fits a weapon to the hero. FindWeaponView picks the entry from the configuration, and
 * EquipWeapon swaps the mesh in his hand, then the animator, then reads from the new animator when
 * the shot leaves. That last value ends up in AttackNormalizedPoint, from which PlayerShooting
 * works out the speed of the first attack.
 */
#include "hero/PlayerView.h"

#include <algorithm>

#include "engine/core/Text.h"
#include "engine/render/Figure.h"

namespace game {
namespace {

// Both given to the new object and used to find the old one, so a weapon under another name would
// stay in the hand.
constexpr const char* WeaponName = "Weapon";

// When the attack clip lets the shot go.
float AttackPoint(const engine::AnimatorController& controller, float fallback) {
    // The first matching event wins, in the order of the states.
    for (const auto& state : controller.States()) {
        for (const auto& event : state.events) {
            if (event.name == PlayerView::ShotEvent) return static_cast<float>(event.at);
        }
    }
    return fallback;
}

const std::string& AnimatorFor(const PlayerView& player, configuration::WeaponAnimationType type) {
    switch (type) {
        case configuration::WeaponAnimationType::Boomerang: return player.BoomerangAnimator;
        case configuration::WeaponAnimationType::Crossbow: return player.CrossbowAnimator;
        // The bow also serves for a type that has no case here.
        default: return player.BowAnimator;
    }
}

}  // namespace

void EquipWeapon(PlayerView& player, const configuration::PlayerWeaponViewConfiguration::WeaponView& weapon) {
    // Both hands are cleared, since the weapon before may have been in the other one.
    for (const char* hand : {"HandLeft", "HandRight"}) {
        const engine::SceneObject* holder = player.Owner().Find(hand);
        if (engine::SceneObject* old = holder ? holder->Find(WeaponName) : nullptr) old->Destroy();
    }
    engine::SceneObject* holder = player.Owner().Find(weapon.UseRightHand ? "HandRight" : "HandLeft");
    // Without a mesh or a holder the hand stays empty, but the animator below is still changed.
    if (holder && weapon.WeaponMesh) {
        const auto made = engine::SceneObject::Create(WeaponName, holder);
        made->SetLayer(holder->Layer());
        made->SetLocalPosition(weapon.Position);
        // The configuration gives Euler angles in degrees, while glm wants radians.
        made->SetLocalRotation(glm::quat(glm::radians(weapon.Rotation)));
        made->SetLocalScale(weapon.Scale);
        auto& figure = made->AddComponent<engine::Figure>();
        figure.SetLook(weapon.WeaponMesh.Get());
        figure.Surface = weapon.WeaponMaterial;
    }
    // An empty name leaves the present animator in place.
    if (const std::string& animator = AnimatorFor(player, weapon.AnimationType); !animator.empty()) {
        player.Animator->SetController(animator);
    }
    // Only after the controller is set, or the point would come from the old clips. If no state
    // has the event, the value from before stays.
    if (const auto* controller = player.Animator->Controller()) {
        player.AttackNormalizedPoint = AttackPoint(*controller, player.AttackNormalizedPoint);
    }
}

const configuration::PlayerWeaponViewConfiguration::WeaponView* FindWeaponView(
    const configuration::PlayerWeaponViewConfiguration& weapons, std::string_view name) {
    const auto found = std::ranges::find_if(
        weapons.Weapons, [name](const auto& weapon) { return engine::SameIgnoringCase(weapon.Name, name); });
    // Points into the configuration's own list, so it holds only while that list is unchanged.
    if (found != weapons.Weapons.end()) return &*found;
    return weapons.Weapons.empty() ? nullptr : &weapons.Weapons.front();
}

}  // namespace game
