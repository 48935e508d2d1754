#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/XmlFile.h"
#include "engine/scene/Template.h"

namespace engine {

struct HandleInfo;

// The styles and parts that template files share, from all files of the folder `parts`.
class TemplateKit {
public:
    struct Part {
        const XmlFile* file;
        pugi::xml_node node;
    };

    static std::shared_ptr<const TemplateKit> Load(Resources& resources, const std::string& folder);

    // A null node when there is none of that name.
    Part FindPart(std::string_view name) const { return Find(_parts, name); }
    Part FindStyle(std::string_view name) const { return Find(_styles, name); }

private:
    using Named = std::map<std::string, Part, std::less<>>;
    static Part Find(const Named& all, std::string_view name);

    std::vector<std::unique_ptr<XmlFile>> _files;
    Named _parts, _styles;
};

// Makes a template out of a file: puts in parts and styles, finds the components, follows the links.
class TemplateReader {
public:
    TemplateReader(Template& result, Resources& resources, std::string path);

    void Read(const XmlFile& file);
    // Shows that something is missing here.
    void ReadMissing();
    // All faults, a line each; empty when there was none.
    const std::string& Faults() const { return _faults; }

private:
    struct Attribute {
        std::string name, value, place;
    };
    using Attributes = std::vector<Attribute>;
    // Where elements come from. Inside a part its parameters are known, and the element that uses it.
    struct Source {
        const XmlFile& file;
        const std::map<std::string, std::string>* parameters = nullptr;
        const Source* outer = nullptr;
        pugi::xml_node use = {};
        mutable bool slotFilled = false;
    };

    void Fault(const std::string& place, const std::string& text);
    // With styles in place of their names, and parameters filled in.
    Attributes Collect(const Source& source, pugi::xml_node element);
    void CollectStyle(const Source& source, const std::string& names, const std::string& place,
                      Attributes& all);
    std::string Fill(const Source& source, const std::string& text, const std::string& place);

    // Each gives the new node's index. `extra` wins over the element's own attributes.
    int ReadObject(int parent, const Source& source, pugi::xml_node element, const Attributes& extra = {});
    int ReadUse(int parent, const Source& source, pugi::xml_node element, const Attributes& extra);
    int AddNode(int parent, std::string name);
    void AddWantedChildren(int node);
    int AddMissing(int parent, const std::string& what);

    void ReadChild(int node, const Source& source, pugi::xml_node element);
    void ReadComponent(int node, const Source& source, pugi::xml_node element);
    void ReadChange(int node, const Source& source, pugi::xml_node element);
    void FillSlot(int node, const Source& part);
    Template::Part* AddPart(int node, const std::string& type, const std::string& place);

    void Apply(int node, const Attributes& attributes);
    bool ApplyToObject(Template::Node& node, const Attribute& attribute);
    bool ApplyToPart(Template::Part& part, const Attribute& attribute);
    void AddLinks(Template::Part& part, const RecordInfo& record, std::size_t offset);

    void Connect();
    void Connect(int node, const Template::Part& part, Template::Link& link);
    // The nearest object of that name which fits; -1 when there is none.
    int Search(int node, std::string_view path, const HandleInfo& fits, const std::string& place);
    int Descend(int node, std::string_view path) const;
    std::vector<int> Children(int node) const;

    Template& _result;
    const std::string _path;
    std::shared_ptr<const TemplateKit> _kit;
    std::string _faults;
    std::vector<SceneObject*> _sample;  // one object for each node, to see which components they have
    int _depth = 0;
};

}  // namespace engine
