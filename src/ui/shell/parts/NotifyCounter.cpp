/*
 * Shows a badge with a count, or with the text it had at first when there is no count to show.
 */
#include "ui/shell/parts/NotifyCounter.h"

namespace game {

void NotifyCounter::Enable(std::optional<std::int32_t> count) {
    if (_mark.empty()) _mark = Text->Text();
    // With Ignore1Text a count of 1 gives the mark, and 2 gives "2".
    const bool isNumber = count && *count != 0 && (!Ignore1Text || *count > 1);
    Text->SetText(isNumber ? std::to_string(*count) : _mark);
    Owner().SetActive(true);
}

}  // namespace game
