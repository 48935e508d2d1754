/*
 * Hits whoever stands in one of several triggers, again after each period. All triggers report to
 * one shared list of victims, which counts the contacts of each collider, while OnUpdate() runs
 * down the timeouts and deals the hits. Disposal takes the list away from the triggers that still
 * exist.
 */
#include "combat/traps/TriggerDamageSys.h"

#include <algorithm>

#include "engine/physics/Collider.h"

namespace game {

// Who stands in a trigger now.
class TriggerDamageSys::Victims final : public ITriggerHandler {
public:
    struct Victim {
        std::int32_t Collider;  // id
        engine::Handle<HitHandler> Target;
        float Timeout = 0;  // seconds to the next hit
        int Contacts = 1;   // saws may cross
    };

    explicit Victims(HitHandlerCache& hitHandlers) : _hitHandlers(hitHandlers) {}

    // Hits may bring others in and out meanwhile.
    void Update(float deltaTime, float period, const HitInfo& hit) {
        // Entries are removed only here, before the loop; the reports that a hit may cause just
        // append or change a count, so the indices below stay valid.
        std::erase_if(_victims, [](const Victim& victim) { return victim.Contacts == 0 || !victim.Target; });
        // The count is fixed beforehand, so whoever is added during a hit waits for the next
        // update.
        for (std::size_t i = 0, count = _victims.size(); i < count; ++i) {
            _victims[i].Timeout -= deltaTime;
            if (_victims[i].Timeout > 0 || _victims[i].Contacts == 0) continue;
            // Adding keeps the remainder: with a period of 0.5 s, a timeout of -0.02 becomes 0.48.
            _victims[i].Timeout += period;
            // The handle is copied because a hit may make the vector grow and move its entries.
            if (const auto target = _victims[i].Target) target->Hit(hit);
        }
    }

private:
    void OnTriggerEnter(engine::Collider& other) override {
        // A second trigger only raises the count, so two crossing saws don't hurt twice as often.
        if (Victim* victim = Find(other)) {
            ++victim->Contacts;
        } else if (HitHandler* target = _hitHandlers.GetHitHandler(other)) {
            _victims.push_back({other.Id(), target});
        }
    }
    void OnTriggerStay(engine::Collider&) override {}
    void OnTriggerExit(engine::Collider& other) override {
        if (Victim* victim = Find(other)) --victim->Contacts;
    }
    Victim* Find(const engine::Collider& collider) {
        const auto found = std::ranges::find_if(_victims, [&](const Victim& victim) {
            // An entry without contacts is finished. Whoever comes back before it is removed gets
            // a new one, with a timeout of 0.
            return victim.Collider == collider.Id() && victim.Contacts > 0;
        });
        return found == _victims.end() ? nullptr : &*found;
    }

    HitHandlerCache& _hitHandlers;
    std::vector<Victim> _victims;
};

TriggerDamageSys::TriggerDamageSys(HitHandlerCache& hitHandlers,
                                   const std::vector<TriggerHandler*>& damageTriggers, float period,
                                   std::int32_t damage)
    : _damageTriggers(damageTriggers.begin(), damageTriggers.end()),
      _victims(std::make_shared<Victims>(hitHandlers)),
      _period(period),
      _hitInfo(damage, DamageType::Collision, DamageElement::Physical) {
    for (const auto& trigger : _damageTriggers) trigger->SetTriggerHandler(_victims);
}

void TriggerDamageSys::OnUpdate(float deltaTime) {
    if (!IsDisposed()) _victims->Update(deltaTime, _period, _hitInfo);
}

void TriggerDamageSys::OnDispose() {
    for (const auto& trigger : _damageTriggers) {
        if (trigger) trigger->SetTriggerHandler(nullptr);
    }
}

}  // namespace game
