#pragma once
#include "engine/core/Describe.h"
#include "engine/core/XmlFile.h"

namespace engine {

// Fills a described record from an element's attributes; "fill-amount" is the member FillAmount. Throws
// GameError with file, line and column for an unknown attribute or a value that can't be read.
void ReadAttributes(const XmlFile& file, pugi::xml_node element, void* record, const TypeInfo& type);

template <class T>
void ReadAttributes(const XmlFile& file, pugi::xml_node element, T& record) {
    ReadAttributes(file, element, &record, TypeOf<T>());
}

template <class T>
T ReadAttributes(const XmlFile& file, pugi::xml_node element) {
    T record;
    ReadAttributes(file, element, record);
    return record;
}

}  // namespace engine
