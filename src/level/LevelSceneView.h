#pragma once
#include "engine/render/Camera.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "framework/ui/AUIView.h"

namespace game {

// The top of the scene in which a room is built: "Level", or the one that its tile set names.
class LevelSceneView final : public framework::AUIView {
public:
    engine::Handle<engine::SceneObject> CameraRoot;  // moves with the hero
    engine::Handle<engine::Camera> MainCamera;
    engine::Handle<engine::SceneObject> LevelRoot;  // the room is built below it
    engine::Handle<engine::SceneObject> PlayerSpawnPoint;
};
COMPONENT(LevelSceneView, CameraRoot, MainCamera, LevelRoot, PlayerSpawnPoint)

}  // namespace game
