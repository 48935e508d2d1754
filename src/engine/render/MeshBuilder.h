#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/Mesh.h"

namespace engine {

// What the next shapes of a MeshBuilder are painted with, and where they go.
struct Brush {
    glm::mat4 place{1};
    glm::vec4 colour{1};      // at the top of the shape
    glm::vec4 lowColour{-1};  // at its bottom; negative: like the top
    float glow = 0;
    float variety = 0;  // random difference in brightness from face to face, 0.05 is plenty
    int part = 0;
};

// Builds low-poly meshes from simple shapes. Shapes stand on the origin (y = 0 is their bottom) unless
// said otherwise. Sides is the number of corners of a round outline.
class MeshBuilder {
public:
    Brush brush;

    // Its outside is where a, b and c are seen clockwise.
    void Triangle(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c);
    void Quad(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, const glm::vec3& d);

    void Box(const glm::vec3& size, float bevel = 0);
    void Cylinder(float bottomRadius, float topRadius, float height, int sides);
    void Capsule(float radius, float height, int sides);
    // Around the origin, of 20 triangles at detail 0, four times as many with each more.
    void Sphere(float radius, int detail);
    // A sphere with dents, the same for the same seed.
    void Rock(float radius, int detail, unsigned seed);
    // Turns a line of (radius, height) points, from the bottom up, around the y axis.
    void Lathe(std::span<const glm::vec2> profile, int sides);
    // Round a bent line of points, each with its radius as w.
    void Tube(std::span<const glm::vec4> path, int sides);
    // Pulls an outline in the x/z plane up. From its middle every corner must be seen, as in a star.
    void Extrude(std::span<const glm::vec2> outline, float height, float bevel = 0);
    // Lies flat, opaque inside and vanishing towards its edge: for soft shadows and glows on the ground.
    // `core` is the opaque part of the size, 0 to 1; `corner` 1 is an ellipse, 0 a rectangle.
    void SoftPatch(const glm::vec2& size, float core, float corner);

    // Puts a shell around all that was made so far: a line of this width at its edges.
    void Outline(float width, const glm::vec4& colour);

    bool IsEmpty() const { return _vertices.empty(); }
    // Hands the mesh over; the builder is empty again.
    std::shared_ptr<const Mesh> Build();

private:
    void Face(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c);
    void Face(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, const glm::vec3& d);
    // The same for a convex shape around `centre`, whatever the order of the corners.
    void Hull(const glm::vec3& centre, const glm::vec3& a, glm::vec3 b, glm::vec3 c);
    void Hull(const glm::vec3& centre, const glm::vec3& a, glm::vec3 b, const glm::vec3& c, glm::vec3 d);
    // Paints the faces made since the last call and puts them in their place.
    void Finish();

    std::vector<MeshVertex> _vertices;
    std::vector<glm::vec3> _corners;  // of the shape being made
    unsigned _random = 1;
};

}  // namespace engine
