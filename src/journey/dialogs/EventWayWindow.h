#pragma once
#include "journey/dialogs/EventWayView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/AWindow.h"

namespace game {

// Between the parts of an event's run: three ways, each through another country and to another reward. One
// has to be taken.
class EventWayWindow final : public AWindow<EventWayView, framework::Unit, ILevelCtx> {
public:
    explicit EventWayWindow(ILevelCtx& level) : AWindow(level, "views/run/event-way") {}

private:
    void OnOpen(engine::Handle<EventWayView> view, framework::IDisposeProvider& scope) override;
    void OnCloseButton() override {}
    void Take(const std::string& tileset, const std::string& award, std::int32_t levels);
    void Report(const std::string& award) const;
};

}  // namespace game
