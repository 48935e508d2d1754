// Our collision against a general physics library in the same room: 15 x 40 m, 200 boxes, 60 upright
// capsules. Before anything is timed, our answers are compared with a plain loop over all colliders.
#include <benchmark/benchmark.h>
#include <btBulletCollisionCommon.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <random>
#include <vector>

#include "Allocations.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/SphereCollider.h"

namespace {

using namespace engine;

constexpr int RayCount = 1024;  // different rays and places, so that no branch can be learnt

btVector3 ToBullet(const glm::vec3& v) { return {v.x, v.y, v.z}; }

// Holds the same bodies in both libraries, and the rays and places to ask about. Index i means the
// same body in shapes, tags, theirShapes and theirObjects, because Add appends to all four. The
// constructor ends with Check, so a benchmark gets a Room only if our answers match the plain
// loop.
struct Room {
    PhysicsWorld ours;
    std::vector<Shape> shapes;
    // Our world is given these raw pointers and reports them back, so each collider has its own
    // allocation and keeps its address while the vector grows.
    std::vector<std::unique_ptr<SphereCollider>> tags;

    // The order of these four counts: the dispatcher is built from the configuration, and the
    // world from all three.
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btCollisionWorld theirs{&dispatcher, &broadphase, &configuration};
    std::vector<std::unique_ptr<btCollisionShape>> theirShapes;
    std::vector<std::unique_ptr<btCollisionObject>> theirObjects;

    std::vector<glm::vec3> places, directions;
    // A fixed seed makes every Room of one build identical. An additional Pick anywhere changes
    // all values drawn after it.
    std::mt19937 random{1};

    float Pick(float from, float to) { return std::uniform_real_distribution(from, to)(random); }
    glm::vec3 PickPlace(float height) { return {Pick(-7.5f, 7.5f), height, Pick(-20, 20)}; }

    Room() {
        for (int i = 0; i < 200; ++i) {
            glm::vec3 half{Pick(0.25f, 0.75f), Pick(0.5f, 1), Pick(0.25f, 0.75f)};
            // Every fourth box, 50 of the 200, is turned by up to 3 radians; the others stay
            // aligned with the axes.
            float yaw = i % 4 ? 0 : Pick(0, 3);
            glm::quat turn = glm::angleAxis(yaw, glm::vec3{0, 1, 0});
            Add(Shape::Box(PickPlace(half.y), half, glm::mat3_cast(turn)),
                std::make_unique<btBoxShape>(ToBullet(half)), yaw);
        }
        for (int i = 0; i < 60; ++i) {
            float radius = Pick(0.3f, 0.6f), height = Pick(1.5f, 2);
            // Bullet counts a capsule's height between the centres of its caps, ours from end to
            // end: radius 0.5 and height 1.8 become a middle part of 0.8.
            Add(Shape::Capsule(PickPlace(height / 2), radius, height),
                std::make_unique<btCapsuleShape>(radius, height - 2 * radius), 0);
        }
        // The rays run level at 0.5 m, below the top of even the lowest box, which is 1 m high.
        // Sine and cosine give directions of length 1, so a ray's length is in metres.
        for (int i = 0; i < RayCount; ++i) {
            places.push_back(PickPlace(0.5f));
            float angle = Pick(0, 6.283f);
            directions.emplace_back(std::sin(angle), 0, std::cos(angle));
        }
        Check();
    }

    void Add(const Shape& shape, std::unique_ptr<btCollisionShape> theirShape, float yaw) {
        shapes.push_back(shape);
        tags.push_back(std::make_unique<SphereCollider>());
        // The size is read after the push, so our ids start at 1, while the user index below
        // starts at 0 like the vectors.
        ours.Add(tags.back().get(), static_cast<int>(shapes.size()), ColliderKind::Solid, 0, shape);
        auto object = std::make_unique<btCollisionObject>();
        object->setCollisionShape(theirShape.get());
        object->setWorldTransform(btTransform(btQuaternion({0, 1, 0}, yaw), ToBullet(shape.centre)));
        object->setUserIndex(static_cast<int>(shapes.size()) - 1);
        // Shape and transform are set before this call, because the world works out the object's
        // bounding box from them here.
        theirs.addCollisionObject(object.get());
        theirShapes.push_back(std::move(theirShape));
        theirObjects.push_back(std::move(object));
    }

