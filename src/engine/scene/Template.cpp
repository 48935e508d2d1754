/*
 * Turns the flat node list of a template into living objects. Build makes the objects of one piece
 * of the list, parents first, then AddParts gives them their components, settings and links.
 * Prototype, Instantiate and Copy differ in where the piece starts, where it goes and whether its
 * components come to life, which the surrounding Assembly decides.
 */
#include "engine/scene/Template.h"

#include "engine/core/Guard.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/SceneSystem.h"

namespace engine {

SceneObject& Template::Prototype() const {
    if (!_prototype) {
        SceneSystem::Assembly assembly;
        _prototype = Build(0, &SceneSystem::Get().Prototypes(), {});
        // Must come before the Assembly ends, or the sample's components would get their hooks or
        // be passed on to an outer Assembly.
        assembly.Discard();
    }
    return *_prototype;
}

Handle<SceneObject> Template::Instantiate(SceneObject* parent,
                                          const std::optional<Placement>& placement) const {
    // Holds back the hooks until settings and links are in place; they run as this returns, before
    // the caller has the handle.
    const SceneSystem::Assembly assembly;
    return Build(0, parent, placement);
}

Handle<SceneObject> Template::Copy(const SceneObject& original, SceneObject* parent,
                                   const std::optional<Placement>& placement) {
    if (!original._template) throw GameError("\"" + original.Name() + "\" doesn't come from a template");
    const SceneSystem::Assembly assembly;
    // Built from the nodes, so changes made to the original since then aren't copied.
    return original._template->Build(original._templateNode, parent, placement);
}

Handle<SceneObject> Template::Build(int first, SceneObject* parent,
                                    const std::optional<Placement>& placement) const {
    std::vector<SceneObject*> made;
    made.reserve(static_cast<std::size_t>(_nodes[first].end - first));
    // A piece is the range from first to its end. With first 3 and end 6, node 5 with parent 3
    // finds its parent at made[0].
    for (int i = first; i < _nodes[first].end; ++i) {
        const Node& node = _nodes[i];
        SceneObject& object =
            *SceneObject::Create(node.name, i == first ? parent : made[node.parent - first]).Readable();
        made.push_back(&object);
        object._template = shared_from_this();
        object._templateNode = i;
        object._tag = node.tag;
        object._layer = node.layer;
        object._localPosition = node.position;
        object._localRotation = node.rotation;
        object._localScale = node.scale;
        // A placement replaces the authored position and rotation of the topmost object, in world
        // terms; its scale stays.
        if (i == first && placement) {
            object.SetPosition(placement->position);
            object.SetRotation(placement->rotation);
        }
        object.SetActive(node.active);
    }
    AddParts(first, made);
    return made.front();
}

void Template::AddParts(int first, const std::vector<SceneObject*>& made) const {
    std::vector<std::pair<const Part*, Component*>> components;
    for (std::size_t i = 0; i < made.size(); ++i) {
        // Components are all attached before any link is bound, since a link may need a component
        // of an object further down the list.
        for (const Part& part : _nodes[static_cast<std::size_t>(first) + i].parts) {
            auto component = part.type->make();
            components.emplace_back(&part, component.get());
            made[i]->Attach(std::move(component));
        }
    }
    for (auto& [part, component] : components) {
        for (const Setting& setting : part->settings)
            Guard(part->place, [&setting, component = component] { setting(*component); });
        for (const Link& link : part->links) {
            void* member = static_cast<std::byte*>(part->type->asRecord(*component)) + link.offset;
            for (int target : link.targets) {
                const bool list = link.type->kind == Kind::List;
                void* handle = list ? link.type->As<ListInfo>().add(member) : member;
                const TypeInfo& type = list ? link.type->As<ListInfo>().element() : *link.type;
                // Targets count from the start of the template, made from first. The reader
                // searches only from a link's own node downwards, so a target lies inside every
                // piece that contains the link.
                HandleInfo::From(type)->bind(handle, *made[static_cast<std::size_t>(target - first)]);
            }
        }
    }
}

}  // namespace engine
