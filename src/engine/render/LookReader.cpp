/*
 * Builds a look by walking its XML and adding shapes to two mesh builders, one for solid shapes
 * and one for ground patches. ReadLook handles a file and its base, ReadContent sends each element
 * to the method for its kind, and parts, groups and used looks lead back into them. A Frame passed
 * down says which part is being filled, where, how large and whether mirrored. Colours, outline
 * and counters are shared by all levels and not reset by Read, so each look needs a new reader.
 */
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
    // Detail serves spheres and rocks, Seed only rocks.
    std::int32_t Sides = 8, Detail = 1, Seed = 1;
    float Bevel = 0;
    // The outline of a lathe or extrude; a tube takes Path instead.
    std::vector<glm::vec2> Points;
    std::vector<glm::vec4> Path;
    std::string Colour = "#ffffff", Low;
    float Glow = 0, Variety = 0.04f;
    // Only patches heed these two.
    float Core = 0.3f, Corner = 1;
    std::int32_t Repeat = 1;
    glm::vec3 Turn{0};  // degrees about the part's origin from one to the next
    bool Mirror = false;
};
DESCRIBE(ShapeStyle, Position, Rotation, Scale, Size, Radius, Height, Top, Sides, Detail, Seed, Bevel, Points,
         Path, Colour, Low, Glow, Variety, Core, Corner, Repeat, Turn, Mirror)

struct PartStyle {
    std::string Name;
    glm::vec3 Position{0}, Rotation{0};
    bool Mirror = false;
};
DESCRIBE(PartStyle, Name, Position, Rotation, Mirror)

struct GroupStyle {
    // Set for <use>, empty for <group>; ReadGroup insists on it.
    std::string Look;
    glm::vec3 Position{0}, Rotation{0};
    float Scale = 1;
    std::int32_t Repeat = 1;
    glm::vec3 Turn{0};
    bool Mirror = false;
};
DESCRIBE(GroupStyle, Look, Position, Rotation, Scale, Repeat, Turn, Mirror)

namespace {

constexpr const char* OutlineColour = "#2a0620";
constexpr int Deepest = 12;          // looks within looks
constexpr int MostCopies = 64;       // of one element
// Limits per element aren't enough, since nested ones multiply: 64 × 64 × 64 is 262144.
constexpr int MostElements = 20000;  // with all copies

glm::quat Turned(const glm::vec3& degrees) { return glm::quat(glm::radians(degrees)); }

const glm::vec3 Mirror(-1, 1, 1);

// "LeftArm" is "RightArm" on the other side.
std::string OtherSide(std::string name) {
    // Names without "Left" stay as they are, and then both sides share one.
    if (const auto at = name.find("Left"); at != name.npos) name.replace(at, 4, "Right");
    return name;
}

}  // namespace

// The frame of something placed within this one. The offset is scaled and turned by this frame
// before it is added: scale 2, mirrored and unturned, (1, 2, 0) moves by (-2, 4, 0).
LookReader::Frame LookReader::Frame::Inside(const glm::vec3& offset, const glm::vec3& degrees,
                                            float size) const {
    glm::quat turn = Turned(degrees);
    // A reflection in x keeps turns about x and reverses those about y and z: 30° about y becomes
    // -30°.
    if (mirrored) turn = {turn.w, turn.x, -turn.y, -turn.z};
    const glm::vec3 way = mirrored ? offset * Mirror : offset;
    return {part, position + rotation * (way * scale), rotation * turn, scale * size, mirrored};
}

// Position and rotation stay; only what is placed inside from now on is reflected, in the plane x
// = 0 of this frame.
LookReader::Frame LookReader::Frame::OtherSide() const {
    Frame other = *this;
    other.mirrored = !mirrored;
    return other;
}

glm::mat4 LookReader::Frame::Matrix() const {
    return glm::scale(glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation),
                      mirrored ? Mirror * scale : glm::vec3(scale));
}

std::shared_ptr<const Look> LookReader::Read(const std::string& path) {
    ReadLook(path, {});
    // Comes after all shapes are in the builder and before Build, so that it is part of the mesh.
    if (_outline.value_or(0) > 0) _builder.Outline(*_outline, FindColour(OutlineColour));
    _look->_shape = _builder.Build();
    if (!_patches.IsEmpty()) _look->_patches = _patches.Build();
    _look->_flat = _look->_shape->Vertices().empty() && _look->_patches;
    // A look of patches alone hands them out as its shape, which is what Figure draws as its mesh.
    if (_look->_flat) _look->_shape.swap(_look->_patches);
    // Poses of the parts relative to the wearer, which is entry 0. One pass is enough, because
    // each part follows its parent in the list.
    std::vector<glm::vec3> origins{glm::vec3(0)};
    std::vector<glm::quat> turns{glm::quat(1, 0, 0, 0)};
    for (const Look::Part& part : _look->_parts) {
        const auto parent = std::size_t(part.parent + 1);
        origins.push_back(origins[parent] + turns[parent] * part.position);
        turns.push_back(turns[parent] * part.rotation);
    }
    for (const MeshVertex& vertex : _look->_shape->Vertices()) {
        // Vertices are stored relative to their part, so they are carried to the wearer's origin
        // before measuring.
        const float reach = glm::length(origins[vertex.part] + turns[vertex.part] * vertex.position);
        _look->_reach = std::max(_look->_reach, reach);
    }
    return _look;
}

