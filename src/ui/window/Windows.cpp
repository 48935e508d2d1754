#include "ui/window/Windows.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "ui/window/AWindow.h"

namespace game {

engine::Handle<engine::SceneObject> Windows::Take(const std::string& layout, WindowBase& window) {
    if (const auto last = _views[layout].window; last && last->IsClosing()) last->End();
    Lending& lending = _views[layout];
    if (lending.window) return nullptr;
    if (!lending.view) {
        const auto made = engine::Resources::Current().Load<engine::Template>(layout);
        if (!made) return nullptr;
        lending.view = made->Instantiate(&Owner());
    }
    lending.window = framework::Ref(&window);
    lending.view->SetSiblingIndex(static_cast<int>(Owner().Children().size()));
    lending.view->SetActive(true);
    return lending.view;
}

void Windows::GiveBack(const std::string& layout) {
    Lending& lending = _views[layout];
    lending.window = nullptr;
    if (lending.view) lending.view->SetActive(false);
}

bool Windows::IsOpen(const std::string& layout) const {
    const auto found = _views.find(layout);
    return found != _views.end() && found->second.window;
}

}  // namespace game
