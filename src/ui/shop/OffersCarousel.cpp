#include "ui/shop/OffersCarousel.h"

#include "meta/shop/MetaShopController.h"
#include "meta/shop/PreviousPrice.h"
#include "profile/TimeInfo.h"
#include "services/IShopService.h"
#include "services/ProductCostInfo.h"
#include "ui/parts/AwardWords.h"
#include "ui/window/MainWindow.h"

namespace game {
struct OfferView final : View {
    Picture Strip;  // in the colour of its rarity
    Text Title, Description, Before;
    List Contents;
    Handle<PriceButton> Buy;
};
COMPONENT(OfferView, Strip, Title, Description, Before, Contents, Buy)

namespace {

struct OfferPointView final : View {
    Widget Selected;
};
COMPONENT(OfferPointView, Selected)

constexpr std::int64_t Period = 5, Rest = 10;  // seconds until it turns by itself, and after the player did

}  // namespace

OffersCarousel::OffersCarousel(IMainScreenCtx& main, Handle<OffersView> view) : _main(main), _view(view) {
    Subscribe(view->Left->Clicked, *this, [this] { Turn(-1); });
    Subscribe(view->Right->Clicked, *this, [this] { Turn(1); });
    view->Pager->ToIndex().Subscribe(*this, [this](int) { _nextTurn = Now() + Rest; });
    for (const auto& offer : main.GameCtx().MetaContext().State().Shop().Offers()) {
        offer->Available().SubscribeChanges(*this, [this](bool) { ShowAvailable(); });
    }
    ShowAvailable();
}

std::int64_t OffersCarousel::Now() const { return _main.GameCtx().MetaContext().Time().Get().Timestamp(); }

void OffersCarousel::TurnByItself(Scope& scope) {
    _nextTurn = Now() + Period;
    _main.GameCtx().MetaContext().Time().Subscribe(scope, [this](const TimeInfo& now) {
        if (now.Timestamp() < _nextTurn || _view->Pager->IsHeld()) return;
        Turn(1);
        _nextTurn = now.Timestamp() + Period;
    });
}

void OffersCarousel::Turn(int by) {
    if (_count > 0) _view->Pager->SetTab((_view->Pager->ToIndex().Get() + by + _count) % _count);
}

void OffersCarousel::ShowAvailable() {
    _shown->Dispose();
    std::vector<std::shared_ptr<ShopOffer>> offers;
    std::vector<int> points;
    for (const auto& offer : _main.GameCtx().MetaContext().State().Shop().Offers()) {
        if (!offer->Available().Get()) continue;
        points.push_back(static_cast<int>(offers.size()));
        offers.push_back(offer);
    }
    _count = static_cast<int>(offers.size());
    _view->SetActive(_count > 0);
    for (const auto& arrow : {_view->Left, _view->Right}) arrow->Owner().SetActive(_count > 1);

    Show::List<OfferView>(*_shown, offers, _view->Cards, [this](const auto& offer, auto card, Scope& ofCard) {
        ShowOffer(*card, offer, ofCard);
    });
    _view->Pager->Rebuild();
    Show::List<OfferPointView>(*_shown, points, _view->Points, [this](int index, auto point, Scope& ofPoint) {
        _view->Pager->ToIndex().Subscribe(
            ofPoint, [point, index](int shown) { point->Selected->SetActive(shown == index); });
    });
}

void OffersCarousel::ShowOffer(const OfferView& card, const std::shared_ptr<ShopOffer>& offer,
                               Scope& ofCard) {
    const IGameCtx& game = _main.GameCtx();
    const auto& row = offer->Configuration();
    const Awards contents = game.MetaContext().Shop().GetRewards(*offer);
    framework::Localize(*card.Title, row.Name);
    card.Strip->SetSprite(_view->Strips.at(std::min(std::size_t(row.Rarity), _view->Strips.size() - 1)));
    card.Description->SetText(InWords(game, contents));
    Show::Awards(ofCard, game, contents, card.Contents, &_main);
    card.Before->Owner().SetActive(!offer->IsFree());
    if (!offer->IsFree()) {
        game.ShopService().GetCost(offer->CostInApp()).Subscribe(ofCard, [before = card.Before](auto& cost) {
            if (cost) before->SetText(cost->Write(PreviousOfferPrice(cost->Price)));
        });
    }
    Sell(ofCard, _main, card.Buy, offer->IsFree() ? Price() : Price::Money(offer->CostInApp()),
         [this, offer] {
             _nextTurn = Now() + Rest;
             return _main.GameCtx().MetaContext().Shop().PurchaseOfferPack(*offer);
         });
}

}  // namespace game
