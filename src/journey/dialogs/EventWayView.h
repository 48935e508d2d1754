#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "ui/parts/AwardEntry.h"

namespace game {

// One of the ways that an event's run may take.
class EventPathEntryView final : public framework::AUIView {
public:
    engine::Handle<engine::Picture> TileSetImage;
    engine::Handle<engine::Button> ButtonPath;
    engine::Handle<AwardEntryUIView> Award;
};
DESCRIBE(EventPathEntryView, TileSetImage, ButtonPath, Award)

class EventWayView final : public framework::AUIView {
public:
    engine::Handle<EventPathEntryView> Left, Forward, Right;
};
DESCRIBE(EventWayView, Left, Forward, Right)

}  // namespace game
