#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/core/XmlFile.h"
#include "engine/render/Look.h"
#include "engine/render/MeshBuilder.h"

namespace engine {

// Makes a look out of its file.
class LookReader {
public:
    explicit LookReader(Resources& resources) : _resources(resources) {}

    std::shared_ptr<const Look> Read(const std::string& path);

private:
    // Where elements go: into which part, and how they are placed in it.
    struct Frame {
        int part = 0;
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float scale = 1;
        bool mirrored = false;  // left and right are swapped

        // `rotation` in degrees.
        Frame Inside(const glm::vec3& position, const glm::vec3& rotation, float scale = 1) const;
        Frame OtherSide() const;
        glm::mat4 Matrix() const;
    };
    using Colours = std::map<std::string, std::string, std::less<>>;

    // Calls for each repetition and for the other side, as the element's style says.
    template <class Style, class F>
    void ForCopies(const Style& style, const Frame& frame, F&& add);

    void ReadLook(const std::string& path, const Frame& frame);
    void ReadColours(const XmlFile& file, pugi::xml_node element);
    void ReadContent(const XmlFile& file, pugi::xml_node group, const Frame& frame);
    void ReadPart(const XmlFile& file, pugi::xml_node element, const Frame& frame);
    void ReadGroup(const XmlFile& file, pugi::xml_node element, const Frame& frame);
    void ReadUse(const XmlFile& file, pugi::xml_node element, const std::string& look, const Frame& frame);
    void ReadShape(const XmlFile& file, pugi::xml_node element, const Frame& frame);
    glm::vec4 FindColour(const std::string& name) const;

    Resources& _resources;
    Colours _colours;
    MeshBuilder _builder, _patches;
    std::shared_ptr<Look> _look = std::make_shared<Look>();
    std::optional<float> _outline;  // metres; the outermost look decides
    int _depth = 0, _elements = 0;
};

}  // namespace engine
