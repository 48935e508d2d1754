/*
 * Works out how far an upright capsule gets among obstacles, without touching the physics world
 * itself. A slider first pushes the capsule out of what it overlaps, then walks the horizontal
 * part of the way, then applies the vertical part. Walking treats obstacles as outlines seen from
 * above, which reduces it to moving a point among shapes grown by the capsule's radius. The order
 * matters: the last step looks for floor and ceiling at the place where the walk ended.
 */
#include "engine/physics/CharacterSlide.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float StepHeight = 0.1f;
// Left between a character and a wall, so that rounding never makes it catch on the joints of a wall.
constexpr float Gap = 0.001f;

class Slider {
public:
    Slider(const Shape& character, std::span<const Obstacle> obstacles)
        : _position(character.centre),
          _radius(character.radius),
          _halfHeight(character.extents.y + character.radius),
          _obstacles(obstacles) {}

    glm::vec3 Run(const glm::vec3& way) {
        glm::vec3 start = _position;
        GetOut();
        Walk({way.x, 0, way.z});
        Rise(way.y);
        return _position - start;
    }

private:
    float Feet() const { return _position.y - _halfHeight; }

    // Whatever ends within a step above the feet is left to Rise, which lifts the character onto
    // it; whatever begins at the head or higher is passed under.
    bool Blocks(const Obstacle& obstacle) const {
        return obstacle.shape.Top() > Feet() + StepHeight &&
               obstacle.shape.Bottom() < _position.y + _halfHeight;
    }

    // The obstacle as a wall without end upwards and downwards: what remains is its outline.
    Shape Outline(const Obstacle& obstacle) const {
        Shape outline = obstacle.shape;
        outline.centre.y = _position.y;
        outline.extents.y = 1000;
        return outline;
    }

    // Free way between the character and an obstacle, seen from above; negative when they overlap.
    float FreeWay(const Obstacle& obstacle, glm::vec3& away) const {
        return Separation(Outline(obstacle), _position, away) - _radius;
    }

    // Out of walls that it was put into, by the shortest way; out of the ground upwards.
    void GetOut() {
        for (int pass = 0; pass < 4; ++pass) {
            float deepest = 0;
            glm::vec3 out{0};
            for (const Obstacle& obstacle : _obstacles) {
                if (obstacle.isCharacter || !Blocks(obstacle)) continue;
                glm::vec3 away;
                float depth = -FreeWay(obstacle, away);
                if (depth <= deepest) continue;
                // With the top 0.3 above the feet and an overlap of 0.5, lifting is the shorter
                // way out. Otherwise the push goes sideways and leaves the gap.
                float climb = obstacle.shape.Top() - Feet();
                deepest = depth;
                out = climb < depth ? glm::vec3{0, climb, 0} : away * (depth + Gap);
            }
            if (deepest <= 0) return;
            _position += out;
        }
    }

    struct Contact {
        float distance;
        glm::vec3 away{0};
    };

    Contact FirstContact(const glm::vec3& direction, float length) const {
        // Without a contact this comes back unchanged, its zero `away` telling Walk that the whole
        // length is free.
        Contact first{length};
        for (const Obstacle& obstacle : _obstacles) {
            if (!Blocks(obstacle)) continue;
            glm::vec3 away;
            // An obstacle that overlaps already counts as a contact at distance 0, but only for a
            // way that leads further into it, so the character can still leave.
            float distance = 0;
            if (FreeWay(obstacle, away) > 0) {
                Shape grown = Outline(obstacle);
                grown.radius += _radius;
                distance = EntryDistance(grown, _position, direction);
                if (distance < 0 || distance >= first.distance) continue;
                Separation(grown, _position + direction * distance, away);
            }
            if (distance < first.distance && glm::dot(away, direction) < 0) first = {distance, away};
        }
        return first;
    }

    void Walk(glm::vec3 way) {
        glm::vec3 wall{0};
        for (int pass = 0; pass < 8; ++pass) {
            // Each pass goes up to the next contact and keeps the part of the remaining way that
            // runs along the wall.
            float length = glm::length(way);
            if (length < 1e-6f) return;
            glm::vec3 direction = way / length;
            Contact contact = FirstContact(direction, length);
            _position += direction * contact.distance;
            if (contact.away == glm::vec3{0}) return;
            _position += contact.away * Gap;
            way = direction * (length - contact.distance);
            way -= contact.away * glm::dot(way, contact.away);
            // The slide along this wall would lead back into the one before, so going on would
            // only bounce between the two. In the first pass `wall` is zero and this can't happen.
            if (glm::dot(way, wall) < 0) return;  // in a corner
            wall = contact.away;
        }
    }

    void Rise(float way) {
        float floor = -INFINITY, ceiling = INFINITY;
        for (const Obstacle& obstacle : _obstacles) {
            glm::vec3 away;
            // Only what overlaps the character seen from above can carry it or stop its head.
            if (FreeWay(obstacle, away) >= 0) continue;
            if (obstacle.shape.Top() <= Feet() + StepHeight) {
                floor = std::max(floor, obstacle.shape.Top());
            } else if (obstacle.shape.Bottom() >= _position.y + _halfHeight) {
                ceiling = std::min(ceiling, obstacle.shape.Bottom());
            }
        }
        // The floor is applied last and wins over a ceiling that is too low. With feet at 0 and a
        // top at 0.08, the character is lifted by 0.08 even if it wants no vertical way.
        _position.y = std::max(std::min(_position.y + way, ceiling - _halfHeight), floor + _halfHeight);
    }

    glm::vec3 _position;
    float _radius, _halfHeight;
    std::span<const Obstacle> _obstacles;
};

}  // namespace

glm::vec3 Slide(const Shape& character, const glm::vec3& way, std::span<const Obstacle> obstacles) {
    return Slider(character, obstacles).Run(way);
}

float SlideMargin(const Shape& character) { return 2 * character.radius + 2 * StepHeight; }

}  // namespace engine
