#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/render/Image.h"
#include "engine/render/InstanceQueue.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/Handle.h"

namespace engine {

class Camera;
class IRenderer;
class Visual;

// Everything that can be seen of the scene tree, and who looks at it. There is one; the frame drives it.
class Stage {
public:
    static Stage& Get();

    // The size of the screen in pixels, for the cameras' aspect and for points on the screen.
    glm::ivec2 ScreenSize() const { return _screenSize; }
    void SetScreenSize(glm::ivec2 size) { _screenSize = size; }

    // The light of the scene; a tile set brings its own.
    Lighting Light;

    // Drawn with every frame until the last copy of the pointer goes; see InstanceQueue.
    std::shared_ptr<InstanceQueue> AddInstances();
    // Meshes to draw in this frame only, such as lines that show how something works.
    InstanceQueue& InstancesOfThisFrame() { return _ofThisFrame; }

    // Hands over what cameras draw into `target` in the next frame.
    void Photograph(std::shared_ptr<Texture> target, Callback<void(const Image&)> done) {
        _photographs.push_back({std::move(target), std::move(done)});
    }

    // Draws all enabled cameras, then forgets this frame's instances. `time` is game time in seconds.
    void Draw(IRenderer& renderer, float time);

private:
    friend class Camera;
    friend class Visual;
    Stage() = default;
    void Add(Visual& visual) { _visuals.push_back(&visual); }
    void Remove(Visual& visual);
    void Collect(const Camera& camera);
    void Collect(const InstanceQueue& queue, const Camera& camera, bool afterTransparent);

    struct Seen {
        int order;
        float nearness;
        const Visual* visual;
    };

    struct Photo {
        std::shared_ptr<Texture> target;
        Callback<void(const Image&)> done;
    };

    glm::ivec2 _screenSize{1080, 1920};
    float _time = 0;
    std::vector<Camera*> _cameras;
    std::vector<Visual*> _visuals;
    std::vector<Seen> _sorted;
    std::vector<const Visual*> _ground;
    SceneBatch _batch;
    InstanceQueue _ofThisFrame;
    std::vector<std::weak_ptr<InstanceQueue>> _instances;
    std::vector<Photo> _photographs;
};

}  // namespace engine
