#pragma once
// All that a window of the main menu is written with.
#include "configuration/GameConfiguration.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/ui/LocalizedText.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "ui/parts/AwardEntry.h"
#include "ui/parts/NotifyCounter.h"
#include "ui/parts/OpenOnClick.h"
#include "ui/parts/ResourcesInfo.h"
#include "ui/parts/Sell.h"
#include "ui/parts/Show.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/window/AWindow.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/ShortNames.h"

namespace game {

// Base of the windows of the main menu; see AWindow.
template <class TView, class TResult = framework::Unit>
class MainWindow : public AWindow<TView, TResult, IMainScreenCtx> {
protected:
    MainWindow(IMainScreenCtx& main, std::string layout)
        : AWindow<TView, TResult, IMainScreenCtx>(main, std::move(layout)) {}

    IMainScreenCtx& Main() const { return this->Context(); }
    IGameCtx& Game() const { return Main().GameCtx(); }
    IMetaContext& Meta() const { return Game().MetaContext(); }
    const IMetaState& Profile() const { return Meta().State(); }
    const configuration::LogicalConfiguration& Rules() const { return Game().GameConfig().Logic(); }

    // For an operation that leaves nothing more to do here. Gives its answer, so that Sell may have it:
    //     Sell(scope, Main(), view->Buy, price, [this] { return CloseAfter(Meta().Shop().BuyIt()); });
    template <class T>
    Result<T> CloseAfter(const Result<T>& answer, TResult result = {}) {
        if (answer) this->Close(std::move(result));
        return answer;
    }
    template <class T>
    Later<T> CloseAfter(const Later<T>& answer, TResult result = {}) {
        return answer.Then([self = framework::Self(this), result](const Result<T>& known) {
            return self->CloseAfter(known, result);
        });
    }
};

}  // namespace game
