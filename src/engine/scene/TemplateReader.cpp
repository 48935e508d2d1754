/*
 * Reads template files into the flat node list that Template builds from, with the help of a kit
 * of reusable parts and styles. ReadObject walks the XML depth first, adding a node per object,
 * its components, its attributes and then its children; a use element is replaced by the part it
 * names. When the nodes stand, Connect builds a sample tree and resolves the links between objects
 * to node indices. Faults are gathered on the way and logged as one message, and what can't be
 * read is replaced by a sign or left out.
 */
#include "engine/scene/TemplateReader.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/core/TypeName.h"
#include "engine/physics/Layers.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"

namespace engine {
namespace {

// Bounds the nesting of parts, so that a part that uses itself ends in a fault instead of endless
// recursion.
constexpr int DeepestUse = 40;

// Tells component elements, such as those ReadComponent takes, from objects, slots and changes.
bool IsCapitalised(std::string_view tag) { return !tag.empty() && tag[0] >= 'A' && tag[0] <= 'Z'; }

bool SameName(std::string_view a, std::string_view b) {
    return ComponentTypes::PlainName(a) == ComponentTypes::PlainName(b);
}

std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

// Cuts the first item off rest. "Title, Sound" with a comma gives "Title" and leaves " Sound",
// which is trimmed when its turn comes. Without a separator the whole text is the item and rest
// becomes empty, which ends the callers' loops.
std::string_view TakeItem(std::string_view& rest, char separator) {
    const auto end = rest.find(separator);
    const auto item = rest.substr(0, end);
    rest = end == rest.npos ? std::string_view() : rest.substr(end + 1);
    return Trim(item);
}

const Member* FindMember(const RecordInfo& record, std::string_view name) {
    for (auto& member : record.members) {
        if (SameName(member.name, name)) return &member;
    }
    return nullptr;
}

}  // namespace

// ---- the kit ----

std::shared_ptr<const TemplateKit> TemplateKit::Load(Resources& resources, const std::string& folder) {
    auto kit = std::make_shared<TemplateKit>();
    for (auto& name : resources.Folder().List(folder, ".xml")) {
        try {
            // Held by pointer, because the entries below keep the address of their file while this
            // vector grows.
            kit->_files.push_back(std::make_unique<XmlFile>(resources.Folder(), name));
        } catch (const GameError& error) {
            // A file that can't be read costs only its own parts and styles.
            Log::Error(error.what());
            continue;
        }
        const XmlFile& file = *kit->_files.back();
        for (auto node : file.Root().children()) {
            const bool style = std::string_view(node.name()) == "style";
            (style ? kit->_styles : kit->_parts)[node.attribute("name").value()] = {&file, node};
        }
    }
    return kit;
}

// An unknown name gives a Part with an empty node, which the callers test for.
TemplateKit::Part TemplateKit::Find(const Named& all, std::string_view name) {
    const auto found = all.find(name);
    return found == all.end() ? Part{} : found->second;
}

// ---- reading ----

TemplateReader::TemplateReader(Template& result, Resources& resources, std::string path)
    : _result(result), _path(std::move(path)), _kit(resources.Load<TemplateKit>("parts")) {}

void TemplateReader::Read(const XmlFile& file) {
    // Links come last: they are searched by name, and the object meant may stand anywhere below,
    // even in the content of a slot.
    ReadObject(-1, {file}, file.Root());
    Connect();
}

void TemplateReader::ReadMissing() { AddMissing(-1, _path); }

void TemplateReader::Fault(const std::string& place, const std::string& text) {
    if (!_faults.empty()) _faults += '\n';
    _faults += place + ": " + text;
}

// Replaces {name} by the value of a part's parameter: with size = 4, "{size} px" becomes "4 px".
// Outside a part the text stays as it is. Inserted values aren't searched for braces again, and an
// unknown name is a fault that leaves nothing in its place.
std::string TemplateReader::Fill(const Source& source, const std::string& text, const std::string& place) {
    if (!source.parameters) return text;
    std::string filled;
    for (std::size_t at = 0; at < text.size();) {
        const auto end = text.find('}', at);
        // {0} belongs to the text itself.
        if (text[at] != '{' || end == text.npos || !std::isalpha(static_cast<unsigned char>(text[at + 1]))) {
            filled += text[at++];
            continue;
        }
        const std::string name = text.substr(at + 1, end - at - 1);
        const auto value = source.parameters->find(ComponentTypes::PlainName(name));
        if (value == source.parameters->end()) {
            Fault(place, "the part has no parameter " + Quoted(name));
        } else {
            filled += value->second;
        }
        at = end + 1;
    }
    return filled;
}

TemplateReader::Attributes TemplateReader::Collect(const Source& source, pugi::xml_node element) {
    Attributes all;
    const std::string place = source.file.Place(element);
    // Styles go first, because attributes are applied in order and the later one wins: what the
    // element says itself overrides its style.
    CollectStyle(source, element.attribute("style").value(), place, all);
    for (auto attribute : element.attributes()) {
        if (std::string_view(attribute.name()) == "style") continue;
        all.push_back({attribute.name(), Fill(source, attribute.value(), place), place});
    }
    return all;
}

void TemplateReader::CollectStyle(const Source& source, const std::string& names, const std::string& place,
                                  Attributes& all) {
    const std::string filled = Fill(source, names, place);
    for (std::string_view rest = filled; !rest.empty();) {
        // Several styles are separated by spaces, and the later ones override the earlier. Doubled
        // spaces give empty items.
        const auto name = TakeItem(rest, ' ');
        if (name.empty()) continue;
        const auto style = _kit->FindStyle(name);
        // The loop below does nothing for an empty node, so an unknown style is merely reported.
        if (!style.node) Fault(place, "there is no style " + Quoted(name));
        for (auto attribute : style.node.attributes()) {
            if (std::string_view(attribute.name()) == "name") continue;
            // The place is that of the element using the style, so a fault in a value points there
            // and not at the style.
            all.push_back({attribute.name(), attribute.value(), place});
        }
    }
}

// The list stays in depth-first order only if the parent is the last node or one of its ancestors.
// Adding elsewhere would put foreign nodes into the ranges of others.
int TemplateReader::AddNode(int parent, std::string name) {
    const int index = static_cast<int>(_result._nodes.size());
    Template::Node node;
    node.parent = parent;
    node.name = std::move(name);
    // Attributes are applied to a node before its children are read, so a layer given on an
    // element is inherited by those below it.
    if (parent >= 0) node.layer = _result._nodes[parent].layer;
    _result._nodes.push_back(std::move(node));
    // Widens the range of every ancestor. If node 2 is added under 0 after node 1, the end of 0
    // and 2 becomes 3 while that of 1 stays 2.
    for (int at = index; at >= 0; at = _result._nodes[at].parent) _result._nodes[at].end = index + 1;
    return index;
}

int TemplateReader::AddMissing(int parent, const std::string& what) {
    // The sign comes from the kit. Without one, or too deep down, an empty node takes its place,
    // so the caller gets a valid index in either case.
    const auto sign = _kit->FindPart(_path.starts_with("views") ? "missing-widget" : "missing-object");
    ++_depth;  // it may itself miss something
    const bool shown = sign.node && _depth < DeepestUse;
    const int node = shown ? ReadObject(parent, {*sign.file}, sign.node.first_child()) : AddNode(parent, "");
    --_depth;
    _result._nodes[node].name = "Missing: " + what;
    return node;
}

// Returns the index of the new node, also for a use or an unknown element. The attributes in extra
// were given where a part is used; they are applied after the element's own and so override them.
int TemplateReader::ReadObject(int parent, const Source& source, pugi::xml_node element,
                               const Attributes& extra) {
    const std::string_view tag = element.name();
    if (tag == "use") return ReadUse(parent, source, element, extra);
    const auto* components = ComponentTypes::FindElement(tag);
    if (!components && tag != "object") {
        Fault(source.file.Place(element), "there is no element <" + std::string(tag) + ">");
        return AddMissing(parent, std::string(tag));
    }
    const int node = AddNode(parent, "");
    // The components must be there before the attributes, which are offered to them first.
    if (components) {
        for (auto& type : *components) AddPart(node, type, source.file.Place(element));
    }
    Apply(node, Collect(source, element));
    Apply(node, extra);
    for (auto child : element.children()) ReadChild(node, source, child);
    AddWantedChildren(node);
    return node;
}

// Adds the objects that a component asks for by itself. Which ones may depend on its settings, so
// a throwaway sample gets those read so far and is then asked. The answer is copied out before any
// node is added, because AddNode may move the node list.
void TemplateReader::AddWantedChildren(int node) {
    std::vector<ChildObject> wanted;
    for (const Template::Part& part : _result._nodes[node].parts) {
        if (!part.type->children) continue;
        const auto sample = part.type->make();
        for (const Setting& setting : part.settings) setting(*sample);
        wanted = part.type->children(*sample);
    }
    // Goes depth first to keep the list in order. For A and C under the node and B under A, listed
    // as A, C, B, it adds A, B, C; taken as listed, B would land behind C and spoil the ranges.
    const std::function<void(int, int)> add = [&](int parent, int below) {
        for (int i = 0; i < static_cast<int>(wanted.size()); ++i) {
            if (wanted[i].parent != below) continue;
            const int made = AddNode(parent, wanted[i].name);
            _result._nodes[made].position = wanted[i].position;
            _result._nodes[made].rotation = wanted[i].rotation;
            add(made, i);
        }
    };
    add(node, -1);
}

void TemplateReader::ReadChild(int node, const Source& source, pugi::xml_node element) {
    const std::string_view tag = element.name();
    // Text and comments between the elements are passed over.
    if (element.type() != pugi::node_element) return;
    if (IsCapitalised(tag)) {
        ReadComponent(node, source, element);
    } else if (tag == "slot") {
        FillSlot(node, source);
    } else {
        ReadObject(node, source, element);
    }
}

// Puts the part's tree in place of the use element. The part's own attributes are its parameters
// with their defaults. An attribute of the use that matches one sets it, and the rest go to the
// part's topmost object: for a part with title="", a use with title="Sound" position="0 1 0" fills
// {title} and moves the object.
int TemplateReader::ReadUse(int parent, const Source& source, pugi::xml_node element,
                            const Attributes& extra) {
    const std::string place = source.file.Place(element);
    const std::string name = element.attribute("part").value();
    const auto part = _kit->FindPart(name);
    if (!part.node || !part.node.first_child() || _depth >= DeepestUse) {
        Fault(place, part.node ? "the part " + Quoted(name) + " is empty or contains itself"
                               : "there is no part " + Quoted(name));
        return AddMissing(parent, name);
    }
    std::map<std::string, std::string> parameters;
    for (auto attribute : part.node.attributes()) {
        parameters[ComponentTypes::PlainName(attribute.name())] = attribute.value();
    }
    // The part's name is no parameter, so a name given at the use goes on to the object.
    parameters.erase("name");
    Attributes given = Collect(source, element), others;
    // Appended last, so that in nested uses the outermost attribute wins.
    given.insert(given.end(), extra.begin(), extra.end());
    for (auto& attribute : given) {
        const auto parameter = parameters.find(ComponentTypes::PlainName(attribute.name));
        if (parameter != parameters.end()) {
            parameter->second = attribute.value;
        } else if (attribute.name != "part") {
            others.push_back(attribute);
        }
    }

    ++_depth;
    const Source inside{*part.file, &parameters, &source, element};
    const int node = ReadObject(parent, inside, part.node.first_child(), others);
    --_depth;
    // Without a slot of its own the part takes the content under its topmost object.
    if (!inside.slotFilled) FillSlot(node, inside);
    // Only now is the part complete, content included, so a change can reach any object in it.
    // Values are filled from the surrounding source, where the use is written.
    for (auto child : element.children()) {
        if (IsCapitalised(child.name())) ReadComponent(node, source, child);
        if (std::string_view(child.name()) == "set") ReadChange(node, source, child);
    }
    return node;
}

// Reads the children of the use element at the slot's position. They are read with the outer
// source, so their {names} mean parameters of the place that uses the part, and a slot among them
// passes on that place's own content. Components and changes are left to ReadUse.
void TemplateReader::FillSlot(int node, const Source& part) {
    part.slotFilled = true;
    for (auto child : part.use.children()) {
        if (IsCapitalised(child.name()) || std::string_view(child.name()) == "set") continue;
        ReadChild(node, *part.outer, child);
    }
}

void TemplateReader::ReadChange(int node, const Source& source, pugi::xml_node element) {
    const std::string path = element.attribute("object").value();
    int changed = -1;
    // Tries each node of the part as the start of the path, in list order, and the first full
    // match wins. Unlike Search, it doesn't prefer the nearest.
    for (int i = node; i < _result._nodes[node].end && changed < 0; ++i) changed = Descend(i, path);
    if (changed < 0) {
        Fault(source.file.Place(element), "the part has no object " + Quoted(path));
        return;
    }
    Attributes attributes = Collect(source, element);
    // The path has done its work; left in, it would be reported as an unknown attribute.
    std::erase_if(attributes, [](auto& attribute) { return attribute.name == "object"; });
    Apply(changed, attributes);
}

// ---- components and their attributes ----

Template::Part* TemplateReader::AddPart(int node, const std::string& type, const std::string& place) {
    // A node has each component type at most once: naming it again returns the existing part, so
    // further attributes add to it. The pointer holds only until the next part or node is added.
    const ComponentType* known = ComponentTypes::Find(type);
    if (!known) {
        Fault(place, "there is no component " + Quoted(type));
        return nullptr;
    }
    auto& parts = _result._nodes[node].parts;
    for (auto& part : parts) {
        if (part.type == known) return &part;
    }
    parts.push_back({known, place});
    // Each handle in the record gets a link now, with a default target that an attribute may
    // replace later.
    if (known->record) AddLinks(parts.back(), *known->record, 0);
    return &parts.back();
}

void TemplateReader::ReadComponent(int node, const Source& source, pugi::xml_node element) {
    auto* part = AddPart(node, element.name(), source.file.Place(element));
    if (!part) return;
    // Here the attributes are for this component alone; they aren't offered to the others or to
    // the object.
    for (auto& attribute : Collect(source, element)) {
        if (!ApplyToPart(*part, attribute)) {
            Fault(attribute.place, "a " + part->type->name + " has no attribute " + Quoted(attribute.name));
        }
    }
}

void TemplateReader::Apply(int index, const Attributes& attributes) {
    Template::Node& node = _result._nodes[index];
    for (auto& attribute : attributes) {
        // The first component that knows the attribute takes it, and the object comes last. A
        // component attribute called "position" would therefore hide the object's.
        const bool known = std::any_of(node.parts.begin(), node.parts.end(),
                                       [&](auto& part) { return ApplyToPart(part, attribute); });
        if (!known && !ApplyToObject(node, attribute)) {
            Fault(attribute.place, "there is no attribute " + Quoted(attribute.name) + " here");
        }
    }
}

// False means the name is unknown. A bad value is reported here and still counts as taken, so it
// isn't reported twice, and the field keeps what it had.
bool TemplateReader::ApplyToObject(Template::Node& node, const Attribute& attribute) {
    const auto& [name, value, place] = attribute;
    try {
        if (name == "name") {
            node.name = value;
        } else if (name == "tag") {
            node.tag = value;
        } else if (name == "active") {
            node.active = ReadText<bool>(value);
        } else if (name == "layer") {
            // A layer name is tried first; anything else must be a number.
            const int layer = Layers::Find(value);
            node.layer = layer >= 0 ? layer : ReadText<std::int32_t>(value);
        } else if (name == "position") {
            node.position = ReadText<glm::vec3>(value);
        } else if (name == "rotation") {
            // Written as angles in degrees about x, y and z.
            node.rotation = glm::quat(glm::radians(ReadText<glm::vec3>(value)));
        } else if (name == "scale") {
            // A single number scales all axes: "2" gives (2, 2, 2), "1 2 1" is taken per axis.
            const bool all = Trim(value).find(' ') == value.npos;
            node.scale = all ? glm::vec3(ReadText<float>(value)) : ReadText<glm::vec3>(value);
        } else {
            return false;
        }
    } catch (const GameError& error) {
        Fault(place, name + ": " + error.what());
    }
    return true;
}

// Tries an attribute the type declares, then a member of its record by path. A member that is a
// handle changes its link; any other becomes a setting that is run on each component built. As in
// ApplyToObject, a bad value counts as taken.
bool TemplateReader::ApplyToPart(Template::Part& part, const Attribute& attribute) {
    const ComponentType& type = *part.type;
    try {
        const auto setter = type.attributes.find(ComponentTypes::PlainName(attribute.name));
        if (setter != type.attributes.end()) {
            part.settings.push_back(setter->second(attribute.value));
            return true;
        }
        // "settings.speed" is a member of a member.
        const TypeInfo* at = type.record;
        std::size_t offset = 0;
        // Adds up offsets along the path. If settings lies at 16 and speed at 4 within it, the
        // value goes to 20. A name that leads through something other than a record is unknown.
        for (std::string_view rest = attribute.name; !rest.empty();) {
            const bool record = at && at->kind == Kind::Record;
            const Member* member = record ? FindMember(at->As<RecordInfo>(), TakeItem(rest, '.')) : nullptr;
            if (!member) return false;
            offset += member->offset;
            at = &member->type();
        }
        for (auto& link : part.links) {
            if (link.offset != offset) continue;
            // Only the text is kept, since the target may not have been read yet; Connect resolves
            // it. An empty value leaves the link unset without a fault, while a named target must
            // exist even if the member was optional.
            link.wanted = attribute.value;
            link.optional = attribute.value.empty();
            link.place = attribute.place;
            return true;
        }
        // The setting outlives this call, so text, offset and member type are held by value. It is
        // stored only after the trial run, so a value that throws there never reaches a built
        // component.
        const auto set = [&type, offset, at, text = attribute.value](Component& component) {
            ReadText(text, static_cast<std::byte*>(type.asRecord(component)) + offset, *at);
        };
        set(*type.make());  // tells now what is wrong with it
        part.settings.push_back(set);
    } catch (const GameError& error) {
        Fault(attribute.place, attribute.name + ": " + error.what());
    }
    return true;
}

// ---- links ----

void TemplateReader::AddLinks(Template::Part& part, const RecordInfo& record, std::size_t offset) {
    for (auto& member : record.members) {
        const TypeInfo& type = member.type();
        const bool list = type.kind == Kind::List && HandleInfo::From(type.As<ListInfo>().element());
        if (type.kind == Kind::Record) {
            AddLinks(part, type.As<RecordInfo>(), offset + member.offset);
        } else if (list || HandleInfo::From(type)) {
            part.links.push_back({offset + member.offset, &type,
                                  std::string(member.name) + (list ? "/*" : ""), member.note == "optional",
                                  part.place});
        }
    }
}

void TemplateReader::Connect() {
    const bool linked = std::any_of(_result._nodes.begin(), _result._nodes.end(), [](auto& node) {
        return std::any_of(node.parts.begin(), node.parts.end(),
                           [](auto& part) { return !part.links.empty(); });
    });
    if (!linked) return;
    SceneSystem::Assembly assembly;
    // Whether an object fits a handle is asked of real objects, so the tree is built once as a
    // sample. No link has targets yet, so none is bound in it.
    auto sample = _result.Build(0, &SceneSystem::Get().Prototypes(), {});
    assembly.Discard();
    const std::function<void(SceneObject&)> list = [&](SceneObject& object) {
        // Listed depth first like the nodes, so an object and its node share the same index.
        _sample.push_back(&object);
        for (auto& child : object.Children()) list(*child);
    };
    list(*sample);
    for (std::size_t i = 0; i < _result._nodes.size(); ++i) {
        for (auto& part : _result._nodes[i].parts) {
            for (auto& link : part.links) Connect(static_cast<int>(i), part, link);
        }
    }
    sample->Destroy();
}

void TemplateReader::Connect(int node, const Template::Part& part, Template::Link& link) {
    const bool list = link.type->kind == Kind::List;
    const HandleInfo& handle = *HandleInfo::From(list ? link.type->As<ListInfo>().element() : *link.type);
    for (std::string_view rest = link.wanted; !rest.empty();) {
        std::string_view path = TakeItem(rest, ',');
        const bool all = path.ends_with("/*");
        if (all) path.remove_suffix(2);
        static const auto& anyObject = *HandleInfo::From(TypeOf<Handle<SceneObject>>());
        const int found = path == "." ? node : Search(node, path, all ? anyObject : handle, link.place);
        if (found < 0) {
            if (link.optional) continue;
            const std::string kind = &handle == &anyObject || all ? "" : " with a " + TypeName(handle.target);
            Fault(link.place, "the " + part.type->name + " misses an object " + Quoted(path) + kind);
        } else if (all) {
            for (int child : Children(found)) {
                // Children that don't fit are passed over without a fault, so a list may come out
                // empty.
                if (handle.bind(nullptr, *_sample[child])) link.targets.push_back(child);
            }
        } else {
            link.targets.push_back(found);
        }
    }
}

int TemplateReader::Search(int node, std::string_view path, const HandleInfo& fits,
                           const std::string& place) {
    // Goes level by level from the node itself, so the nearest match wins: a Title directly below
    // beats one two levels down. Nearness counts to where the path starts, not to where it ends.
    for (std::vector<int> level{node}, below; !level.empty(); level = std::exchange(below, {})) {
        std::vector<int> found;
        for (int at : level) {
            const int target = Descend(at, path);
            // A match by name that doesn't fit the handle is ignored, and the search goes on below
            // it.
            if (target >= 0 && fits.bind(nullptr, *_sample[target])) found.push_back(target);
            const auto children = Children(at);
            below.insert(below.end(), children.begin(), children.end());
        }
        // Reported, but the first one in list order is used all the same.
        if (found.size() > 1)
            Fault(place, "several objects " + Quoted(path) + " are equally near; give the path");
        if (!found.empty()) return found.front();
    }
    return -1;
}

// The node itself by the first name of the path, its children by the others.
int TemplateReader::Descend(int node, std::string_view path) const {
    // The path is a copy, so each call takes off one name and hands on the rest. If one of two
    // children of the same name leads nowhere, the other is tried.
    const std::string_view first = TakeItem(path, '/');
    if (!SameName(_result._nodes[node].name, first)) return -1;
    if (path.empty()) return node;
    for (int child : Children(node)) {
        const int found = Descend(child, path);
        if (found >= 0) return found;
    }
    return -1;
}

std::vector<int> TemplateReader::Children(int node) const {
    std::vector<int> children;
    // The end of a child is where its next sibling starts. For node 0 with end 5, child 1 with end
    // 3 leads on to child 3, and its end 5 stops the loop.
    for (int at = node + 1; at < _result._nodes[node].end; at = _result._nodes[at].end)
        children.push_back(at);
    return children;
}

// ---- the template's own side ----

std::shared_ptr<const Template> Template::Load(Resources& resources, const std::string& path) {
    // Reading stands outside the try, so a file that can't be read throws to the caller, while one
    // whose XML is broken becomes a template that shows the sign.
    const std::string name = path + ".xml", text = resources.Folder().Read(name);
    auto made = std::make_shared<Template>();
    TemplateReader reader(*made, resources, path);
    try {
        // The parsed file lives until Read returns, which is long enough because the nodes keep
        // copies of the texts.
        reader.Read(XmlFile(name, text));
    } catch (const GameError& error) {
        Log::Error(error.what());
        reader.ReadMissing();
    }
    if (!reader.Faults().empty()) Log::Error(reader.Faults());
    return made;
}

}  // namespace engine
