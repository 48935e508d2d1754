#pragma once
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "ui/window/IMainScreenCtx.h"
#include "ui/window/IPage.h"

namespace game {

// Base of the main screen's pages. Like a window, one is a layout, a view and this context:
//
//     class AdventurePage final : public APage<HomeView> {
//     public:
//         explicit AdventurePage(IMainScreenCtx& main) : APage(main, "views/home/home") {}
//
//     private:
//         void OnOpen(Handle<HomeView> view, IDisposeProvider& scope) override {
//             Subscribe(view->Play->Clicked, scope, [this] { Play(); });
//         }
//         void OnSelect(Handle<HomeView> view) override { … }
//
// All pages are filled when the menu opens and stay so, so that swiping shows them as they are.
template <class TView>
class APage : public framework::ADisposable, public virtual IPage {
public:
    void Open(engine::SceneObject& place) override {
        const auto layout = engine::Resources::Current().Load<engine::Template>(_layout);
        if (!layout) throw engine::GameError("There is no layout " + _layout);
        _view = layout->Instantiate(&place)->template GetComponentInChildren<TView>(true);
        OnOpen(_view, *this);
    }
    void Select() override {
        Leave();
        OnSelect(_view);
    }
    void Leave() override { _visit->Dispose(); }

protected:
    APage(IMainScreenCtx& main, std::string layout) : _main(main), _layout(std::move(layout)) {}

    // Once. Whatever is added to the scope ends with the menu.
    virtual void OnOpen(engine::Handle<TView> view, framework::IDisposeProvider& scope) = 0;
    // Each time the player comes here: for what was requested of the page, and for what counts as seen.
    virtual void OnSelect(engine::Handle<TView>) {}

    IMainScreenCtx& Main() const { return _main; }
    // Owns what is to end when the player goes to another page, such as windows.
    framework::IDisposeProvider& Visit() const { return *_visit; }

    void OnDispose() override { Leave(); }

private:
    IMainScreenCtx& _main;
    std::string _layout;
    engine::Handle<TView> _view;
    std::shared_ptr<framework::CompositeDisposable> _visit =
        framework::Make<framework::CompositeDisposable>();
};

}  // namespace game