void LookReader::ReadLook(const std::string& path, const Frame& frame) {
    const XmlFile file(_resources.Folder(), path + ".xml");
    const pugi::xml_node root = file.Root();
    // Counting levels is enough to end a circle: a look whose base leads back to it stops at the
    // thirteenth.
    if (++_depth > Deepest) throw file.Error(root, "the look is part of itself");
    // The first colour of a name counts, so that a look can paint its base anew.
    if (const pugi::xml_node colours = root.child("colours")) ReadColours(file, colours);
    // Read before the base, so the outer look's width wins; a width of 0 there turns the base's
    // outline off.
    if (const pugi::xml_attribute width = root.attribute("outline"); width && !_outline) {
        _outline = width.as_float();
    }
    // The base goes first and in the same frame, so its parts get the lower numbers.
    if (const pugi::xml_attribute base = root.attribute("base")) ReadLook(base.value(), frame);
    ReadContent(file, root, frame);
    --_depth;
}

void LookReader::ReadColours(const XmlFile& file, pugi::xml_node element) {
    for (const pugi::xml_attribute colour : element.attributes()) {
        try {
            // The result is dropped: this only finds bad values while the element is known.
            // FindColour reads the kept text again.
            ReadText<glm::vec4>(colour.value());
        } catch (const GameError& error) {
            throw file.Error(element, std::string(colour.name()) + ": " + error.what());
        }
        _colours.emplace(colour.name(), colour.value());
    }
}

// Calls add for each copy, first on this side, then mirrored. Repeat 3 with a Turn of 120° about y
// gives 0°, 120° and 240°, and with Mirror three more that turn the other way. A Repeat below 1
// still gives one copy.
template <class Style, class F>
void LookReader::ForCopies(const Style& style, const Frame& frame, F&& add) {
    for (const bool otherSide : {false, true}) {
        if (otherSide && !style.Mirror) continue;
        Frame copy = otherSide ? frame.OtherSide() : frame;
        for (int i = 0; i < std::clamp(style.Repeat, 1, MostCopies); ++i) {
            // Groups count as well as shapes, and copies inside copies count each time.
            if (++_elements > MostElements) throw GameError("A look can't have so many copies of copies");
            add(copy);
            copy = copy.Inside(glm::vec3(0), style.Turn);
        }
    }
}

void LookReader::ReadContent(const XmlFile& file, pugi::xml_node group, const Frame& frame) {
    for (const pugi::xml_node element : group.children()) {
        const std::string_view kind = element.name();
        // Colours are taken up by ReadLook and ReadUse before the content is read.
        if (element.type() != pugi::node_element || kind == "colours") continue;
        if (kind == "part") {
            ReadPart(file, element, frame);
        } else if (kind == "group" || kind == "use") {
            ReadGroup(file, element, frame);
        } else {
            // Unknown names end up here too, and ReadShape refuses them.
            ReadShape(file, element, frame);
        }
    }
}

void LookReader::ReadPart(const XmlFile& file, pugi::xml_node element, const Frame& frame) {
    const auto style = ReadAttributes<PartStyle>(file, element);
    if (style.Name.empty()) throw file.Error(element, "a part needs a name");
    auto add = [&](const Frame& side) {
        const Frame joint = side.Inside(style.Position, style.Rotation);
        // Frames call the wearer 0, the list calls it -1: a part inside part 3 stores parent 2,
        // the index of part 3 in Parts().
        _look->_parts.push_back({side.mirrored ? OtherSide(style.Name) : style.Name, side.part - 1,
                                 joint.position, joint.rotation});
        if (_look->_parts.size() > 255) throw file.Error(element, "a look has no more than 255 parts");
        // Inside a part, coordinates begin anew at its joint, since the part's object carries
        // position and rotation. Size and mirroring aren't in that object, so they are handed on.
        Frame inside;
        // Taken after the push, so the first part is number 1.
        inside.part = int(_look->_parts.size());
        inside.scale = joint.scale;
        inside.mirrored = joint.mirrored;
        ReadContent(file, element, inside);
    };
    add(frame);
    // The content is read a second time, which gives the other side parts and vertices of its own.
    if (style.Mirror) add(frame.OtherSide());
}

