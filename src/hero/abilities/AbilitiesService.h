#pragma once

namespace game {

// Stands in for the texts and offers of abilities.
class IAbilitiesService {
public:
    virtual ~IAbilitiesService() = default;
};

class AbilitiesService final : public IAbilitiesService {};

}  // namespace game
