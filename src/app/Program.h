#pragma once
#include <memory>

#include "configuration/application/GameSettings.h"
#include "configuration/resolver/ConfigurationResolverSettings.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Handle.h"
#include "engine/scene/Resources.h"
#include "engine/services/Platform.h"
#include "engine/storage/FolderLock.h"

namespace engine {
class IRenderer;
}

namespace game {

class Root;

// The running game, in whatever surroundings: a window, the driver's script or a test. One exists at a time.
// Choose the AppFolder before making it. Between making and Start a test may replace services of the
// platform.
class Program {
public:
    // The renderer stays the caller's.
    Program(engine::IRenderer& renderer, std::unique_ptr<engine::IAudioDevice> audio);
    // Opens what outlives a single run of the game: pictures, fonts and the list of components. For tools
    // that show things without running it.
    static void PrepareOnce();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;
    ~Program();

private:
    engine::FolderLock _folder;

public:
    engine::Frame Frame;
    engine::Resources Resources;
    engine::Platform Platform;
    engine::Input Input;
    configuration::GameSettings Settings;
    configuration::ConfigurationResolverSettings Servers;

    // What notches and rounded corners cover at the window's left, top, right and bottom, in pixels.
    glm::vec4 Notches{0};
    // False while nobody can see the pictures: none are drawn.
    bool IsSeen = true;

    // Opens the first scene.
    void Start();
    // Runs one frame; `seconds` have passed since the last one.
    void Step(float seconds);
    // Whether the player looks at the game. Away, it pauses and saves.
    void SetFocus(bool focused);
    const Root& GetRoot() const { return *_root; }
    // Draws with another one from the next frame on.
    void UseRenderer(engine::IRenderer& renderer) { _renderer = &renderer; }

private:
    void FollowWindow();
    void Draw();

    engine::IRenderer* _renderer;
    engine::Handle<Root> _root;
    std::vector<engine::Connection> _work;
};

}  // namespace game
