/*
 * Builds figures of heroes and pets, and draws them with a camera of its own into a texture that a
 * view elsewhere displays. Show fills one place with a single dressed hero and two more with his
 * pets, while ShowAll fills a row; both start with ClearHeroes, so only one of the two is there at
 * a time. The row is moved by its local position, and _index remembers which hero it stands at or
 * is rolling to. Every figure has to be on the character layer, since the camera draws nothing
 * else.
 */
#include "ui/parts/CharacterRenderer.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "engine/animation/Animator.h"
#include "engine/render/Texture.h"
#include "engine/scene/Template.h"
#include "engine/tween/SceneTweens.h"
#include "hero/PlayerView.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/EquipmentState.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::Constants::Layers::LayerUICharacter;
using engine::Handle;
using engine::SceneObject;

namespace {

// A child that is already destroyed may still be listed, so it is passed over.
void Clear(const SceneObject& place) {
    for (auto& child : place.Children()) {
        if (!child->IsDestroyed()) child->Destroy();
    }
}

// Figures in windows only stand there, also while the game is paused.
void Tame(SceneObject& figure) {
    std::vector<engine::Animator*> animators;
    figure.GetComponentsInChildren(animators);
    for (auto* animator : animators) animator->RealTime = true;
    // The camera's mask has this layer alone; a figure left on another one would be missing from
    // the picture.
    figure.SetLayerRecursively(LayerUICharacter);
    if (auto* body = figure.GetComponent<engine::CharacterController>()) body->SetEnabled(false);
}

}  // namespace

// The camera stays off until OnUpdate finds a view that can be seen.
void CharacterRenderer::OnCreated() {
    _picture = engine::Texture::Target(Width, Height);
    Camera->Target = _picture;
    Camera->LayerMask = 1u << LayerUICharacter;
    Camera->SetEnabled(false);
}

void CharacterRenderer::OnUpdate(float) {
    const bool isSeen = _view && _view->IsActiveAndEnabled();
    if (Camera->Enabled() != isSeen) Camera->SetEnabled(isSeen);
}

// Only the latest view is remembered. An earlier one is not told to drop the texture, but it no
// longer keeps the camera on.
void CharacterRenderer::ShowIn(Handle<engine::TextureView> view) {
    _view = view;
    view->SetTexture(_picture);
}

void CharacterRenderer::ShowSelected(bool isGlad) {
    const IMetaState& state = _game->MetaContext().State();
    const EquipmentState& worn = state.Equipment();
    Show({state.Heroes().SelectedHero().Get(), worn.In(EquipmentSlot::Armor).Get(), worn.ActualWeapon(),
          worn.In(EquipmentSlot::Pet1).Get(), worn.In(EquipmentSlot::Pet2).Get()},
         isGlad);
}

void CharacterRenderer::FollowSelected(framework::IDisposeProvider& scope) {
    const IMetaState& state = _game->MetaContext().State();
    // Each change builds the outfit anew and lets the hero be glad, as isGlad is true by default.
    // The subscriptions hold a bare pointer to this component, so the scope must end before it
    // does.
    const auto show = [this](auto&) { ShowSelected(); };
    state.Heroes().SelectedHero().Subscribe(scope, show);
    for (const auto slot :
         {EquipmentSlot::Armor, EquipmentSlot::Weapon, EquipmentSlot::Pet1, EquipmentSlot::Pet2})
        state.Equipment().In(slot).SubscribeChanges(scope, show);
}

// ClearHeroes has to come before TriggerGlory: it empties the row, and with an empty row the
// trigger goes to the single hero. Without a hero the pets are still shown.
void CharacterRenderer::Show(const Outfit& outfit, bool isGlad) {
    ClearHeroes();
    _hero = outfit.Hero ? MakeHero(*outfit.Hero, outfit.Armor.get(), *Hero) : nullptr;
    if (_hero) Arm(*_hero, outfit.Weapon.get());
    if (_hero && outfit.HasRing) PutUnder(*_hero, Ring);
    if (isGlad) TriggerGlory();
    // ShowAll hides the places of the pets, so they are turned on again here. The pets themselves
    // were kept and need no rebuilding if they are the same.
    Pet1->SetActive(true);
    Pet2->SetActive(true);
    ShowPet(outfit.Pet1, *Pet1, _pet1);
    ShowPet(outfit.Pet2, *Pet2, _pet2);
}

