#include "ui/parts/UIFXSpawner.h"

#include <cmath>

#include "engine/scene/Frame.h"
#include "engine/scene/Template.h"
#include "engine/services/Platform.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/Picture.h"
#include "engine/ui/UiTweens.h"

namespace game {

void UIFXSpawner::Emit() {
    _emitting = true;
    _due = 0;
}

void UIFXSpawner::Stop() {
    _emitting = false;
    for (const auto& particle : std::exchange(_particles, {})) particle.Complete();
}

// At most one in a frame; after a hitch the others follow in the next ones.
void UIFXSpawner::OnUpdate(float) {
    if (!_emitting) return;
    _due -= engine::Frame::Current().RealDeltaTime();
    if (_due > 0) return;
    _due += 1 / EmissionRate;
    Spawn();
}

void UIFXSpawner::Spawn() {
    engine::IRandom& random = *engine::Platform::Current().Random;
    const float angle = random.Range(0.0f, 6.2831853f), radius = random.Range(SpawnRadius.x, SpawnRadius.y);
    const float duration = random.Range(Duration.x, Duration.y);
    const auto piece = engine::Template::Copy(*Particle, &Owner());
    piece->SetActive(true);
    piece->SetLocalPosition({std::cos(angle) * radius, std::sin(angle) * radius, 0});
    piece->SetLocalScale(glm::vec3(0));
    auto& picture = *piece->GetComponent<engine::Picture>();
    picture.SetAlpha(0);
    const glm::vec3 scale(random.Range(InitialScale.x, InitialScale.y));
    std::erase_if(_particles, [](const engine::Tween& tween) { return !tween.IsActive(); });
    _particles.push_back(engine::Sequence()
                             .Append(engine::FadeTo(picture, 1, duration / 2))
                             .Insert(0, engine::ScaleTo(*piece, scale, duration))
                             .Insert(duration / 2, engine::FadeTo(picture, 0, duration / 2))
                             .SetRealTime()
                             .OnComplete([piece] {
                                 if (piece) piece->Destroy();
                             }));
}

}  // namespace game
