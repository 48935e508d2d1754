/*
 * Moves the hero between paired portal pads. The constructor gathers the pads below pivot by their
 * Group number and gives both pads of a pair a trigger handler. Standing on one calls Request,
 * which notes the position of the other, and the next Update carries out the jump.
 */
#include "level/traps/PortalSystemContext.h"

#include <map>

#include "combat/traps/ITriggerHandler.h"

namespace game {
namespace {

constexpr float COOLDOWN = 3;  // seconds

// Asks as long as somebody stands on the pad.
class PortalTriggerHandler final : public ITriggerHandler {
public:
    explicit PortalTriggerHandler(engine::Action action) : _action(std::move(action)) {}
    void OnTriggerEnter(engine::Collider&) override {}
    void OnTriggerStay(engine::Collider&) override { _action(); }
    void OnTriggerExit(engine::Collider&) override {}

private:
    engine::Action _action;
};

}  // namespace

PortalSystemContext::PortalSystemContext(const engine::SceneObject& pivot, const PivotRefComp& hero,
                                         ILevelEffects& effects)
    : _hero(hero), _effects(effects) {
    std::vector<PortalView*> portals;
    pivot.GetComponentsInChildren(portals);
    std::map<std::int32_t, std::vector<PortalView*>> byNumber;
    for (PortalView* portal : portals) byNumber[portal->Group].push_back(portal);
    for (auto& [number, pads] : byNumber) {
        // Only exact pairs are linked; a lone pad or a set of three gets no handler.
        if (pads.size() != 2) continue;
        // Held by pointer so that the reference captured by the handlers stays valid while _groups
        // grows.
        Group& group = *_groups.emplace_back(std::make_unique<Group>());
        group.Portals = pads;
        group.ShowWhetherReady();
        const auto connect = [&](PortalView* from, PortalView* to) {
            from->SetTriggerHandler(
                std::make_shared<PortalTriggerHandler>([this, &group, to] { Request(group, *to); }));
        };
        connect(pads[0], pads[1]);
        connect(pads[1], pads[0]);
    }
}

void PortalSystemContext::Request(Group& group, const PortalView& target) {
    // Both pads share the cooldown, so the hero is not sent straight back from the pad he arrives
    // on. From 3, with updates of 0.5 seconds, requests pass again after six of them.
    if (group.Cooldown > 0) return;
    group.Cooldown = COOLDOWN;
    group.ShowWhetherReady();
    _targetPosition = target.Owner().Position();
}

void PortalSystemContext::Update(float deltaTime) {
    for (const auto& group : _groups) {
        group->Cooldown -= deltaTime;
        group->ShowWhetherReady();
    }
    // The exchange clears the request even when there is no hero, so an old jump is not made up
    // for later.
    if (const auto target = std::exchange(_targetPosition, {}); target && _hero.Val) {
        _hero.Val->SetPosition(*target);
        _effects.SpawnVisualEffect("teleport", {.Position = *target});
    }
}

void PortalSystemContext::Group::ShowWhetherReady() {
    if (std::exchange(Shining, Cooldown <= 0) == Shining) return;
    for (PortalView* portal : Portals) {
        Shining ? portal->ParticleSystem->Play() : portal->ParticleSystem->Clear();
    }
}

}  // namespace game