void CharacterRenderer::ShowAll() {
    ClearHeroes();
    Pet1->SetActive(false);
    Pet2->SetActive(false);
    for (const auto& hero : _game->MetaContext().State().Heroes().Heroes()) {
        // The entry is added even if no figure can be made, which leaves a gap in the row but
        // keeps the indices of _all equal to those of the profile's heroes. MarkChosen and
        // TriggerGlory count on that. The third hero stands at 2.5 * 2 = 5.
        Standing& one = _all.emplace_back();
        one.figure = MakeHero(*hero, nullptr, *Row);
        if (!one.figure) continue;
        one.figure->SetLocalPosition({Distance * static_cast<float>(_all.size() - 1), 0, 0});
        one.figure->SetLocalRotation(Hero->LocalRotation());
        one.ring = PutUnder(*one.figure, Ring);
        one.mark = PutUnder(*one.figure, Mark);
    }
    MarkChosen();
}

void CharacterRenderer::MarkChosen() {
    const auto& heroes = _game->MetaContext().State().Heroes();
    for (std::size_t i = 0; i < _all.size(); ++i) {
        // Pairs the two lists by index, so the profile's list must not have become shorter since
        // ShowAll.
        const bool isChosen = heroes.Heroes()[i] == heroes.SelectedHero().Get();
        if (_all[i].ring) _all[i].ring->SetActive(!isChosen);
        if (_all[i].mark) _all[i].mark->SetActive(isChosen);
    }
}

void CharacterRenderer::ClearHeroes() {
    Clear(*Row);
    Clear(*Hero);
    _all.clear();
    _hero = nullptr;
}

Handle<SceneObject> CharacterRenderer::PutUnder(SceneObject& figure, Handle<SceneObject> sample) {
    // Ring and Mark are optional, and without a sample nothing is put down.
    if (!sample) return nullptr;
    const auto put = engine::Template::Copy(*sample, &figure);
    put->SetLayerRecursively(LayerUICharacter);
    put->SetActive(true);
    return put;
}

// The armour takes part in choosing the look, and an empty name stands for none. Returns null when
// there is no such look to load, which callers have to check.
Handle<SceneObject> CharacterRenderer::MakeHero(const IHeroState& hero, const IItemState* armor,
                                                SceneObject& place) const {
    const auto& views = _game->GameConfig().View().Player;
    const auto look =
        GetPlayerView(views, hero.Configuration().View, armor ? armor->Configuration().ArmorView : "");
    const auto made = look.Get();
    if (!made) return nullptr;
    const auto figure = made->Instantiate(&place);
    if (auto* player = figure->GetComponent<PlayerView>()) {
        player->Animator->SetBool(configuration::Constants::Animation::HERO_IDLE_LOBBY_ANIM_ID, true);
        player->HighlightPoint->SetActive(false);
    }
    Tame(*figure);
    return figure;
}

// Those who stand in the row hide nothing behind a bow.
void CharacterRenderer::Arm(SceneObject& figure, const IItemState* weapon) const {
    auto* player = figure.GetComponent<PlayerView>();
    const auto* held = FindWeaponView(_game->GameConfig().View().Player.PlayerWeaponConfig,
                                      weapon ? weapon->Configuration().WeaponView : "");
    if (!player || !held) return;
    EquipWeapon(*player, *held);
    // MakeHero set the idle pose and the layer before the weapon was in hand, so both are set
    // again to cover what equipping has changed.
    player->Animator->SetBool(configuration::Constants::Animation::HERO_IDLE_LOBBY_ANIM_ID, true);
    figure.SetLayerRecursively(LayerUICharacter);
}

