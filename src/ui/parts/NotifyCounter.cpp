/*
 * Shows a badge with a number, or with the mark that its label had from the layout.
 */
#include "ui/parts/NotifyCounter.h"

#include "engine/ui/Label.h"

namespace game {

void NotifyCounter::Enable(std::optional<std::int32_t> count) {
    auto& label = *Owner().GetComponentInChildren<engine::Label>(true);
    if (_mark.empty()) _mark = label.Text();
    // With Ignore1Text a count of 1 gives the mark, 2 gives "2".
    const bool isNumber = count && *count != 0 && (!Ignore1Text || *count > 1);
    label.SetText(isNumber ? std::to_string(*count) : _mark);
    Owner().SetActive(true);
}

}  // namespace game
