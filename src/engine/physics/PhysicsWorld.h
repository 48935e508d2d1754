#pragma once
#include <array>
#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <span>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/physics/CharacterSlide.h"
#include "engine/physics/ColliderGrid.h"
#include "engine/physics/RaycastHit.h"
#include "engine/physics/Shape.h"

namespace engine {

// A character stops at solids and other characters and is what triggers report.
enum class ColliderKind : std::uint8_t { Solid, Character, Trigger };
enum class TriggerPhase { Enter, Stay, Exit };

// Everything that can be touched, and the questions the game asks about it. Knows shapes, not scene objects:
// it hands colliders back but never looks into them.
//
// Queries skip triggers and answer nothing for an empty mask. Casts skip what they start inside, and touching
// is not overlapping. Whatever the order of creation or movement, results depend only on the shapes and the
// ids of the colliders. No query allocates.
class PhysicsWorld {
public:
    // The place of a collider in this world, valid until Remove.
    using Body = std::uint16_t;
    static constexpr int LayerCount = 32;

    PhysicsWorld();

    // Ids must differ; they order the results.
    Body Add(Collider* collider, std::int32_t id, ColliderKind kind, int layer, const Shape& shape);
    // Its contacts exit at once.
    void Remove(Body body);
    void SetShape(Body body, const Shape& shape);
    void SetLayer(Body body, int layer);
    const Shape& ShapeOf(Body body) const { return _records[body].shape; }

    // Whether characters of one layer are stopped by, and triggers notice, colliders of the other. Stays
    // until changed; all pairs begin switched on.
    bool Collides(int layer, int other) const { return _collisions[layer] >> other & 1; }
    void SetCollides(int layer, int other, bool collides);

    // The nearest hit; of equally near ones that with the lowest id. False leaves an empty hit.
    bool Raycast(const Ray& ray, RaycastHit& hit) const;
    // Each ray's hit at the same index.
    void Raycast(std::span<const Ray> rays, std::span<RaycastHit> hits) const;
    // Nearest first. Returns how many were written; what doesn't fit is dropped, the farthest first.
    std::size_t RaycastAll(const Ray& ray, std::span<RaycastHit> hits) const;
    bool SphereCast(const Ray& ray, float radius, RaycastHit& hit) const;

    // By id. Return how many were written; what doesn't fit is dropped.
    std::size_t OverlapSphere(const glm::vec3& centre, float radius, std::uint32_t mask,
                              std::span<Collider*> found) const;
    std::size_t OverlapBox(const glm::vec3& centre, const glm::vec3& halfExtents, const glm::quat& rotation,
                           std::uint32_t mask, std::span<Collider*> found) const;

    // Moves a character as far as it gets, sliding along what is in its way, and returns the way it went.
    glm::vec3 MoveCharacter(Body body, const glm::vec3& way);

    // Told of each change between a trigger and a character, ordered by the trigger's, then the character's
    // id.
    using TriggerCallback = Callback<void(TriggerPhase, Collider& trigger, Collider& other)>;
    void SetTriggerCallback(TriggerCallback callback) { _onTrigger = std::move(callback); }
    // One physics step: looks for contacts and reports them. Callbacks may add, move and remove colliders.
    void StepTriggers();

private:
    struct alignas(64) Record {
        Shape shape;
        std::uint32_t layerBit = 0;  // 0 while its place is free
        std::int32_t id = 0;
        ColliderGrid::Area area;
        ColliderKind kind = ColliderKind::Solid;
        std::uint8_t layer = 0;
        Collider* collider = nullptr;
    };
    struct Contact {
        std::int32_t trigger, other;  // ids
        Body triggerBody, otherBody;
        auto operator<=>(const Contact&) const = default;
    };

    template <class Wanted>
    void CollectNear(const Bounds& bounds, Wanted&& wanted) const;
    std::size_t Overlap(const Shape& shape, std::uint32_t mask, std::span<Collider*> found) const;
    void FindContacts();
    void BeginContact(const Contact& contact);
    void EndContact(const Contact& contact);
    void Report(TriggerPhase phase, const Contact& contact);
    bool IsPresent(Body body, std::int32_t id) const {
        return _records[body].layerBit && _records[body].id == id;
    }

    std::vector<Record> _records;
    std::vector<Body> _free;
    ColliderGrid _grid;  // all but the triggers
    std::vector<Body> _triggers;
    std::array<std::uint32_t, LayerCount> _collisions;
    TriggerCallback _onTrigger;
    std::vector<Contact> _contacts;  // sorted

    // Scratch, kept so that nothing allocates once it has its size.
    std::vector<Contact> _before, _now;
    std::vector<Obstacle> _obstacles;
    mutable std::vector<std::pair<std::int32_t, Body>> _near;
};

}  // namespace engine
