#include "engine/render/LookReader.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/TextValue.h"
#include "engine/core/Vectors.h"
#include "engine/core/XmlRecord.h"
#include "engine/render/Mesh.h"
#include "engine/scene/Resources.h"

namespace engine {

// The attributes of a shape. Which ones it heeds depends on its kind.
struct ShapeStyle {
    glm::vec3 Position{0}, Rotation{0}, Scale{1};
    glm::vec3 Size{1};
    float Radius = 0.5f, Height = 1;
    std::optional<float> Top;  // radius at the top; else like the bottom
    std::int32_t Sides = 8, Detail = 1, Seed = 1;
    float Bevel = 0;
    std::vector<glm::vec2> Points;
    std::string Colour = "#ffffff", Low;
    float Glow = 0, Variety = 0.04f;
    float Core = 0.3f, Corner = 1;
    std::int32_t Repeat = 1;
    glm::vec3 Turn{0};  // degrees about the part's origin from one to the next
    bool Mirror = false;
};
DESCRIBE(ShapeStyle, Position, Rotation, Scale, Size, Radius, Height, Top, Sides, Detail, Seed, Bevel, Points,
         Colour, Low, Glow, Variety, Core, Corner, Repeat, Turn, Mirror)

struct PartStyle {
    std::string Name;
    glm::vec3 Position{0}, Rotation{0};
    bool Mirror = false;
};
DESCRIBE(PartStyle, Name, Position, Rotation, Mirror)

namespace {

constexpr int DeepestBase = 8;

glm::quat Turned(const glm::vec3& degrees) {
    return glm::quat(glm::radians(degrees));
}

const glm::mat4 Mirrored = glm::scale(glm::mat4(1), {-1, 1, 1});

// "LeftArm" is "RightArm" on the other side.
std::string OtherSide(std::string name) {
    if (const auto at = name.find("Left"); at != name.npos) name.replace(at, 4, "Right");
    return name;
}

}  // namespace

std::shared_ptr<const Look> LookReader::Read(const std::string& path) {
    ReadLook(path);
    _look->_shape = _builder.Build();
    if (!_patches.IsEmpty()) _look->_patches = _patches.Build();
    _look->_flat = _look->_shape->Vertices().empty() && _look->_patches;
    if (_look->_flat) _look->_shape.swap(_look->_patches);
    std::vector<glm::vec3> origins{glm::vec3(0)};
    std::vector<glm::quat> turns{glm::quat(1, 0, 0, 0)};
    for (const Look::Part& part : _look->_parts) {
        const auto parent = std::size_t(part.parent + 1);
        origins.push_back(origins[parent] + turns[parent] * part.position);
        turns.push_back(turns[parent] * part.rotation);
    }
    for (const MeshVertex& vertex : _look->_shape->Vertices()) {
        const float reach = glm::length(origins[vertex.part] + turns[vertex.part] * vertex.position);
        _look->_reach = std::max(_look->_reach, reach);
    }
    return _look;
}

void LookReader::ReadLook(const std::string& path) {
    const XmlFile file(_resources.Folder(), path + ".xml");
    const pugi::xml_node root = file.Root();
    // The first colour of a name counts, so that a look can paint its base anew.
    if (const pugi::xml_node colours = root.child("colours")) ReadColours(file, colours);
    if (const pugi::xml_attribute base = root.attribute("base")) {
        if (++_depth > DeepestBase) throw file.Error(root, "the look is its own base");
        ReadLook(base.value());
    }
    ReadGroup(file, root, 0, glm::mat4(1), false);
}

void LookReader::ReadColours(const XmlFile& file, pugi::xml_node element) {
    for (const pugi::xml_attribute colour : element.attributes()) {
        try {
            ReadText<glm::vec4>(colour.value());
        } catch (const GameError& error) {
            throw file.Error(element, std::string(colour.name()) + ": " + error.what());
        }
        _colours.emplace(colour.name(), colour.value());
    }
}

void LookReader::ReadGroup(const XmlFile& file, pugi::xml_node group, int part, const glm::mat4& place,
                           bool mirrored) {
    for (const pugi::xml_node element : group.children()) {
        if (element.type() != pugi::node_element || element.name() == std::string_view("colours")) continue;
        if (element.name() == std::string_view("part")) {
            ReadPart(file, element, part, mirrored);
        } else {
            ReadShape(file, element, part, place);
        }
    }
}

void LookReader::ReadPart(const XmlFile& file, pugi::xml_node element, int parent, bool mirrored) {
    const auto style = ReadAttributes<PartStyle>(file, element);
    if (style.Name.empty()) throw file.Error(element, "a part needs a name");
    auto add = [&](bool otherSide) {
        Look::Part part{style.Name, parent - 1, style.Position, Turned(style.Rotation)};
        if (otherSide) {
            part.name = OtherSide(part.name);
            part.position.x *= -1;
            part.rotation.y *= -1;
            part.rotation.z *= -1;
        }
        _look->_parts.push_back(std::move(part));
        if (_look->_parts.size() > 255) throw file.Error(element, "a look has no more than 255 parts");
        ReadGroup(file, element, int(_look->_parts.size()), otherSide ? Mirrored : glm::mat4(1), otherSide);
    };
    add(mirrored);
    if (style.Mirror) add(!mirrored);
}

void LookReader::ReadShape(const XmlFile& file, pugi::xml_node element, int part, const glm::mat4& place) {
    const auto style = ReadAttributes<ShapeStyle>(file, element);
    const std::string_view kind = element.name();
    auto make = [&] {
        if (kind == "box") {
            _builder.Box(style.Size, style.Bevel);
        } else if (kind == "cylinder") {
            _builder.Cylinder(style.Radius, style.Top.value_or(style.Radius), style.Height, style.Sides);
        } else if (kind == "capsule") {
            _builder.Capsule(style.Radius, style.Height, style.Sides);
        } else if (kind == "sphere") {
            _builder.Sphere(style.Radius, style.Detail);
        } else if (kind == "rock") {
            _builder.Rock(style.Radius, style.Detail, unsigned(style.Seed));
        } else if (kind == "lathe") {
            _builder.Lathe(style.Points, style.Sides);
        } else if (kind == "extrude") {
            _builder.Extrude(style.Points, style.Height, style.Bevel);
        } else if (kind == "plane") {
            const glm::vec3 half = style.Size / 2.0f;
            _builder.Quad({-half.x, 0, -half.z}, {-half.x, 0, half.z}, {half.x, 0, half.z},
                          {half.x, 0, -half.z});
        } else if (kind == "patch") {
            _patches.brush = _builder.brush;
            _patches.SoftPatch({style.Size.x, style.Size.z}, style.Core, style.Corner);
        } else {
            throw file.Error(element, "there is no shape <" + std::string(kind) + ">");
        }
    };

    Brush& brush = _builder.brush;
    try {
        brush.colour = FindColour(style.Colour);
        // Shapes get darker and cooler towards the ground, unless they say otherwise.
        brush.lowColour =
            style.Low.empty() ? brush.colour * glm::vec4(0.72f, 0.69f, 0.80f, 1) : FindColour(style.Low);
    } catch (const GameError& error) {
        throw file.Error(element, error.what());
    }
    brush.glow = style.Glow;
    brush.variety = style.Variety;
    brush.part = part;
    const glm::mat4 own = glm::translate(glm::mat4(1), style.Position) *
                          glm::mat4_cast(Turned(style.Rotation)) * glm::scale(glm::mat4(1), style.Scale);
    glm::quat turn(1, 0, 0, 0);
    for (int i = 0; i < std::clamp(style.Repeat, 1, 64); ++i) {
        brush.place = place * glm::mat4_cast(turn) * own;
        make();
        if (style.Mirror) {
            brush.place = place * Mirrored * glm::mat4_cast(turn) * own;
            make();
        }
        turn = turn * Turned(style.Turn);
    }
}

glm::vec4 LookReader::FindColour(const std::string& name) const {
    const auto known = _colours.find(name);
    if (known == _colours.end() && !name.starts_with('#'))
        throw GameError("there is no colour \"" + name + "\"");
    glm::vec4 colour(1);
    colour = ReadText<glm::vec4>(known == _colours.end() ? name : known->second);
    return colour;
}

}  // namespace engine
