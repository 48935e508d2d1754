#pragma once
#include "engine/scene/ComponentTypes.h"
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
COMPONENT(EventPathEntryView, TileSetImage, ButtonPath, Award)

class EventWayView final : public framework::AUIView {
public:
    engine::Handle<EventPathEntryView> Left, Forward, Right;
};
COMPONENT(EventWayView, Left, Forward, Right)

}  // namespace game
