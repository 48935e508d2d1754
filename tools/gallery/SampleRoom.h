#pragma once

// Fills the scene tree with a lit room full of figures, projectiles and effects.
class SampleRoom {
public:
    SampleRoom();
    // Moves everything on; seconds.
    void Step(float seconds);
};