void LookReader::ReadGroup(const XmlFile& file, pugi::xml_node element, const Frame& frame) {
    const auto style = ReadAttributes<GroupStyle>(file, element);
    const bool uses = element.name() == std::string_view("use");
    // Equal means wrong either way: a <use> without a look or a <group> with one.
    if (uses == style.Look.empty()) throw file.Error(element, "<use> needs a look, <group> has none");
    auto add = [&](const Frame& side) {
        const Frame inside = side.Inside(style.Position, style.Rotation, style.Scale);
        uses ? ReadUse(file, element, style.Look, inside) : ReadContent(file, element, inside);
    };
    ForCopies(style, frame, add);
}

void LookReader::ReadUse(const XmlFile& file, pugi::xml_node element, const std::string& look,
                         const Frame& frame) {
    Colours own;
    for (const pugi::xml_attribute colour : element.child("colours").attributes()) {
        // Names are resolved here, while _colours is still that of the using look. If cloth is
        // "#336699", then trim="cloth" passes on trim as "#336699"; a value that isn't a known
        // name goes through unchanged.
        const auto known = _colours.find(colour.value());
        own.emplace(colour.name(), known == _colours.end() ? colour.value() : known->second);
    }
    // Asked beforehand, so that the error points to the element that wants the look.
    if (!_resources.Folder().Has(look + ".xml"))
        throw file.Error(element, "there is no look \"" + look + "\"");
    // The used look sees only the colours passed to it, and they win over its own of the same
    // name. The second swap brings the user's colours back.
    _colours.swap(own);
    const auto outline = _outline;
    ReadLook(look, frame);
    _outline = outline;  // only the whole has one
    _colours.swap(own);
}

void LookReader::ReadShape(const XmlFile& file, pugi::xml_node element, const Frame& frame) {
    const auto style = ReadAttributes<ShapeStyle>(file, element);
    const std::string_view kind = element.name();
    // Adds the shape once, at the brush's current place; it is called for each copy.
    auto make = [&] {
        if (kind == "box") {
            _builder.Box(style.Size, style.Bevel);
        } else if (kind == "cylinder") {
            // Without Top both ends are equally wide.
            _builder.Cylinder(style.Radius, style.Top.value_or(style.Radius), style.Height, style.Sides);
        } else if (kind == "capsule") {
            _builder.Capsule(style.Radius, style.Height, style.Sides);
        } else if (kind == "sphere") {
            _builder.Sphere(style.Radius, style.Detail);
        } else if (kind == "rock") {
            _builder.Rock(style.Radius, style.Detail, unsigned(style.Seed));
        } else if (kind == "lathe") {
            _builder.Lathe(style.Points, style.Sides);
        } else if (kind == "tube") {
            _builder.Tube(style.Path, style.Sides);
        } else if (kind == "extrude") {
            _builder.Extrude(style.Points, style.Height, style.Bevel);
        } else if (kind == "plane") {
            // Lies level around the origin; the y of Size isn't used.
            const glm::vec3 half = style.Size / 2.0f;
            _builder.Quad({-half.x, 0, -half.z}, {-half.x, 0, half.z}, {half.x, 0, half.z},
                          {half.x, 0, -half.z});
        } else if (kind == "patch") {
            // The other builder has its own brush, so it needs the colour, part and place set for
            // this copy.
            _patches.brush = _builder.brush;
            _patches.SoftPatch({style.Size.x, style.Size.z}, style.Core, style.Corner);
        } else {
            throw file.Error(element, "there is no shape <" + std::string(kind) + ">");
        }
    };

    // The builder's own brush, still set from the last shape, so each value is written anew.
    Brush& brush = _builder.brush;
    file.Locate(element, [&] {
        brush.colour = FindColour(style.Colour);
        // Shapes get darker and cooler towards the ground, unless they say otherwise.
        brush.lowColour =
            style.Low.empty() ? brush.colour * glm::vec4(0.72f, 0.69f, 0.80f, 1) : FindColour(style.Low);
    });
    brush.glow = style.Glow;
    brush.variety = style.Variety;
    brush.part = frame.part;
    // Scale acts first, then rotation, then position. This is the same for all copies.
    const glm::mat4 own = glm::translate(glm::mat4(1), style.Position) *
                          glm::mat4_cast(Turned(style.Rotation)) * glm::scale(glm::mat4(1), style.Scale);
    ForCopies(style, frame, [&](const Frame& copy) {
        // The copy's turn acts after the shape's own position: a box at (1, 0, 0) with Repeat 4
        // and 90° about y makes a ring of radius 1.
        brush.place = copy.Matrix() * own;
        make();
    });
}

// A known name is tried first, then the text itself if it begins with "#". The value found is read
// as a colour at once, so a name can't stand for another name within <colours> of the same look.
glm::vec4 LookReader::FindColour(const std::string& name) const {
    const auto known = _colours.find(name);
    if (known == _colours.end() && !name.starts_with('#'))
        throw GameError("there is no colour \"" + name + "\"");
    return ReadText<glm::vec4>(known == _colours.end() ? name : known->second);
}

}  // namespace engine