    // Asks our world for rays and sphere overlaps at all 1,024 places and ends the process with
    // status 1 at the first difference. Bullet's answers are not compared.
    void Check() {
        // Longer than the 260 colliders, so that no result is cut off for lack of room.
        std::vector<Collider*> found(300);
        auto fail = [](const char* what) {
            std::fprintf(stderr, "The plain loop disagrees about a %s\n", what);
            std::exit(1);
        };
        for (int i = 0; i < RayCount; ++i) {
            // The two lengths that the ray benchmarks use.
            for (float length : {0.3f, 20.f}) {
                float nearest = INFINITY;
                for (const Shape& shape : shapes) {
                    float distance = EntryDistance(shape, places[i], directions[i]);
                    if (distance >= 0 && distance <= length) nearest = std::min(nearest, distance);
                }
                RaycastHit hit;
                bool any = ours.Raycast({places[i], directions[i], length}, hit);
                // There is no tolerance: a miss is infinity on both sides, and a hit must give
                // exactly the same float as EntryDistance.
                if ((any ? hit.distance : INFINITY) != nearest) fail("ray");
            }
            std::vector<Collider*> expected;
            Shape sphere = Shape::Sphere(places[i], 1.5f);
            for (std::size_t j = 0; j < shapes.size(); ++j) {
                if (Overlaps(shapes[j], sphere)) expected.push_back(tags[j].get());
            }
            std::size_t count = ours.OverlapSphere(places[i], 1.5f, AllLayers, found);
            // This compares length and order too, so OverlapSphere has to report colliders in the
            // order in which they were added.
            if (!std::equal(expected.begin(), expected.end(), found.begin(), found.begin() + count))
                fail("sphere");
        }
    }
};

// Built on first use and shared by the benchmarks that only ask questions. WalkingCharacters moves
// bodies and therefore builds a Room of its own.
Room& TheRoom() {
    static Room room;
    return room;
}

// Benchmark arguments are whole numbers, hence centimetres: 30 becomes 0.3 m.
float Centimetres(benchmark::State& state) { return static_cast<float>(state.range(0)) / 100; }

void OurRays(benchmark::State& state) {
    Room& room = TheRoom();
    int i = 0;
    RaycastHit hit;
    for (auto _ : state) {
        i = (i + 1) % RayCount;
        benchmark::DoNotOptimize(
            room.ours.Raycast({room.places[i], room.directions[i], Centimetres(state)}, hit));
    }
}

void BulletRays(benchmark::State& state) {
    Room& room = TheRoom();
    int i = 0;
    for (auto _ : state) {
        i = (i + 1) % RayCount;
        btVector3 from = ToBullet(room.places[i]);
        // Bullet takes an end point instead of a direction and a length.
        btVector3 to = from + ToBullet(room.directions[i]) * Centimetres(state);
        btCollisionWorld::ClosestRayResultCallback result(from, to);
        room.theirs.rayTest(from, to, result);
        benchmark::DoNotOptimize(result.m_collisionObject);
    }
}

void OurOverlaps(benchmark::State& state) {
    Room& room = TheRoom();
    int i = 0;
    std::array<Collider*, 100> found;
    for (auto _ : state) {
        i = (i + 1) % RayCount;
        benchmark::DoNotOptimize(room.ours.OverlapSphere(room.places[i], 1.5f, AllLayers, found));
    }
}

void BulletOverlaps(benchmark::State& state) {
    struct Touched : btCollisionWorld::ContactResultCallback {
        btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper*, int, int,
                                 const btCollisionObjectWrapper* other, int, int) override {
            // A contact with a positive distance is still a gap, so only negative ones count as an
            // overlap.
            if (point.getDistance() < 0) found.push_back(other->getCollisionObject());
            return 0;
        }
        std::vector<const btCollisionObject*> found;
    };
    Room& room = TheRoom();
    int i = 0;
    btSphereShape sphere(1.5f);
    btCollisionObject probe;
    probe.setCollisionShape(&sphere);
    Touched touched;
    for (auto _ : state) {
        i = (i + 1) % RayCount;
        // Clearing keeps the vector's capacity, so later rounds rarely allocate.
        touched.found.clear();
        probe.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(room.places[i])));
        room.theirs.contactTest(&probe, touched);
        benchmark::DoNotOptimize(touched.found.data());
    }
}

// A busy frame: 1,600 projectiles with a short ray each, and 100 overlaps.
void PhysicsFrame(benchmark::State& state) {
    Room& room = TheRoom();
    std::vector<Ray> rays;
    for (int i = 0; i < 1600; ++i) {
        // Ray 1 joins place 1 with direction 7. Both indices wrap at 1,024, so ray 1024 is the
        // same as ray 0.
        rays.push_back({room.places[i % RayCount], room.directions[(i * 7) % RayCount], 0.3f});
    }
    std::vector<RaycastHit> hits(rays.size());
    std::array<Collider*, 100> found;
    const std::size_t before = Allocations();
    for (auto _ : state) {
        room.ours.Raycast(rays, hits);
        for (int i = 0; i < 100; ++i) {
            benchmark::DoNotOptimize(room.ours.OverlapSphere(room.places[i], 1.5f, AllLayers, found));
        }
        benchmark::DoNotOptimize(hits.data());
    }
    // A total over all iterations, not an average per frame.
    state.counters["allocations"] = static_cast<double>(Allocations() - before);
}

// 60 characters that walk 5 m/s among the boxes and each other.
void WalkingCharacters(benchmark::State& state) {
    Room room;
    std::vector<PhysicsWorld::Body> walkers;
    for (std::size_t i = 200; i < room.shapes.size(); ++i) {
        // The capsules follow the 200 boxes, so they start at index 200. The cast relies on Add
        // numbering bodies from 0 in order. Each one is then added again as a character with its
        // old collider and id.
        room.ours.Remove(static_cast<PhysicsWorld::Body>(i));
        walkers.push_back(room.ours.Add(room.tags[i].get(), static_cast<int>(i) + 1, ColliderKind::Character,
                                        0, room.shapes[i]));
    }
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        for (std::size_t i = 0; i < walkers.size(); ++i) {
            // A walker keeps its direction for 60 frames and then takes the next: walker 2 uses
            // direction 34 at first and 36 from frame 120. Each step is 5/60 m, about 8 cm.
            glm::vec3 way = room.directions[(i * 17 + frame / 60) % RayCount] * (5 / 60.f);
            benchmark::DoNotOptimize(room.ours.MoveCharacter(walkers[i], {way.x, -0.01f, way.z}));
        }
    }
}

BENCHMARK(OurRays)->Arg(30)->Arg(2000);  // centimetres
BENCHMARK(BulletRays)->Arg(30)->Arg(2000);
BENCHMARK(OurOverlaps);
BENCHMARK(BulletOverlaps);
BENCHMARK(PhysicsFrame)->Unit(benchmark::kMicrosecond);
BENCHMARK(WalkingCharacters)->Unit(benchmark::kMicrosecond);

}  // namespace
