#pragma once
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "services/IGameCtx.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/screen/IPage.h"

namespace game {

// The time that the player spends on a page, as an owner.
class PageVisit final : public virtual framework::IBaseDisposable,
                        public virtual framework::IDisposeProvider {
public:
    void Begin() { _lasts = true; }
    void End() {
        _lasts = false;
        _things->Dispose();
    }

    void AddDisposable(std::shared_ptr<framework::IDisposable> thing) override {
        if (_lasts) _things->AddDisposable(std::move(thing));
    }
    bool IsDisposed() const override { return !_lasts; }
    void Dispose() override { End(); }

private:
    bool _lasts = false;
    std::shared_ptr<framework::CompositeDisposable> _things =
        framework::Make<framework::CompositeDisposable>();
};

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
        _visit->End();
        _visit->Begin();
        OnSelect(_view);
    }
    void Leave() override { _visit->End(); }

protected:
    APage(IMainScreenCtx& main, std::string layout) : _main(main), _layout(std::move(layout)) {}

    // Once. Whatever is added to the scope ends with the menu.
    virtual void OnOpen(engine::Handle<TView> view, framework::IDisposeProvider& scope) = 0;
    // Each time the player comes here: for what was requested of the page, and for what counts as seen.
    virtual void OnSelect(engine::Handle<TView>) {}

    IMainScreenCtx& Main() const { return _main; }
    IGameCtx& Game() const { return Main().GameCtx(); }
    IMetaContext& Meta() const { return Game().MetaContext(); }
    const IMetaState& Profile() const { return Meta().State(); }
    // Owns what is to end when the player goes to another page, such as windows. Meanwhile it takes nothing:
    // an answer that comes too late opens no window over another page.
    framework::IDisposeProvider& Visit() const { return *_visit; }

    void OnDispose() override { Leave(); }

private:
    IMainScreenCtx& _main;
    std::string _layout;
    engine::Handle<TView> _view;
    std::shared_ptr<PageVisit> _visit = framework::Make<PageVisit>();
};

}  // namespace game
