#pragma once
#include "framework/lifetime/ADisposable.h"
#include "services/IWindow.h"
#include "ui/home/HomeView.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// The ways to the features around the chapter, each with what is new there. One is hidden while its feature
// isn't open to the player, or its window doesn't exist.
class SideButtons final : public framework::ADisposable {
public:
    // `visit` owns the windows.
    SideButtons(IMainScreenCtx& main, const HomeView& view, framework::IDisposeProvider& visit);

private:
    using Flag = framework::ReadOnlyProperty<bool>;
    using Side = engine::Handle<SideButtonView>;
    using MakeWindow = framework::Callback<Window<>()>;

    template <class TView>
    void Bind(engine::Handle<TView> side, const Flag& available, MakeWindow create);
    void BindBattlePass(engine::Handle<BattlePassView> view);
    void BindLeague(Side side);
    void BindExpeditions(const HomeView& view);
    void BindTavern(const HomeView& view);
    void BindWish(Side side);
    void BindDailyQuests(Side side);
    void BindVendor(Side side);
    Flag RaidReached(std::int32_t index) const;

    IMainScreenCtx& _main;
    IMetaContext& _meta;
    framework::IDisposeProvider& _visit;
    Flag _sells;  // not while all that fits has gathered: who comes back finds that first
};

}  // namespace game
