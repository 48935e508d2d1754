#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/Event.h"

namespace framework {

// Base of dialogs, list rows and widgets: it holds links to what it shows and next to no logic. The layout
// file names it and fills its described members:
//
//     class ShopView final : public AUIView {
//     public:
//         engine::Handle<engine::Label> Price;
//         engine::Handle<engine::Button> Buy;
//     };
//     COMPONENT(ShopView, Price, Buy)
//
// The scene owns it; what is bound to it ends with it.
class AUIView : public engine::Component {
public:
    void SetActive(bool active) { Owner().SetActive(active); }

    bool IsDisposed() const { return _disposed; }
    [[nodiscard]] Subscription OnDisposeEvent(Action call) { return _onDispose.Subscribe(std::move(call)); }
    // Ends what is bound to the view. The scene object stays.
    void Dispose();

protected:
    void OnDestroyed() override { Dispose(); }

private:
    Event<> _onDispose;
    bool _disposed = false;
};

}  // namespace framework
