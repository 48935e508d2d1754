#pragma once
#include <map>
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
    void ReadLook(const std::string& path);
    void ReadColours(const XmlFile& file, pugi::xml_node element);
    // `place` moves the shapes within the part; `mirrored` swaps left and right.
    void ReadGroup(const XmlFile& file, pugi::xml_node group, int part, const glm::mat4& place,
                   bool mirrored);
    void ReadPart(const XmlFile& file, pugi::xml_node element, int parent, bool mirrored);
    void ReadShape(const XmlFile& file, pugi::xml_node element, int part, const glm::mat4& place);
    glm::vec4 FindColour(const std::string& name) const;

    Resources& _resources;
    std::map<std::string, std::string, std::less<>> _colours;
    MeshBuilder _builder, _patches;
    std::shared_ptr<Look> _look = std::make_shared<Look>();
    int _depth = 0;
};

}  // namespace engine
