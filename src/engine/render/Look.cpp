/*
 * Reads each look with a LookReader of its own, and builds once the glowing box that stands in for
 * looks that can't be shown.
 */
#include "engine/render/Look.h"

#include "engine/render/LookReader.h"

namespace engine {

std::shared_ptr<const Look> Look::Load(Resources& resources, const std::string& path) {
    return LookReader(resources).Read(path);
}

std::shared_ptr<const Look> Look::Missing() {
    static const auto look = [] {
        MeshBuilder builder;
        builder.brush.colour = {1, 0, 1, 1};
        builder.brush.glow = 0.5f;
        builder.Box({0.6f, 0.6f, 0.6f});
        auto made = std::make_shared<Look>();
        // It has neither parts nor patches.
        made->_shape = builder.Build();
        return made;
    }();
    return look;
}

}  // namespace engine
