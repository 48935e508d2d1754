/*
 * Stores the shapes of colliders as records, answers rays, casts and overlaps about them, moves
 * characters and reports who enters, stays in or leaves a trigger. A body is the index of its
 * record and is used again after removal, while contacts also carry ids to tell a new owner from
 * the old one. Triggers have their own list; the others are in the grid, which narrows down most
 * queries before shapes are compared. Several queries share the list `_near`, so its content lasts
 * only until the next one. Callbacks may remove colliders in the middle of a step, which the
 * contact lists are built to bear.
 */
#include "engine/physics/PhysicsWorld.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/GameError.h"

namespace engine {

namespace {

// Callers mostly hand in unit vectors. False for a direction that points nowhere.
bool Normalize(glm::vec3& direction) {
    // A vector within a millionth of unit length is left as it is, which spares the root.
    float squared = glm::dot(direction, direction);
    if (std::abs(squared - 1) < 1e-6f) return true;
    // Refuses zero, infinite and "not a number" alike.
    if (!(squared > 0 && squared < INFINITY)) return false;
    direction /= std::sqrt(squared);
    return true;
}

// The surface of `shape`, grown by `radius`, at the end of a cast.
RaycastHit Touch(Shape shape, float radius, const glm::vec3& origin, const glm::vec3& direction,
                 float distance, Collider* collider) {
    RaycastHit hit;
    glm::vec3 end = origin + direction * distance;
    shape.radius += radius;
    // The end lies on the surface of the grown shape, so the normal is taken there. Going back
    // along it by `radius` gives the point on the real surface: a sphere of 0.5 stops with its
    // centre half a unit off.
    Separation(shape, end, hit.normal);
    hit.point = end - hit.normal * radius;
    hit.distance = distance;
    hit.collider = collider;
    return hit;
}

}  // namespace

// At first each layer collides with every layer, itself included.
PhysicsWorld::PhysicsWorld() { _collisions.fill(~0u); }

PhysicsWorld::Body PhysicsWorld::Add(Collider* collider, std::int32_t id, ColliderKind kind, int layer,
                                     const Shape& shape) {
    if (_free.empty()) {
        // Indices run from 0 to the largest Body inclusive, so a size equal to that maximum still
        // leaves one to give.
        if (_records.size() > std::numeric_limits<Body>::max()) throw GameError("Too many colliders");
        _free.push_back(static_cast<Body>(_records.size()));
        _records.emplace_back();
        // CollectNear meets a body at most once, so with this room it never allocates during a
        // query.
        _near.reserve(_records.capacity());
    }
    Body body = _free.back();
    _free.pop_back();
    Record& record = _records[body];
    // Clears what the former owner left, above all its grid area, before the new values go in.
    record = {};
    record.shape = shape;
    record.id = id;
    record.kind = kind;
    record.collider = collider;
    SetLayer(body, layer);
    // Queries that go through the grid never meet a trigger, because it isn't put there.
    if (kind == ColliderKind::Trigger) {
        _triggers.push_back(body);
    } else {
        _grid.Insert(body, shape.Bounds(), record.area);
    }
    return body;
}

void PhysicsWorld::Remove(Body body) {
    Record& record = _records[body];
    std::int32_t id = record.id;
    if (record.kind == ColliderKind::Trigger) {
        std::erase(_triggers, body);
    } else {
        _grid.Remove(body, record.area);
    }
    // SphereCast goes through all records, freed ones too, and skips those without a layer bit.
    // Cleared before the callbacks, so that they can't find this body any more.
    record.layerBit = 0;
    // A callback may end further contacts, so each is looked for anew.
    auto touches = [id](const Contact& contact) { return contact.trigger == id || contact.other == id; };
    for (;;) {
        auto found = std::find_if(_contacts.begin(), _contacts.end(), touches);
        if (found == _contacts.end()) break;
        // Passes a copy, because EndContact erases the very element that `found` points to and
        // still needs the contact for its report.
        EndContact(Contact(*found));
    }
    _free.push_back(body);  // only now: the callbacks were told of the collider in it
}

void PhysicsWorld::SetShape(Body body, const Shape& shape) {
    Record& record = _records[body];
    // Colliders that stand still are synced as well and end here, without any work in the grid.
    if (record.shape == shape) return;
    record.shape = shape;
    if (record.kind != ColliderKind::Trigger) _grid.Move(body, shape.Bounds(), record.area);
}

void PhysicsWorld::SetLayer(Body body, int layer) {
    _records[body].layer = static_cast<std::uint8_t>(layer & (LayerCount - 1));
    _records[body].layerBit = 1u << _records[body].layer;
}

void PhysicsWorld::SetCollides(int layer, int other, bool collides) {
    // Set in both directions, so that it doesn't matter which of two layers is asked about first.
    auto set = [&](int from, int to) {
        std::uint32_t bit = 1u << to;
        _collisions[from] = collides ? _collisions[from] | bit : _collisions[from] & ~bit;
    };
    set(layer, other);
    set(other, layer);
}

bool PhysicsWorld::Raycast(const Ray& ray, RaycastHit& hit) const {
    hit = {};
    glm::vec3 direction = ray.direction;
    // An empty mask, a length that isn't above zero and a direction without a length all count as
    // a miss, with `hit` already cleared.
    if (!ray.mask || !(ray.length > 0) || !Normalize(direction)) return false;
    float length = ray.length;
    const Record* nearest = nullptr;
    // The grid holds `length` by reference: each hit shortens it, and the walk ends once no closer
    // one can follow.
    _grid.VisitAlong(ray.origin, direction, length, [&](Body body) {
        const Record& record = _records[body];
        if (!(record.layerBit & ray.mask)) return;
        float distance = EntryDistance(record.shape, ray.origin, direction);
        if (distance < 0 || distance > length) return;
        // At equal distance the lower id wins, so the result doesn't depend on the order in which
        // the cells are visited. A body that comes a second time is dropped here too.
        if (distance == length && nearest && nearest->id <= record.id) return;
        length = distance;
        nearest = &record;
    });
    if (!nearest) return false;
    hit = Touch(nearest->shape, 0, ray.origin, direction, length, nearest->collider);
    return true;
}

void PhysicsWorld::Raycast(std::span<const Ray> rays, std::span<RaycastHit> hits) const {
    // `hits` needs at least as many places as there are rays; a ray that misses leaves a cleared
    // hit in its place.
    for (std::size_t i = 0; i < rays.size(); ++i) Raycast(rays[i], hits[i]);
}

std::size_t PhysicsWorld::RaycastAll(const Ray& ray, std::span<RaycastHit> hits) const {
    glm::vec3 direction = ray.direction;
    if (!ray.mask || !(ray.length > 0) || !Normalize(direction)) return 0;
    // Sorted by distance, then id; the ids are those of the records behind the hits.
    _near.clear();
    _grid.VisitAlong(ray.origin, direction, ray.length, [&](Body body) {
        if (_records[body].layerBit & ray.mask) _near.emplace_back(_records[body].id, body);
    });
    std::sort(_near.begin(), _near.end());
    // A collider that spans several cells is visited in each of them; after sorting, its entries
    // are neighbours and all but one go.
    _near.erase(std::unique(_near.begin(), _near.end()), _near.end());

    std::size_t count = 0;
    for (auto [id, body] : _near) {
        const Record& record = _records[body];
        float distance = EntryDistance(record.shape, ray.origin, direction);
        if (distance < 0 || distance > ray.length) continue;
        // Hits are inserted by distance, and those at equal distance keep their order by id.
        std::size_t at = count;
        while (at > 0 && hits[at - 1].distance > distance) --at;
        // No place left, and all hits kept so far are at least as near.
        if (at == hits.size()) continue;
        // A full list loses its farthest hit: with room for two at distances 1 and 4, a hit at 3
        // takes the place of the 4.
        count = std::min(count + 1, hits.size());
        std::move_backward(hits.begin() + at, hits.begin() + count - 1, hits.begin() + count);
        hits[at] = Touch(record.shape, 0, ray.origin, direction, distance, record.collider);
    }
    return count;
}

bool PhysicsWorld::SphereCast(const Ray& ray, float radius, RaycastHit& hit) const {
    hit = {};
    glm::vec3 direction = ray.direction;
    if (!ray.mask || !(ray.length > 0) || !Normalize(direction)) return false;
    float length = ray.length;
    const Record* nearest = nullptr;
    // Rare enough to look at everything.
    for (const Record& record : _records) {
        // Without the grid, triggers have to be left out by hand.
        if (!(record.layerBit & ray.mask) || record.kind == ColliderKind::Trigger) continue;
        // A sphere moving against a shape meets it where its centre, as a point, meets the shape
        // grown by the radius.
        Shape grown = record.shape;
        grown.radius += radius;
        float distance = EntryDistance(grown, ray.origin, direction);
        if (distance < 0 || distance > length) continue;
        if (distance == length && nearest && nearest->id <= record.id) continue;
        length = distance;
        nearest = &record;
    }
    if (!nearest) return false;
    hit = Touch(nearest->shape, radius, ray.origin, direction, length, nearest->collider);
    return true;
}

std::size_t PhysicsWorld::OverlapSphere(const glm::vec3& centre, float radius, std::uint32_t mask,
                                        std::span<Collider*> found) const {
    return Overlap(Shape::Sphere(centre, radius), mask, found);
}

std::size_t PhysicsWorld::OverlapBox(const glm::vec3& centre, const glm::vec3& halfExtents,
                                     const glm::quat& rotation, std::uint32_t mask,
                                     std::span<Collider*> found) const {
    return Overlap(Shape::Box(centre, halfExtents, glm::mat3_cast(rotation)), mask, found);
}

std::size_t PhysicsWorld::Overlap(const Shape& shape, std::uint32_t mask, std::span<Collider*> found) const {
    if (!mask) return 0;
    CollectNear(shape.Bounds(), [&](const Record& record) {
        return (record.layerBit & mask) && Overlaps(record.shape, shape);
    });
    // When there are more than `found` has room for, those with the lowest ids are kept. The
    // result is the number written, not the number that overlap.
    std::size_t count = std::min(found.size(), _near.size());
    for (std::size_t i = 0; i < count; ++i) found[i] = _records[_near[i].second].collider;
    return count;
}

// Fills _near with the wanted ones, by id.
template <class Wanted>
void PhysicsWorld::CollectNear(const Bounds& bounds, Wanted&& wanted) const {
    _near.clear();
    _grid.VisitNear(
        bounds, [&](Body body) -> const ColliderGrid::Area& { return _records[body].area; },
        [&](Body body) {
            if (wanted(_records[body])) _near.emplace_back(_records[body].id, body);
        });
    // The order in the cells depends on earlier moves; sorting by id makes results repeatable.
    std::sort(_near.begin(), _near.end());
}

glm::vec3 PhysicsWorld::MoveCharacter(Body body, const glm::vec3& way) {
    const Record& character = _records[body];
    Bounds bounds = character.shape.Bounds();
    // Equal on all sides, as sliding and getting out may lead another way than `way`. A way of 1
    // with a radius of 0.5 reaches 1 + 1.2 = 2.2 beyond the bounds.
    glm::vec3 reach = glm::vec3{glm::length(way) + SlideMargin(character.shape)};
    CollectNear({bounds.min - reach, bounds.max + reach}, [&](const Record& record) {
        // The character itself is in the grid and would otherwise be its own obstacle.
        return &record != &character && Collides(character.layer, record.layer);
    });
    _obstacles.clear();
    for (auto [id, near] : _near) {
        _obstacles.push_back({_records[near].shape, _records[near].kind == ColliderKind::Character});
    }
    // A copy, because SetShape compares the new shape with the stored one to see whether the grid
    // needs a change.
    Shape moved = character.shape;
    glm::vec3 gone = Slide(moved, way, _obstacles);
    moved.centre += gone;
    // Takes effect at once, so a character moved later in the same frame meets this one at its new
    // place. The caller moves the object by the returned way.
    SetShape(body, moved);
    return gone;
}

void PhysicsWorld::StepTriggers() {
    FindContacts();
    // Walks a copy, since callbacks change `_contacts` on the way.
    _before = _contacts;
    // Both lists are sorted: what is only in the old one has ended, what is only in the new one has begun.
    auto before = _before.begin();
    auto now = _now.begin();
    while (before != _before.end() || now != _now.end()) {
        // With A and B before and B and C now, A ends, B stays and C begins, in a single pass
        // through both lists.
        bool ended = now == _now.end() || (before != _before.end() && *before < *now);
        if (ended) {
            EndContact(*before++);
        } else if (before == _before.end() || *now < *before) {
            BeginContact(*now++);
        } else {
            // A callback earlier in this step may have ended the contact by removing one of the
            // two; then there is nothing to report.
            bool stays = std::binary_search(_contacts.begin(), _contacts.end(), *now);
            if (stays) Report(TriggerPhase::Stay, *now);
            ++before, ++now;
        }
    }
}

void PhysicsWorld::FindContacts() {
    _now.clear();
    for (Body body : _triggers) {
        const Record& trigger = _records[body];
        CollectNear(trigger.shape.Bounds(), [&](const Record& record) {
            // Only characters set off triggers; solid colliders in the grid are passed over.
            return record.kind == ColliderKind::Character && Collides(trigger.layer, record.layer) &&
                   Overlaps(trigger.shape, record.shape);
        });
        // Ids and bodies are both kept: the body finds the record quickly, the id shows whether it
        // still belongs to the same collider.
        for (auto [id, near] : _near) _now.push_back({trigger.id, id, body, near});
    }
    // The merge in StepTriggers relies on this order.
    std::sort(_now.begin(), _now.end());
}

// Unless a callback of this step has removed one of the two.
void PhysicsWorld::BeginContact(const Contact& contact) {
    if (!IsPresent(contact.triggerBody, contact.trigger) || !IsPresent(contact.otherBody, contact.other))
        return;
    // Entered in order, as the binary searches need it, and before the report: a callback that
    // removes one of the two then finds the contact and ends it properly.
    _contacts.insert(std::lower_bound(_contacts.begin(), _contacts.end(), contact), contact);
    Report(TriggerPhase::Enter, contact);
}

void PhysicsWorld::EndContact(const Contact& contact) {
    auto found = std::lower_bound(_contacts.begin(), _contacts.end(), contact);
    // Already ended by a callback, so Exit isn't reported a second time.
    if (found == _contacts.end() || *found != contact) return;
    // Erased before the report, so that a callback which removes the same collider doesn't come
    // upon this contact again.
    _contacts.erase(found);
    Report(TriggerPhase::Exit, contact);
}

void PhysicsWorld::Report(TriggerPhase phase, const Contact& contact) {
    // Both records must still hold their colliders here, which is why Remove frees a body only
    // after its contacts have ended.
    if (_onTrigger)
        _onTrigger(phase, *_records[contact.triggerBody].collider, *_records[contact.otherBody].collider);
}

}  // namespace engine
