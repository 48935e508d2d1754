#pragma once
#include "engine/scene/Handle.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/lifetime/DeferredDisposable.h"

namespace framework {

// Ties one view at a time to state:
//
//     class GemsPresenter final : public APresenter<CounterView> {
//     public:
//         explicit GemsPresenter(Wallet& wallet) : _wallet(wallet) {}
//
//     protected:
//         void OnBind(engine::Handle<CounterView> view, IDisposeProvider& scope) override {
//             _wallet.Gems().Subscribe(scope, [view](int gems) { view->Show(gems); });
//             Subscribe(view->Add->Clicked, scope, [this] { _wallet.OpenShop(); });
//         }
//     …
//     Add(Make<GemsPresenter>(wallet)->Bind(view));
//
// Whatever is added to the scope ends with the binding: by its handle, by the next Bind, or with the view.
template <class TView>
class APresenter : public virtual IDisposable {
public:
    // The handle keeps the presenter. It ends whatever view is bound when it is disposed.
    [[nodiscard]] std::shared_ptr<IDisposable> Bind(engine::Handle<TView> view) {
        Dispose();
        const auto scope = _scope = Make<CompositeDisposable>();
        OnBind(view, *scope);
        if (scope != _scope || !view || view->IsDisposed()) {
            scope->Dispose();  // it came to its end while it was being wired
        } else {
            scope->AddDisposable(view->OnDisposeEvent([scope = scope.get()] { scope->Dispose(); }));
        }
        return Make<DeferredDisposable>([self = Self(this)] { self->Dispose(); });
    }
    void Dispose() override {
        if (const auto scope = std::exchange(_scope, nullptr)) scope->Dispose();
    }

protected:
    virtual void OnBind(engine::Handle<TView> view, IDisposeProvider& scope) = 0;

private:
    std::shared_ptr<CompositeDisposable> _scope;
};

}  // namespace framework
