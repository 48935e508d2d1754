#pragma once
#include <pugixml.hpp>
#include <string>
#include <vector>

#include "engine/core/ContentFolder.h"
#include "engine/core/GameError.h"

namespace engine {

// A parsed content file that knows where in it each element stands. Include it from source files only.
class XmlFile {
public:
    // Throws GameError with file, line and column when the text is no XML.
    XmlFile(std::string name, std::string text);
    XmlFile(const ContentFolder& folder, const std::string& name) : XmlFile(name, folder.Read(name)) {}

    pugi::xml_node Root() const { return _document.document_element(); }
    // "file:line:column"
    std::string Place(pugi::xml_node node) const { return PlaceAt(node.offset_debug()); }
    GameError Error(pugi::xml_node node, const std::string& text) const {
        return GameError(Place(node) + ": " + text);
    }
    // Runs `read`; a GameError that it throws gets the node's place.
    template <class F>
    auto Locate(pugi::xml_node node, F&& read) const {
        try {
            return read();
        } catch (const GameError& error) {
            throw Error(node, error.what());
        }
    }

private:
    std::string PlaceAt(std::ptrdiff_t offset) const;

    std::string _name, _text;
    std::vector<std::size_t> _lines;  // where each begins
    pugi::xml_document _document;
};

}  // namespace engine