void CharacterRenderer::ShowPet(const ItemPtr& item, SceneObject& place, ItemPtr& shown) const {
    // `shown` is _pet1 or _pet2, what stands in this place now. The same pet is left alone, so a
    // change of armour doesn't restart it; if its place is empty, it is tried again.
    if (item == shown && !place.Children().empty()) return;
    shown = item;
    Clear(place);
    if (!item) return;
    const auto& configuration = _game->GameConfig();
    const auto* pet =
        configuration.Logic().Pets.Pets.Find(configuration::RowKey(item->Configuration().PetConfiguration));
    if (!pet) return;
    const auto made = GetPetView(configuration.View().Pets, pet->View).Get();
    if (made) Tame(*made->Instantiate(&place));
}

void CharacterRenderer::TriggerGlory() {
    // On a page out of sight there is nobody to see it.
    const auto index = static_cast<std::size_t>(_index);
    // After Show the row is empty, so this takes the single hero. After ShowAll it takes the one
    // at _index, which RollTo keeps from being negative.
    const auto figure = index < _all.size() ? _all[index].figure : _hero;
    auto* animator = figure ? figure->GetComponentInChildren<engine::Animator>() : nullptr;
    if (animator) animator->SetTrigger(configuration::Constants::Animation::HERO_GLORY_LOBBY_ANIM_ID);
}

// ---- the row ----

int CharacterRenderer::IndexOf(const IHeroState& hero) const {
    const auto& all = _game->MetaContext().State().Heroes().Heroes();
    // Compares addresses, so it must be the profile's own object. A hero who isn't in the list
    // counts as the first one.
    const auto found = std::ranges::find_if(all, [&](const auto& other) { return other.get() == &hero; });
    return found == all.end() ? 0 : static_cast<int>(found - all.begin());
}

// Starts the usual roll and finishes it at once, so _index and the row's position are set in one
// way only.
void CharacterRenderer::SetToHero(const IHeroState& hero) {
    RollToHero(hero);
    _rolling.Complete();
}

void CharacterRenderer::RollToHero(const IHeroState& hero) { RollTo(IndexOf(hero)); }

void CharacterRenderer::Drag(float heroes) {
    // A roll still under way would go on moving the row against the finger.
    _rolling.Kill();
    constexpr float Beyond = 0.4f;
    const float last = static_cast<float>(_game->MetaContext().State().Heroes().Heroes().size()) - 1;
    // Counted in heroes: a row at x = -5 is at place 2, and a drag by 0.3 brings it to 2.3, x =
    // -5.75. With four heroes the place stays between -0.4 and 3.4. _index is left as it was,
    // because Settle measures the way from it.
    const float place = -Row->LocalPosition().x / Distance + heroes;
    Row->SetLocalPosition({-Distance * std::clamp(place, -Beyond, last + Beyond), 0, 0});
}

CharacterRenderer::HeroPtr CharacterRenderer::Settle() {
    const float place = -Row->LocalPosition().x / Distance;
    // A short way is enough to turn to the neighbour.
    const float way = place - static_cast<float>(_index);
    // One step at most, however far the drag went: from index 2, place 2.25 goes on to 3, 1.7 back
    // to 1, and 2.1 returns to 2. RollTo handles the ends of the row.
    return RollTo(_index + (way > 0.2f) - (way < -0.2f));
}

CharacterRenderer::HeroPtr CharacterRenderer::RollTo(int index) {
    const auto& all = _game->MetaContext().State().Heroes().Heroes();
    if (all.empty()) return nullptr;
    // Set before the row gets there, so two quick calls of RollNext move on by two heroes. Beyond
    // the ends it stays at the first or the last.
    _index = std::clamp(index, 0, static_cast<int>(all.size()) - 1);
    _rolling.Kill();
    constexpr float Duration = 0.5f;
    _rolling = engine::MoveLocalTo(*Row, {-Distance * static_cast<float>(_index), 0, 0}, Duration);
    return all[static_cast<std::size_t>(_index)];
}

}  // namespace game
