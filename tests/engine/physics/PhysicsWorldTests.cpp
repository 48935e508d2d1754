/*
 * Checks the casts, overlaps, character moves and trigger messages of a PhysicsWorld, mostly
 * against a slow reference that looks at the colliders one by one. The fixture's Add puts a
 * collider into the world and into a parallel list of Solids, and its id is its index there plus
 * 1. Rooms come from fixed seeds and queries are picked at random; those too near a surface for
 * float and double to agree on are left out. Exact rules and trigger messages have small scenes of
 * their own.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <memory>
#include <random>

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/SphereCollider.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// The second opinion: distances to the surface in double precision, and rays that feel their way along them.
// `grown` moves the surface outwards.
struct Solid {
    // Half sizes of a box or, once radius is above 0, of the core that the radius rounds off: a
    // capsule has only extents.y, half its straight part, and a sphere has none.
    glm::dvec3 centre, extents;
    double yaw = 0, radius = 0;
    int layer = 0;

    // Undoes the turn by yaw, so that the box lies along the axes. The way back to the world is a
    // turn of -yaw about y in glm's sense, which is why shapes are built with the negated angle.
    glm::dvec3 Local(glm::dvec3 p) const {
        p -= centre;
        return {p.x * std::cos(yaw) + p.z * std::sin(yaw), p.y, p.z * std::cos(yaw) - p.x * std::sin(yaw)};
    }
    // Negative inside. For extents 1 1 1, a point 3 along z gives 2; at the centre each axis is at
    // -1, so the length is 0 and the inside part gives -1.
    double Distance(const glm::dvec3& point) const {
        glm::dvec3 beyond = glm::abs(Local(point)) - extents;
        double inside = std::min(std::max({beyond.x, beyond.y, beyond.z}), 0.0);
        return glm::length(glm::max(beyond, glm::dvec3{0})) + inside - radius;
    }
    // Steps along the ray by the distance to the surface, which can't overshoot as long as
    // direction has length 1. A start inside counts as a miss, as it does in the world.
    double Enter(const glm::dvec3& origin, const glm::dvec3& direction, double length, double grown) const {
        if (Distance(origin) - grown <= 0) return INFINITY;
        for (double at = 0; at <= length;) {
            double free = Distance(origin + direction * at) - grown;
            // The steps shrink towards the surface without quite reaching it, so this limit ends
            // the walk.
            if (free < 1e-7) return at;
            at += free;
        }
        return INFINITY;
    }
};

class PhysicsWorldTest : public testing::Test {
protected:
    void Add(const Solid& solid, ColliderKind kind = ColliderKind::Solid) {
        // The collider serves only as a tag to recognise in the answers; the shape comes from the
        // Solid. It is on the heap so that the pointer given to the world stays good while the
        // vector grows.
        _tags.push_back(std::make_unique<SphereCollider>());
        _bodies.push_back(_world.Add(_tags.back().get(), static_cast<int>(_tags.size()), kind, solid.layer,
                                     ShapeOf(solid)));
        _solids.push_back(solid);
    }
    static Shape ShapeOf(const Solid& solid) {
        glm::vec3 centre = solid.centre;
        if (solid.radius == 0) {
            auto turn = glm::angleAxis(static_cast<float>(-solid.yaw), glm::vec3{0, 1, 0});
            return Shape::Box(centre, solid.extents, glm::mat3_cast(turn));
        }
        float radius = static_cast<float>(solid.radius);
        // The height runs from tip to tip: half a straight part of 0.5 and a radius of 0.5 make 2.
        return Shape::Capsule(centre, radius, 2 * (static_cast<float>(solid.extents.y) + radius));
    }
    // Ground with its top at 0 as id 1, then 50 boxes, 50 spheres and 50 capsules on layers 0 to
    // 3. The braces fix the order of the picks, so a seed gives the same room again.
    void AddRoom(unsigned seed) {
        _random.seed(seed);
        Add({{0, -0.5, 0}, {100, 0.5, 100}});
        for (int i = 0; i < 150; ++i) {
            glm::dvec3 place{Pick(-8, 8), Pick(-0.5, 1.5), Pick(-20, 20)};
            int layer = static_cast<int>(Pick(0, 4));
            if (i % 3 == 0) {
                Add({place, {Pick(0.1, 2), Pick(0.1, 1), Pick(0.1, 2)}, i % 2 ? Pick(0, 7) : 0, 0, layer});
            } else {
                Add({place, {0, i % 3 == 1 ? 0 : Pick(0, 1), 0}, 0, Pick(0.2, 0.7), layer});
            }
        }
    }
    double Pick(double from, double to) { return std::uniform_real_distribution(from, to)(_random); }
    glm::vec3 PickDirection() {
        glm::vec3 direction{Pick(-1, 1), Pick(0, 1) < 0.5 ? 0 : Pick(-0.3, 0.3), Pick(-1, 1)};
        return glm::normalize(direction);
    }
    int IdOf(const Collider* collider) const {
        for (std::size_t i = 0; i < _tags.size(); ++i) {
            if (_tags[i].get() == collider) return static_cast<int>(i) + 1;
        }
        // No id is 0, so tests can expect 0 for a miss.
        return 0;
    }
    std::vector<int> Ids(std::span<Collider*> found) const {
        std::vector<int> ids;
        for (Collider* collider : found) ids.push_back(IdOf(collider));
        return ids;
    }
    double Nearest(const Ray& ray, double grown) const {
        double nearest = INFINITY;
        for (const Solid& solid : _solids) {
            if (!(ray.mask >> solid.layer & 1)) continue;
            nearest = std::min(nearest, solid.Enter(ray.origin, ray.direction, ray.length, grown));
        }
        return nearest;
    }
    // True within 1 cm of where a point, or a sphere of this radius, would just touch a surface;
    // there rounding alone may decide between inside and outside.
    bool NearSurface(const glm::vec3& point, double radius) const {
        return std::any_of(_solids.begin(), _solids.end(),
                           [&](auto& solid) { return std::abs(solid.Distance(point) - radius) < 0.01; });
    }

    PhysicsWorld _world;
    std::vector<std::unique_ptr<SphereCollider>> _tags;
    std::vector<PhysicsWorld::Body> _bodies;
    std::vector<Solid> _solids;
    std::mt19937 _random;
};

TEST_F(PhysicsWorldTest, CastsFindWhatALookAtEveryColliderFinds) {
    constexpr double Rounding = 2e-4;
    int hits = 0;
    for (unsigned seed : {1, 2, 3}) {
        AddRoom(seed);
        for (int i = 0; i < 3000; ++i) {
            float radius = i % 3 ? 0 : static_cast<float>(Pick(0.05, 0.6));
            Ray ray{
                {Pick(-12, 12), Pick(0.1, 2), Pick(-24, 24)}, PickDirection(), i % 2 ? 0.5f : 60.f, 0b1011};
            if (NearSurface(ray.origin, radius)) continue;
            RaycastHit hit;
            bool found = radius > 0 ? _world.SphereCast(ray, radius, hit) : _world.Raycast(ray, hit);
            // Infinity for a miss lets both bounds below judge it too: a collider missed at 3 m
            // breaks the upper one, and one found where there is nothing breaks the lower.
            double distance = found ? hit.distance : INFINITY;
            // A ray that just grazes a surface may go either way, so the answer must lie between those for
            // slightly larger and slightly smaller colliders.
            ASSERT_GE(distance, Nearest(ray, radius + Rounding) - Rounding) << seed << " " << i;
            ASSERT_LE(distance, Nearest(ray, radius - Rounding) + Rounding) << seed << " " << i;
            if (!found) continue;
            ++hits;
            const Solid& solid = _solids[IdOf(hit.collider) - 1];
            EXPECT_NEAR(solid.Distance(hit.point), 0, 1e-3);
            EXPECT_NEAR(solid.Distance(hit.point + hit.normal * 0.05f), 0.05, 1e-3);
            EXPECT_LE(glm::dot(hit.normal, ray.direction), 1e-3f);
        }
        // The world was given plain pointers to the tags, so the bodies go first. Emptying the
        // lists makes the next room's ids start at 1 again.
        for (auto body : _bodies) _world.Remove(body);
        _bodies.clear(), _solids.clear(), _tags.clear();
    }
    EXPECT_GT(hits, 2000);
}

TEST_F(PhysicsWorldTest, OverlapsFindWhatALookAtEveryColliderFindsOrderedById) {
    AddRoom(4);
    // Colliders that move must be found at their new place.
    for (std::size_t i = 1; i < _solids.size(); i += 2) {
        _solids[i].centre.x = -_solids[i].centre.x;
        _world.SetShape(_bodies[i], ShapeOf(_solids[i]));
    }
    std::vector<Collider*> buffer(200), few(3);
    for (int i = 0; i < 2000; ++i) {
        glm::vec3 centre{Pick(-12, 12), Pick(-1, 2), Pick(-24, 24)};
        float radius = static_cast<float>(Pick(0.1, 3));
        if (NearSurface(centre, radius)) continue;
        std::vector<int> expected;
        for (std::size_t j = 0; j < _solids.size(); ++j) {
            if (_solids[j].layer != 2 && _solids[j].Distance(centre) < radius) expected.push_back(j + 1);
        }
        std::size_t count = _world.OverlapSphere(centre, radius, ~0b100u, buffer);
        ASSERT_EQ(Ids({buffer.data(), count}), expected);
        // A full buffer must hold the lowest ids, not just any three.
        expected.resize(std::min<std::size_t>(expected.size(), 3));
        count = _world.OverlapSphere(centre, radius, ~0b100u, few);
        ASSERT_EQ(Ids({few.data(), count}), expected);
    }
}

TEST_F(PhysicsWorldTest, BoxOverlapsHoldForEveryTurn) {
    AddRoom(5);
    std::vector<Collider*> buffer(200);
    int found = 0;
    for (int i = 0; i < 500; ++i) {
        Solid box{{Pick(-10, 10), Pick(0, 1), Pick(-22, 22)}, {Pick(0.1, 3), 0.1, Pick(0.1, 1)}, Pick(0, 7)};
        // Lying on its side with its length upright in its own space, as a sword does.
        auto turn = glm::angleAxis(static_cast<float>(-box.yaw), glm::vec3{0, 1, 0}) *
                    glm::angleAxis(glm::half_pi<float>(), glm::vec3{1, 0, 0});
        // The quarter turn about x is applied first and takes the box's own y to z and its z to
        // -y, so the last two half sizes change places to fill the same space as the Solid.
        glm::vec3 half{box.extents.x, box.extents.z, box.extents.y};
        std::size_t count = _world.OverlapBox(box.centre, half, turn, AllLayers, buffer);
        std::vector<int> ids = Ids({buffer.data(), count});
        for (std::size_t j = 0; j < _solids.size(); ++j) {
            // Reaches of at most about 3.2 and 3 can't meet over 7, so such pairs are passed over.
            // The ground is too wide for its centre to tell, so it is always looked at.
            if (j > 0 && glm::distance(_solids[j].centre, box.centre) > 7) continue;
            // The nearest points of two convex bodies, by going back and forth between them.
            glm::dvec3 point = _solids[j].centre;
            double apart = 0;
            for (int step = 0; step < 400; ++step) {
                // The point of the core nearest to p: clamped in the solid's own space, then
                // turned back, the reverse of Local.
                auto into = [](const Solid& solid, const glm::dvec3& p) {
                    glm::dvec3 local = glm::clamp(solid.Local(p), -solid.extents, solid.extents);
                    double c = std::cos(solid.yaw), s = std::sin(solid.yaw);
                    return solid.centre +
                           glm::dvec3{local.x * c - local.z * s, local.y, local.z * c + local.x * s};
                };
                glm::dvec3 here = into(box, point);
                point = into(_solids[j], here);
                // Cores that overlap bring both points together, so apart ends at minus the
                // radius: -0.5 for a sphere of radius 0.5 whose centre lies in the box.
                apart = glm::distance(here, point) - _solids[j].radius;
            }
            if (std::abs(apart) < 0.01) continue;  // too close to call
            bool hit = std::find(ids.begin(), ids.end(), j + 1) != ids.end();
            ASSERT_EQ(hit, apart < 0) << i << " " << j << " " << apart;
            found += hit;
        }
    }
    EXPECT_GT(found, 200);
}

TEST_F(PhysicsWorldTest, CastsKeepTheirConventions) {
    Add({{0, 0, 0}, {1, 1, 1}});
    // Along z the box spans -1 to 1 and the sphere, on layer 3, 4 to 6. So from -3 the box is 2
    // away and the sphere 7, and a length of 1.9 ends just short of the box.
    Add({{0, 0, 5}, {0, 0, 0}, 0, 1, 3});
    RaycastHit hit;
    struct Case {
        const char* rule;
        Ray ray;
        int id;
        float distance;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"what it starts in is skipped", {{0, 0, 0}, {0, 0, 1}}, 2, 4},
             {"a collider behind is missed", {{0, 0, 7}, {0, 0, 1}}, 0, 0},
             {"leaving a surface misses it", {{0, 0, 1}, {0, 0, 1}, 2}, 0, 0},
             {"a length ends the ray", {{0, 0, -3}, {0, 0, 1}, 1.9f}, 0, 0},
             {"a length of 0 hits nothing", {{0, 0, -1}, {0, 0, 1}, 0}, 0, 0},
             {"an empty mask hits nothing", {{0, 0, -3}, {0, 0, 1}, 9, 0}, 0, 0},
             {"a mask picks layers", {{0, 0, -3}, {0, 0, 1}, 9, 1u << 3}, 2, 7},
             {"distances are in metres", {{0, 0, -3}, {0, 0, 10}, 9}, 1, 2},
             {"no direction hits nothing", {{0, 0, -3}, {0, 0, 0}}, 0, 0},
             {"straight down", {{0.5f, 50, 0.5f}, {0, -1, 0}, 100}, 1, 49},
             {"from outside the grid", {{0, 0, -5000}, {0, 0, 1}}, 1, 4999},
             {"grazing is no hit", {{1, 0, -3}, {0, 0, 1}, 5}, 0, 0},
             {"on no side", {{-1, 0, -3}, {0, 0, 1}, 5}, 0, 0},
         }) {
        // All rows share hit, so a row with id 0 also checks that a miss clears what an earlier
        // hit left in it.
        EXPECT_EQ(_world.Raycast(c.ray, hit), c.id != 0) << c.rule;
        EXPECT_EQ(IdOf(hit.collider), c.id) << c.rule;
        EXPECT_FLOAT_EQ(hit.distance, c.distance) << c.rule;
    }
    std::array<RaycastHit, 1> one;
    std::array<RaycastHit, 8> all;
    Ray through{{0, 0, 9}, {0, 0, -1}};
    // From 9 downwards the sphere comes at 3 and the box at 8. With room for one, the nearer must
    // be kept, and the count is of those written.
    EXPECT_EQ(_world.RaycastAll(through, all), 2u);
    EXPECT_THAT((std::array{IdOf(all[0].collider), IdOf(all[1].collider)}), ElementsAre(2, 1));
    EXPECT_EQ(_world.RaycastAll(through, one), 1u);
    EXPECT_EQ(IdOf(one[0].collider), 2);
}

TEST_F(PhysicsWorldTest, NothingIsMissedInACrowdOrFarAway) {
    for (int i = 0; i < 100; ++i) Add({{0.5, 0.5, 0.5}, {0, 0, 0}, 0, 0.3});
    Add({{900, 0.5, -900}, {0, 0, 0}, 0, 0.3});
    std::vector<Collider*> buffer(200);
    EXPECT_EQ(_world.OverlapSphere({0.5f, 0.5f, 0.5f}, 0.1f, AllLayers, buffer), 100u);
    RaycastHit hit;
    EXPECT_TRUE(_world.Raycast({{900, 0.5f, 0}, {0, 0, -1}}, hit));
    for (int i = 0; i < 100; ++i) _world.Remove(_bodies[i]);
    // The one left is about 1273 m away, within the 2000.
    EXPECT_EQ(_world.OverlapSphere({0.5f, 0.5f, 0.5f}, 2000, AllLayers, buffer), 1u);
}

TEST_F(PhysicsWorldTest, OrderOfCreationChangesNothing) {
    AddRoom(6);
    // Gets the same colliders with the same ids, last one first, so only the order of creation
    // differs.
    PhysicsWorld reversed;
    std::vector<PhysicsWorld::Body> bodies(_solids.size());
    for (std::size_t i = _solids.size(); i-- > 0;) {
        bodies[i] = reversed.Add(_tags[i].get(), static_cast<int>(i) + 1, ColliderKind::Solid,
                                 _solids[i].layer, ShapeOf(_solids[i]));
    }
    // A crowd at one place, each pressing on the others.
    std::vector<PhysicsWorld::Body> here, there;
    for (int i = 0; i < 20; ++i) {
        Shape walker = Shape::Capsule({i * 0.1f, 1, 0}, 0.4f, 2);
        here.push_back(_world.Add(nullptr, 1000 + i, ColliderKind::Character, 0, walker));
    }
    for (int i = 20; i-- > 0;) {
        Shape walker = Shape::Capsule({i * 0.1f, 1, 0}, 0.4f, 2);
        // Counting down and inserting in front keeps there[i] on the same id as here[i].
        there.insert(there.begin(), reversed.Add(nullptr, 1000 + i, ColliderKind::Character, 0, walker));
    }
    for (int frame = 0; frame < 300; ++frame) {
        for (int i = 0; i < 20; ++i) {
            glm::vec3 way = PickDirection() * 0.1f;
            // Compared without a tolerance: both worlds get the same way, and not even a rounding
            // difference may arise.
            ASSERT_EQ(_world.MoveCharacter(here[i], way), reversed.MoveCharacter(there[i], way)) << frame;
        }
    }
}

// Turns each trigger message into a word such as "enter13": phase, id of the trigger, id of the
// other. The words stand in the order they were told, and those caused by _react come after the
// one it reacts to.
class TriggerTest : public PhysicsWorldTest {
protected:
    TriggerTest() {
        _world.SetTriggerCallback([this](TriggerPhase phase, Collider& trigger, Collider& other) {
            // Indexed by the phase, so the order must be that of TriggerPhase.
            static constexpr const char* Names[] = {"enter", "stay", "exit"};
            _told.push_back(Names[static_cast<int>(phase)] + std::to_string(IdOf(&trigger)) +
                            std::to_string(IdOf(&other)));
            if (_react) _react();
        });
        Add({{0, 0, 0}, {1, 1, 1}}, ColliderKind::Trigger);
        Add({{0, 0, 5}, {1, 1, 1}, 0, 0, 6}, ColliderKind::Trigger);
        Add({{9, 1, 0}, {0, 0.5, 0}, 0, 0.5, 2}, ColliderKind::Character);
        Add({{0, 0, 0}, {3, 1, 3}});  // triggers don't mind the ground
    }
    // Keeps the rest of the shape. _solids isn't changed, so the reference doesn't fit the world
    // afterwards.
    void Put(int id, const glm::vec3& place) {
        Shape shape = _world.ShapeOf(_bodies[id - 1]);
        shape.centre = place;
        _world.SetShape(_bodies[id - 1], shape);
    }
    std::vector<std::string> Step() {
        _told.clear();
        _world.StepTriggers();
        return _told;
    }
    std::vector<std::string> _told;
    Action _react;
};

TEST_F(TriggerTest, TellsWhoEntersStaysAndLeaves) {
    EXPECT_THAT(Step(), IsEmpty());
    Put(3, {0, 1, 1.2f});
    EXPECT_THAT(Step(), ElementsAre("enter13"));
    EXPECT_THAT(Step(), ElementsAre("stay13"));
    Put(3, {0, 1, 5});
    EXPECT_THAT(Step(), ElementsAre("exit13", "enter23"));
    // The layers of the character and of trigger 2. A pair that no longer collides ends with an
    // exit though nothing has moved.
    _world.SetCollides(2, 6, false);
    EXPECT_THAT(Step(), ElementsAre("exit23"));
    Put(3, {0, 1, 0});
    Step();
    _told.clear();
    // Removing a body tells its exits at once, without a step, and the next step doesn't repeat
    // them.
    _world.Remove(_bodies[2]);
    EXPECT_THAT(_told, ElementsAre("exit13"));
    EXPECT_THAT(Step(), IsEmpty());
}

TEST_F(TriggerTest, ListenersMayRemoveWhatTheyAreToldOf) {
    Put(2, {0, 0, 0});
    Put(3, {0, 0, 0});
    _react = [this] {
        _react = nullptr;
        _world.Remove(_bodies[2]);
    };
    // Both triggers hold the character, but it is gone after the first message, so trigger 2 must
    // not speak of it.
    EXPECT_THAT(Step(), ElementsAre("enter13", "exit13"));
    EXPECT_THAT(Step(), IsEmpty());
}

}  // namespace
}  // namespace engine
