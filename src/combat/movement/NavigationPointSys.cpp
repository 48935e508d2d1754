#include "combat/movement/NavigationPointSys.h"

namespace game {

Activity NavigationPointSys::StartLookAtActivity(engine::Handle<engine::SceneObject> point, float offset,
                                                 std::shared_ptr<const DirectionComp> direction) {
    if (IsDisposed() || !point) return nullptr;
    point->SetActive(true);
    return _activities.Start({point, offset, std::move(direction)});
}

void NavigationPointSys::OnUpdate(float) {
    _activities.Visit([](NavigationPoint& navigation) {
        const glm::vec3& place = navigation.point->LocalPosition();
        navigation.point->SetLocalPosition(
            {place.x, place.y, glm::length(navigation.direction->Val) * navigation.offset});
    });
}

}  // namespace game
