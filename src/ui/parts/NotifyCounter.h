#pragma once
#include <cstdint>
#include <optional>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/SceneObject.h"

namespace game {

// The badge on whatever has news: a mark, or a number, in its label.
class NotifyCounter final : public engine::Component {
public:
    bool Ignore1Text = false;  // shows numbers from 2 on

    // Without a count, and with 0, it is a mark.
    void Enable(std::optional<std::int32_t> count = {});
    void Disable() { Owner().SetActive(false); }

private:
    std::string _mark;  // as the layout has it
};

COMPONENT(NotifyCounter, Ignore1Text)

}  // namespace game
