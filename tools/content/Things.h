#pragma once
#include <set>
#include <string>
#include <string_view>

#include "Content.h"

// What the rules name but don't hold: looks, sounds, rooms. Most of them stand in content/view.xml.
class Things {
public:
    explicit Things(Content& content);

    static bool IsKind(std::string_view kind);

    // Why there is no such thing, or nothing when there is. What stands in PENDING.txt may be missing.
    std::string Fault(std::string_view kind, const std::string& name);
    void ReportPending() const;

private:
    std::set<std::string> _pending, _needed;
    Content& _content;
};
