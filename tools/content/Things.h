#pragma once
#include <string>
#include <string_view>

#include "Content.h"

// What the rules name but don't hold: looks, sounds, rooms. Most of them stand in content/view.xml.
class Things {
public:
    explicit Things(Content& content) : _content(content) {}

    static bool IsKind(std::string_view kind);

    // Why there is no such thing, or nothing when there is.
    std::string Fault(std::string_view kind, const std::string& name);

private:
    Content& _content;
};
