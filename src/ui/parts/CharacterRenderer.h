#pragma once
#include <string>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/tween/Tween.h"
#include "engine/ui/TextureView.h"
#include "profile/heroes/HeroState.h"
#include "profile/items/Item.h"

namespace game {

class IGameCtx;

// The heroes as figures, for the windows and pages that show them: either one with what he wears and his
// pets, or all in a row that slides. A picture of them is shown wherever ShowIn says, and costs nothing while
// that can't be seen.
class CharacterRenderer final : public engine::Component {
public:
    using HeroPtr = std::shared_ptr<IHeroState>;
    using ItemPtr = std::shared_ptr<IItemState>;

    engine::Handle<engine::Camera> Camera;
    engine::Handle<engine::SceneObject> Hero, Pet1, Pet2;  // where they stand
    engine::Handle<engine::SceneObject> Row;               // what slides
    // Samples of what lies at their feet: in the row a ring each, and a mark for the chosen one.
    engine::Handle<engine::SceneObject> Ring, Mark;
    std::int32_t Width = 760, Height = 900;  // of the picture, pixels

    void Initialize(const IGameCtx& game) { _game = &game; }

    // Any of them may be null. Without a weapon he holds his first one.
    struct Outfit {
        HeroPtr Hero;
        ItemPtr Armor, Weapon, Pet1, Pet2;
        bool HasRing = false;
    };
    void Show(const Outfit& outfit, bool isGlad = true);
    // What the player's hero is and wears now.
    void ShowSelected(bool isGlad = true);
    // The same after every change.
    void FollowSelected(framework::IDisposeProvider& scope);
    // Everybody, in the order of the profile.
    void ShowAll();

    void ShowIn(engine::Handle<engine::TextureView> view);
    // He is glad about something; in the row whoever stands in the middle.
    void TriggerGlory();

    // ---- the row; each tells whom it moves to
    void SetToHero(const IHeroState& hero);
    void RollToHero(const IHeroState& hero);
    HeroPtr RollPrev() { return RollTo(_index - 1); }
    HeroPtr RollNext() { return RollTo(_index + 1); }
    // It follows a finger by so many heroes, a little beyond its ends, and then settles on the nearest one.
    void Drag(float heroes);
    HeroPtr Settle();
    // The player has chosen another one.
    void MarkChosen();

private:
    static constexpr float Distance = 2.5f;  // metres between heroes in the row

    void OnCreated() override;
    void OnUpdate(float deltaTime) override;
    void OnDestroyed() override { _rolling.Kill(); }

    engine::Handle<engine::SceneObject> MakeHero(const IHeroState& hero, const IItemState* armor,
                                                 engine::SceneObject& place) const;
    void Arm(engine::SceneObject& figure, const IItemState* weapon) const;
    static engine::Handle<engine::SceneObject> PutUnder(engine::SceneObject& figure,
                                                        engine::Handle<engine::SceneObject> sample);
    void ClearHeroes();
    void ShowPet(const ItemPtr& item, engine::SceneObject& place, ItemPtr& shown) const;
    int IndexOf(const IHeroState& hero) const;
    HeroPtr RollTo(int index);

    const IGameCtx* _game = nullptr;
    std::shared_ptr<engine::Texture> _picture;
    engine::Handle<engine::TextureView> _view;
    engine::Handle<engine::SceneObject> _hero;
    struct Standing {
        engine::Handle<engine::SceneObject> figure, ring, mark;
    };
    std::vector<Standing> _all;  // the row, in the order of the profile
    ItemPtr _pet1, _pet2;
    int _index = 0;  // in the middle of the row, or on its way there
    engine::Tween _rolling;
};
COMPONENT(CharacterRenderer, Camera, Hero, Pet1, Pet2, Row, NOTE(Ring, "optional"), NOTE(Mark, "optional"),
          Width, Height)

}  // namespace game
