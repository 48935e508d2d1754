#pragma once
#include <string>

#include "engine/render/Look.h"
#include "engine/render/MeshRenderer.h"

namespace engine {

// Wears a look: has an object below its own for each of the look's parts, by the part's name, and draws
// them all as one. Whoever moves those objects moves the figure. In a template, links find them by name.
class Figure : public MeshRenderer {
public:
    // "looks/…" without the ending. A missing or broken one shows as a striking block.
    void SetLook(const std::string& path);
    void SetLook(std::shared_ptr<const Look> look);
    std::vector<ChildObject> Parts() const { return _look ? _look->Parts() : std::vector<ChildObject>(); }

protected:
    void OnCreated() override;
    void Draw(SceneBatch& batch) const override;

private:
    void MakeParts();

    std::shared_ptr<const Look> _look;
    bool _created = false;
};

}  // namespace engine
