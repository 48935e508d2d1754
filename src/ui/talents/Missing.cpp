#include "ui/window/MissingWindow.h"
#include "ui/window/Pages.h"

namespace game {

std::shared_ptr<IPage> TalentsPage(IMainScreenCtx&) { return nullptr; }

}  // namespace game
