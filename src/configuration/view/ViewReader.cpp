/*
 * Fills the view configuration from XML by its type descriptions and gathers the faults as text.
 * Plain values come from attributes; records, lists and maps come from child elements. ReadRecord
 * goes down through ReadElement and, when a record is full, remembers the names it mentions.
 * ReadView checks these after the whole tree is read, since a name may be mentioned before the
 * entry it means. An unknown name or an unreadable value is noted, and reading goes on.
 */
#include "configuration/view/ViewReader.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/core/IRandom.h"
#include "engine/core/TextValue.h"

namespace configuration {
namespace {

using engine::Kind;
using engine::Member;

// A name that must be found elsewhere in the configuration.
struct Mention {
    std::string_view kind;  // the note of its member: "effect", "sound" …
    std::string name, place;
};

class Reader {
public:
    explicit Reader(const engine::XmlFile& file) : _file(file) {}

    void ReadRecord(pugi::xml_node element, void* record, const engine::TypeInfo& type) {
        const auto& info = type.As<engine::RecordInfo>();
        for (const auto attribute : element.attributes()) {
            if (const Member* member = Find(element, info, attribute.name())) {
                ReadValue(element, attribute, member->In(record), member->type());
            }
        }
        for (const auto child : element.children()) {
            if (child.type() != pugi::node_element) continue;
            if (const Member* member = Find(child, info, child.name())) {
                ReadElement(child, member->In(record), member->type());
            }
        }
        // Waits until attributes and children are in, because derived data depends on them: the
        // index of projectiles, for example, is built from the finished Instanced.
        if (info.derive) info.derive(record);
        Remember(element, record, info);
    }

    // Reports the remembered names of one kind that exists doesn't know. It is given the RowKey of
    // the name, while the fault shows the name as written.
    template <class F>
    void Check(std::string_view kind, F exists) {
        for (const auto& mention : _mentions) {
            if (mention.kind != kind || exists(RowKey(mention.name))) continue;
            Fault(mention.place + ": there is no " + std::string(kind) + " \"" + mention.name + "\"");
        }
    }

    const std::string& Faults() const { return _faults; }

private:
    const Member* Find(pugi::xml_node element, const engine::RecordInfo& info, std::string name) {
        const Member* member = info.Find(name);
        if (!member) Fault(_file.Place(element) + ": " + std::string(info.name) + " has no \"" + name + "\"");
        return member;
    }

    void ReadValue(pugi::xml_node element, pugi::xml_attribute attribute, void* value,
                   const engine::TypeInfo& type) {
        // A GameError becomes a fault with the place of the element, and the next attribute is
        // read. Other exceptions pass through and end the reading.
        try {
            engine::ReadText(attribute.value(), value, type);
        } catch (const engine::GameError& error) {
            Fault(_file.Place(element) + ": " + attribute.name() + ": " + error.what());
        }
    }

    void ReadElement(pugi::xml_node element, void* value, const engine::TypeInfo& type) {
        if (type.kind == Kind::Record) {
            ReadRecord(element, value, type);
        } else if (type.kind == Kind::List) {
            ReadList(element, value, type.As<engine::ListInfo>());
        } else if (type.kind == Kind::Map) {
            ReadMap(element, value, type.As<engine::MapInfo>());
        } else {
            Fault(_file.Place(element) + ": " + element.name() + " must be an attribute");
        }
    }

    // Each element below is an entry.
    void ReadList(pugi::xml_node element, void* list, const engine::ListInfo& type) {
        // The names of the children don't matter, just their order. Each new element is filled
        // before the next is added, since a growing vector may move its elements.
        for (const auto child : element.children()) {
            if (child.type() == pugi::node_element) ReadElement(child, type.add(list), type.element());
        }
    }

    // Each attribute is an entry by its key.
    void ReadMap(pugi::xml_node element, void* map, const engine::MapInfo& type) {
        // The key type must be an enum, as the names of the attributes are parsed as its
        // enumerators.
        const auto& keys = type.key().As<engine::EnumInfo>();
        for (const auto attribute : element.attributes()) {
            const auto key = keys.Parse(attribute.name());
            if (!key) {
                Fault(_file.Place(element) + ": there is no " + std::string(keys.name) + " \"" +
                      attribute.name() + "\"");
                continue;
            }
            // The enum's own type isn't known here, so keys.set writes the key into raw bytes. The
            // buffer has the size and alignment of a 64-bit integer, which bounds the enums that
            // can be keys.
            alignas(std::int64_t) std::byte enumerator[sizeof(std::int64_t)];
            keys.set(enumerator, *key);
            // The entry is inserted before its text is read, so a value that can't be read is
            // reported but its key has been handed to the map.
            ReadValue(element, attribute, type.insert(map, enumerator), type.value());
        }
    }

    // Sees the finished record, so a default name that the file leaves alone is checked too. A
    // record without an element in the file isn't visited, and its defaults aren't checked.
    void Remember(pugi::xml_node element, const void* record, const engine::RecordInfo& info) {
        for (const Member& member : info.members) {
            if (member.note.empty()) continue;
            // A member with a note must be a std::string: the cast doesn't check it.
            const auto& name = *static_cast<const std::string*>(member.In(record));
            if (!name.empty()) _mentions.push_back({member.note, name, _file.Place(element)});
        }
    }

    void Fault(const std::string& text) {
        if (!_faults.empty()) _faults += '\n';
        _faults += text;
    }

    // Held by reference, so the file must outlive the reader.
    const engine::XmlFile& _file;
    std::vector<Mention> _mentions;
    std::string _faults;
};

}  // namespace

std::string ReadView(const engine::XmlFile& file, ViewConfiguration& view) {
    Reader reader(file);
    reader.ReadRecord(file.Root(), &view, engine::TypeOf<ViewConfiguration>());

    // The name is a RowKey already, so just the entry's own name is converted. The inner lambda
    // refers to the name and must be used within the same check.
    const auto named = [](const std::string& name) {
        return [&name](const auto& entry) { return RowKey(entry.Name) == name; };
    };
    // The audio getters want a source of chance, but here it matters only whether they find a
    // clip.
    engine::Random any(0);
    reader.Check("effect", [&](const std::string& name) {
        return std::ranges::any_of(view.VisualEffects.Entries, named(name));
    });
    // DefaultInstanced isn't searched: a mentioned projectile needs an entry of its own, although
    // GetInstancedView would fall back to the default.
    reader.Check("projectile", [&](const std::string& name) {
        return std::ranges::any_of(view.Projectiles.Instanced, named(name));
    });
    reader.Check("sound",
                 [&](const std::string& name) { return view.Audio.GetAudioClip(name, any) != nullptr; });
    reader.Check("music",
                 [&](const std::string& name) { return view.Audio.GetMusicClip(name, any) != nullptr; });
    return reader.Faults();
}

}  // namespace configuration
