#pragma once
#include <string>

#include "engine/scene/SceneObject.h"
#include "framework/nodes/ASimpleNodeCtx.h"
#include "services/IWindow.h"
#include "services/IWindowContext.h"

namespace game {

// What all windows have in common, whatever they show: see AWindow.
class WindowBase : public framework::ASimpleNodeCtx {
public:
    std::shared_ptr<framework::Node> CreateCtxNode() override;

    bool IsClosing() const { return _closing; }
    // Takes the window away at once and tells its result.
    void End();
    // The player taps the screen behind it.
    void OnTappedBeside();

protected:
    WindowBase(IWindowContext& parent, std::string layout);

    virtual void Bind(engine::SceneObject& view, framework::IDisposeProvider& scope) = 0;
    // The window stands; its opening animation is over.
    virtual void OnOpened() {}
    // The player taps a button with the component ClosesWindow.
    virtual void OnCloseButton() { BeginClose(); }
    virtual void TellResult() = 0;
    // It has gone, and whoever waited knows the result.
    virtual void OnClosed() {}

    void OpenFor(framework::IDisposeProvider& owner);
    // False when it is closing already.
    bool BeginClose();
    // To be called in the constructor: it stands at once, as when it takes the place of another.
    void OpenWithoutAnimation() { _animates = false; }

    void OnDispose() override;

private:
    std::shared_ptr<framework::IDisposable> Show();

    engine::Handle<game::Windows> _windows;
    std::string _layout;
    engine::Handle<engine::SceneObject> _view;
    bool _animates = true;
    bool _binding = false;
    bool _closing = false;
};

// Base of all windows. One is a layout, a view that links to its widgets, and this context, which ties them
// to the game:
//
//     class RewardWindow final : public AWindow<RewardView> {
//     public:
//         RewardWindow(IWindowContext& context, int gems) : AWindow(context, "views/reward"), _gems(gems) {}
//
//     private:
//         void OnOpen(Handle<RewardView> view, IDisposeProvider& scope) override {
//             view->Gems->SetText(std::to_string(_gems));
//             Subscribe(view->Take->Clicked, scope, [this] { Close(); });
//         }
//         …
//     Make<RewardWindow>(level, 5)->Open(*this).Then(*this, [this](Unit) { … });
//
// The rest is done here: showing, animation (also while the game is paused), the close button, a second tap,
// hiding and ending. A layout is open at most once: who opens it again meanwhile gets an empty result at
// once. So does the opener of a window that fails while it opens, or that calls Close() in OnOpen because
// there is nothing to show.
//
// `TResult` is what the opener learns; `TContext` is the context it opens on, with all that the window needs.
template <class TView, class TResult = framework::Unit, class TContext = IWindowContext>
class AWindow : public WindowBase, public virtual IWindow<TResult> {
public:
    framework::Promise<TResult> Open(framework::IDisposeProvider& owner) override {
        const auto closed = _closed;
        OpenFor(owner);
        return closed;
    }

protected:
    AWindow(TContext& context, std::string layout)
        : WindowBase(context, std::move(layout)), _context(context) {}

    // Whatever is added to the scope ends with the window.
    virtual void OnOpen(engine::Handle<TView> view, framework::IDisposeProvider& scope) = 0;
    // Further calls, and taps on the closing window, do nothing.
    void Close(TResult result = {}) {
        if (!IsClosing()) _result = std::move(result);
        BeginClose();
    }
    TContext& Context() const { return _context; }

private:
    void Bind(engine::SceneObject& view, framework::IDisposeProvider& scope) final {
        OnOpen(view.GetComponentInChildren<TView>(), scope);
    }
    void TellResult() final { _closed.Resolve(std::move(_result)); }

    TContext& _context;
    framework::Pending<TResult> _closed;
    TResult _result{};
};

}  // namespace game
