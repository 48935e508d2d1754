/*
 * Keeps the openers of windows by name in one map, made on first use, so static objects can
 * register in any order.
 */
#include "ui/window/NamedWindow.h"

namespace game {

namespace {

auto& Known() {
    static std::map<std::string, NamedWindow::Opener, std::less<>> known;
    return known;
}

}  // namespace

const std::map<std::string, NamedWindow::Opener, std::less<>>& NamedWindow::All() { return Known(); }

void NamedWindow::Add(const char* name, Opener open) { Known()[name] = std::move(open); }

}  // namespace game
