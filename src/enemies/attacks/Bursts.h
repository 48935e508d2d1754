#pragma once
#include "enemies/attacks/AAttack.h"

// Attacks that wind up and then shoot a few times.
namespace game {

// Aims at the hero all the time.
class BurstAtPlayer final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
};

// Shoots at the place where the hero stood.
class BurstInPlayerZone final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;

    glm::vec3 _zone{0};
};

// Takes aim, holds still and shoots there.
class BurstInDirection : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
};

// The same; its shots turn.
class Spiral final : public BurstInDirection {
public:
    using BurstInDirection::BurstInDirection;
};

// Shoots in the same directions of the room each time.
class FixedAngle final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
};

// Lobs something to a free place near the hero.
class Pinpoint final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
};

}  // namespace game
