#pragma once
#include "engine/audio/Mixer.h"

namespace engine {

// Lets the system's loudspeaker play the mix. Throws GameError when there is none.
class Loudspeaker final : public Mixer {
public:
    Loudspeaker();
    ~Loudspeaker() override;

private:
    std::uint32_t _device = 0;
};

}  // namespace engine
