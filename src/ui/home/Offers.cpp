/*
 * Keeps the strip of promotion buttons in step with the active promotions and decides which single
 * offer may pop up by itself. Bind follows one group each and calls Sort whenever its promotion
 * changes. OfferOne, called from the home page's pulse, looks for a promotion not yet popped up
 * and turns to the battle pass if there is none. UseTodaysOffer has the last word on both.
 */
#include "ui/home/Offers.h"

#include <algorithm>
#include <utility>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/view/ViewConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/IMetaContext.h"
#include "meta/shop/PromotionsController.h"
#include "profile/IMetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/idle/IdleState.h"
#include "profile/promotions/PromotionsState.h"
#include "services/IRootCtx.h"
#include "ui/parts/Show.h"
#include "ui/screen/OffersWindows.h"

namespace game {

using configuration::PromotionGroup;

namespace {

// As they stand and pop up.
constexpr PromotionGroup Groups[] = {
    PromotionGroup::Gold,        PromotionGroup::Chests, PromotionGroup::Materials, PromotionGroup::Weapon,
    PromotionGroup::StarterPack, PromotionGroup::Hero,   PromotionGroup::Hard};

}  // namespace

Offers::Offers(IMainScreenCtx& main, const Buttons& buttons, framework::IDisposeProvider& visit)
    : _main(main), _meta(main.GameCtx().MetaContext()), _buttons(buttons), _visit(visit) {
    // Button i belongs to Groups[i], here and in Sort and OfferOne, so the view's buttons must
    // follow that order. at() throws if there are fewer buttons than groups.
    for (std::size_t i = 0; i < std::size(Groups); ++i) Bind(Groups[i], buttons.at(i));
}

void Offers::Bind(PromotionGroup group, engine::Handle<SideButtonView> button) {
    const auto ofPromotion = Add(framework::Make<framework::CompositeDisposable>());
    _meta.State().Promotions().Active(group).Subscribe(
        *this, [this, button, ofPromotion](const Promotion& promotion) {
            // Drops the countdown and click of the promotion before; otherwise one click would
            // open both.
            ofPromotion->Dispose();
            // A promotion without rewards is treated like none at all.
            const bool isSound = promotion && !_meta.Promotions().GetRewards(*promotion).empty();
            button->SetActive(isSound);
            Sort();
            if (!isSound) return;
            const auto& icon = promotion->Configuration().Icon;
            if (!icon.empty())
                button->Icon->SetSprite(GetPromotionIcon(_main.GameCtx().GameConfig().View().UI, icon));
            Show::ShortTimeLeft(*ofPromotion, promotion->EndsIn(), button->Text);
            Subscribe(button->Button->Clicked, *ofPromotion, [this, promotion] { Open(promotion); });
        });
}

// Those that end first come first; the others are farther along the strip.
void Offers::Sort() {
    std::vector<std::pair<std::int64_t, std::size_t>> order;
    for (std::size_t i = 0; i < std::size(Groups); ++i) {
        const Promotion promotion = _meta.State().Promotions().Active(Groups[i]).Get();
        if (promotion) order.emplace_back(promotion->EndsIn().Get(), i);
    }
    // Longest first, because each button is then put in front of those before it. Times of 500,
    // 100 and 300 are handled as 500, 300, 100 and end up as 100, 300, 500. On a tie the earlier
    // group comes out in front.
    std::ranges::sort(order, std::greater<>());
    for (const auto& [left, place] : order) _buttons[place]->Owner().SetSiblingIndex(0);
}

void Offers::Open(const Promotion& promotion) {
    // The answer is ignored, so a player's own click opens the window even when the day's offer is
    // used up.
    UseTodaysOffer(_main);
    PromotionWindow(_main, promotion)->Open(_visit);
    _meta.Promotions().MarkAsPoppedUp(*promotion);
}

void Offers::OfferOne(bool notNow) {
    // The exchange comes first, so a call with notNow uses up the chance, too.
    if (std::exchange(_hasOffered, true) || notNow) return;
    bool& leftInPeace = _main.GameCtx().RootCtx().MenuMemory.LeftInPeace;
    // A full time reward holds offers back once; LeftInPeace remembers that beyond this object. If
    // the reward isn't full, the flag stays untouched.
    if (_meta.State().Idle().TimeRewardFull().Get() && !std::exchange(leftInPeace, true)) return;
    for (std::size_t i = 0; i < std::size(Groups); ++i) {
        // Bind shows a button only for an existing promotion with rewards, so the pointer below
        // can be used without a check.
        if (!_buttons[i]->Owner().ActiveSelf()) continue;
        const Promotion promotion = _meta.State().Promotions().Active(Groups[i]).Get();
        if (promotion->PoppedUp().Get()) continue;
        if (UseTodaysOffer(_main)) Open(promotion);
        // The first promotion not yet popped up ends the search, opened or not; the battle pass
        // has to wait.
        return;
    }
    OfferBattlePass();
}

void Offers::OfferBattlePass() {
    const BattlePassState& pass = _meta.State().BattlePass();
    // Tested before LeftInPeace, so a pass that is closed or already bought doesn't set that flag.
    const bool isOpen = pass.Available().Get() && !pass.Purchased().Get();
    // Nobody is asked the first time they look.
    if (!isOpen || !std::exchange(_main.GameCtx().RootCtx().MenuMemory.LeftInPeace, true)) return;
    if (UseTodaysOffer(_main)) BattlePassPurchaseWindow(_main)->Open(_visit);
}

}  // namespace game
