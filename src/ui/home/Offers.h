#pragma once
#include "framework/lifetime/ADisposable.h"
#include "profile/promotions/PromotionEntryState.h"
#include "ui/home/HomeView.h"
#include "ui/screen/IMainScreenCtx.h"

namespace game {

// The promotions on the home page: a button for each one that is on. Each opens once by itself, but no more
// than one a day, so that nobody has to clear a pile of them away, and none on a day on which the player has
// looked at one. When all have been seen, it is the battle pass's turn.
class Offers final : public framework::ADisposable {
public:
    using Buttons = std::vector<engine::Handle<SideButtonView>>;

    // `visit` owns the windows.
    Offers(IMainScreenCtx& main, const Buttons& buttons, framework::IDisposeProvider& visit);

    // The player has come to the page: something may pop up again.
    void Begin() { _hasOffered = false; }
    // Opens a window that is due, if there is one and none was in this visit. Nothing else may be open.
    // notNow: the player has heard enough; it waits for the next visit.
    void OfferOne(bool notNow);

private:
    using Promotion = std::shared_ptr<PromotionEntryState>;

    void Bind(configuration::PromotionGroup group, engine::Handle<SideButtonView> button);
    void Sort();
    void Open(const Promotion& promotion);
    void OfferBattlePass();

    IMainScreenCtx& _main;
    IMetaContext& _meta;
    Buttons _buttons;
    framework::IDisposeProvider& _visit;
    bool _hasOffered = false;  // in this visit
};

}  // namespace game
