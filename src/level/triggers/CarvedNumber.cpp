#include "level/triggers/CarvedNumber.h"

#include "engine/render/Figure.h"

namespace game {
namespace {

constexpr float DigitWidth = 0.3f;  // metres

}  // namespace

void CarvedNumber::SetText(std::string_view text) {
    for (const auto& digit : Owner().Children()) digit->Destroy();
    float x = -DigitWidth * float(text.size() - 1) / 2;
    for (const char digit : text) {
        if (digit >= '0' && digit <= '9') {
            const auto object = engine::SceneObject::Create(std::string(1, digit), &Owner());
            object->SetLocalPosition({x, 0, 0});
            object->AddComponent<engine::Figure>().SetLook("looks/digits/" + std::string(1, digit));
        }
        x += DigitWidth;
    }
}

}  // namespace game
