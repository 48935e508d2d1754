#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"
#include "profile/shop/ShopState.h"
#include "ui/parts/TabScrollView.h"
#include "ui/screen/IMainScreenCtx.h"
#include "ui/window/ShortNames.h"

namespace game {

struct OffersView final : View {
    Handle<TabScrollView> Pager;
    List Cards, Points;
    Button Left, Right;
    std::vector<std::string> Strips;  // a sprite for each rarity
};
COMPONENT(OffersView, Pager, Cards, Points, Left, Right, Strips)

struct OfferView;

// The bundles that are sold once, one card at a time. It follows the finger and two arrows.
class OffersCarousel final : public framework::ADisposable {
public:
    OffersCarousel(IMainScreenCtx& main, Handle<OffersView> view);

    // From time to time, as long as the player leaves it alone.
    void TurnByItself(Scope& scope);

private:
    void ShowAvailable();
    void ShowOffer(const OfferView& card, const std::shared_ptr<ShopOffer>& offer, Scope& ofCard);
    std::int64_t Now() const;
    void Turn(int by);

    IMainScreenCtx& _main;
    Handle<OffersView> _view;
    framework::Ref<framework::CompositeDisposable> _shown = Add(Make<framework::CompositeDisposable>());
    int _count = 0;
    std::int64_t _nextTurn = 0;  // a moment of the game's clock
};

}  // namespace game
