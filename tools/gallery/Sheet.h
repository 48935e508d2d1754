#pragma once
#include <glm/glm.hpp>
#include <span>
#include <string>

#include "engine/scene/SceneObject.h"

// The path of a look, or of a template with everything it has; ":90" at its end turns it, else it faces the
// viewer.
engine::Handle<engine::SceneObject> Place(const std::string& name);
// What the path ends with.
std::string NameOf(const std::string& path);

// A picture of things side by side on one floor, seen as in the game, each with its name below.
class Sheet {
public:
    using Object = engine::Handle<engine::SceneObject>;

    // `cell` is the room in the picture that each thing gets, in metres.
    Sheet(glm::ivec2 cells, glm::vec2 cell, float pixelsPerMetre);

    Object Add(const std::string& name, int column, int row);
    void Write(const std::string& text, int column, int row);
    // The middle of a cell's ground, counted from the top left.
    glm::vec3 Place(int column, int row) const;
    void Draw(const std::string& file);

private:
    glm::ivec2 _cells;
    glm::vec2 _cell;
    float _scale;
    Object _canvas;
};

// Names are paths of the content.
void DrawLineUp(const std::string& file, std::span<char*> names);
// The clips of the templates' animators as strips of frames: all, or those that are named.
void DrawClips(const std::string& file, std::span<char*> names);
void DrawEffects(const std::string& file, std::span<char*> effects);
// All sprites whose names begin with one of these.
void DrawSprites(const std::string& file, std::span<char*> beginnings);
