/*
 * Compares the health with the values last shown and redraws the bar when they differ. In the
 * other frames the trail shrinks towards the front, fast at first and then ever slower.
 */
#include "combat/feedback/HpBarSys.h"

#include <algorithm>
#include <string>

namespace game {
namespace {

constexpr float BORDER_SPEED = 1.25f;  // share of the remaining way that the trail goes in a second

}  // namespace

Activity HpBarSys::StartHpBarActivity(engine::Handle<HpBarViewV2> view, std::shared_ptr<HealthComp> health) {
    if (!view || !health) return nullptr;
    HpBarAct act{view, std::move(health)};
    act.Show();
    // Show only ever raises the trail. A view whose trail stood higher would begin by showing a
    // loss that never happened.
    view->UpdateTrail(view->ValueFront());
    return _activities.Start(std::move(act));
}

void HpBarSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](HpBarAct& act) { act.Update(deltaTime); });
}

void HpBarAct::Update(float deltaTime) {
    if (Health->Hp() != Hp || Health->MaxHp() != MaxHp) return Show();
    const float front = View->ValueFront(), trail = View->ValueTrail();
    // With the trail at 1, the front at 0.5 and a frame of 0.1 s, the share is 0.125 and the trail
    // goes to 0.9375. The min keeps a long frame from carrying it past the front.
    if (trail > front) View->UpdateTrail(trail + (front - trail) * std::min(deltaTime * BORDER_SPEED, 1.0f));
}

void HpBarAct::Show() {
    Hp = Health->Hp();
    MaxHp = Health->MaxHp();
    View->UpdateText(std::to_string(Hp));
    // A maximum of 0 gives an empty bar instead of a division by zero.
    View->UpdateFront(MaxHp > 0 ? static_cast<float>(Hp) / static_cast<float>(MaxHp) : 0);
    // After healing the front may have passed the trail, which must not be the shorter one.
    if (View->ValueTrail() < View->ValueFront()) View->UpdateTrail(View->ValueFront());
}

}  // namespace game
