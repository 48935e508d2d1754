#pragma once
#include <functional>
#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

// Fills the scene tree with a lit room full of figures, projectiles and effects, in the middle of a fight.
class SampleRoom {
public:
    SampleRoom();
    // Moves everything on; seconds.
    void Step(float seconds);

private:
    using Object = engine::Handle<engine::SceneObject>;
    // A movement, given the seconds since the room was opened.
    using Motion = std::function<void(float time)>;

    void PlaceCamera();
    void PlaceGround();
    void PlaceAir();
    void PlaceText(const std::string& text, glm::vec3 position, float size, glm::vec4 colour);
    void PlaceFigures();
    void PlaceShots();
    Object Place(const std::string& look, glm::vec3 position, float turn = 0, float size = 1);
    // A template, and the parameter of its animator that is set.
    Object PlaceFigure(const std::string& name, glm::vec3 position, float turn, const char* doing);
    void PlaceEffect(const std::string& effect, glm::vec3 position, float startTime = 0);

    std::vector<Motion> _motions;
    float _time = 0;
};
