#pragma once

namespace game {

// Tells the social network that the game is being played.
class SocialService {
public:
    SocialService() { Initialize(true); }

    // At the start, and whenever the player comes back.
    void Initialize(bool sendActivated) const;
};

}  // namespace game
