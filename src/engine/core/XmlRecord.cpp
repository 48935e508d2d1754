/*
 * Matches each attribute to a record member and lets ReadText write the value in place. `type`
 * must describe a record; members without an attribute keep their values.
 */
#include "engine/core/XmlRecord.h"

#include "engine/core/TextValue.h"

namespace engine {

void ReadAttributes(const XmlFile& file, pugi::xml_node element, void* record, const TypeInfo& type) {
    for (const pugi::xml_attribute attribute : element.attributes()) {
        std::string name = attribute.name();
        std::erase(name, '-');
        const Member* member = type.As<RecordInfo>().Find(name);
        if (!member) {
            throw file.Error(element,
                             "<" + std::string(element.name()) + "> has no \"" + attribute.name() + "\"");
        }
        try {
            ReadText(attribute.value(), member->In(record), member->type());
        } catch (const GameError& error) {
            // Adds the attribute's name and the element's place to what ReadText complained of.
            throw file.Error(element, std::string(attribute.name()) + ": " + error.what());
        }
    }
}

}  // namespace engine
