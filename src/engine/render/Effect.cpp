/*
 * Reads effects from XML and prepares their emitters for drawing. Load takes the effect's own
 * attributes from the root, then checks each emitter, fetches the mesh of its look and has Derive
 * fill the table that At reads. Missing builds its emitter by hand and so has to call Derive
 * itself.
 */
#include "engine/render/Effect.h"

#include "engine/core/Colour.h"
#include "engine/core/Vectors.h"
#include "engine/core/XmlRecord.h"
#include "engine/render/Look.h"
#include "engine/scene/Resources.h"

namespace engine {

// Solid and Course aren't listed: Load and Derive work them out.
DESCRIBE(Emitter, Shape, Look, Blend, Start, Duration, Burst, Rate, Life, Speed, Size, Direction, Spread,
         Radius, Height, Rim, Gravity, Drag, Angle, Spin, Stretch, Flat, Follow, Colours, Growth)

// Its emitters are elements of their own.
const TypeInfo& DescribeType(Tag<Effect>) {
    DESCRIBE_MEMBERS(Effect, Duration, Loop)
    static constexpr RecordInfo info = MakeRecord<Effect>("Effect", Listed(members));
    return info;
}

// Needs at least one colour, or the size less one wraps around. With three colours, entry 16 of 64
// has part 0.25 and at 0.5: halfway from the first to the second.
void Emitter::Derive() {
    for (int i = 0; i <= Moments; ++i) {
        const float part = float(i) / Moments, at = part * float(Colours.size() - 1);
        const auto before = std::min(std::size_t(at), Colours.size() - 1);
        // At the end of life there is no next colour, so the last one is mixed with itself.
        const glm::vec4& after = Colours[std::min(before + 1, Colours.size() - 1)];
        Course[std::size_t(i)] = {PackColour(glm::mix(Colours[before], after, at - float(before))),
                                  Growth.Evaluate(part)};
    }
}

std::shared_ptr<const Effect> Effect::Load(Resources& resources, const std::string& path) {
    const XmlFile file(resources.Folder(), path + ".xml");
    auto effect = std::make_shared<Effect>(ReadAttributes<Effect>(file, file.Root()));
    for (const pugi::xml_node element : file.Root().children()) {
        if (element.type() != pugi::node_element) continue;
        if (element.name() != std::string_view("emitter")) {
            throw file.Error(element, "an effect has no <" + std::string(element.name()) + ">");
        }
        auto emitter = ReadAttributes<Emitter>(file, element);
        if (emitter.Colours.empty()) throw file.Error(element, "an emitter needs a colour");
        if (!emitter.Look.empty()) {
            const auto look = resources.Load<engine::Look>(emitter.Look);
            // A look that can't be had is replaced, so the emitter still gets a mesh.
            emitter.Solid = (look ? look : Look::Missing())->Shape();
        }
        emitter.Derive();
        effect->Emitters.push_back(std::move(emitter));
    }
    return effect;
}

std::shared_ptr<const Effect> Effect::Missing() {
    // Made at the first call and shared from then on.
    static const auto effect = [] {
        Emitter emitter;
        emitter.Shape = ParticleShape::Square;
        emitter.Burst = 8;
        emitter.Colours = {{1, 0, 1, 1}};
        emitter.Derive();
        return std::make_shared<const Effect>(Effect{1, false, {emitter}});
    }();
    return effect;
}

}  // namespace engine
