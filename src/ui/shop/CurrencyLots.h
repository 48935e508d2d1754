/*
 * Fills the view of one currency lot. ShowBundle writes the picture and name from any rules that
 * have them, and empties the optional parts; ShowGemLot builds on it for gems. The `Buy` button is
 * left to the caller.
 */
#pragma once
#include "configuration/rules/RowKey.h"
#include "framework/ui/LocalizedText.h"
#include "profile/shop/ShopState.h"
#include "ui/parts/Sell.h"
#include "ui/parts/Show.h"
#include "ui/window/ShortNames.h"

namespace game {

// A bundle of gems or coins that is sold: `<use part="currency-lot"/>`.
struct CurrencyLotView final : View {
    Text Amount, Name, Left;
    Picture Icon;
    Widget X2;
    Handle<PriceButton> Buy;
};
COMPONENT(CurrencyLotView, Amount, Name, Left, Icon, X2, Buy)

template <class TRules>
void ShowBundle(const CurrencyLotView& view, const TRules& rules) {
    view.Icon->SetSprite(configuration::RowKey(rules.Image));
    framework::Localize(*view.Name, rules.LocalizationKey);
    view.Left->SetText("");
    view.X2->SetActive(false);
}

// ShowBundle has to come first: it hides X2, which Show::Visible then ties to the lot.
inline void ShowGemLot(Scope& scope, const CurrencyLotView& view, const HardCurrencyLot& lot) {
    ShowBundle(view, lot.Configuration());
    view.Amount->SetText(std::to_string(lot.Configuration().Value));
    Show::Visible(scope, lot.ShowX2(), view.X2);
}

}  // namespace game
