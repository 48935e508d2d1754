/*
 * Sells the battle pass in its several kinds through one window that is given a list of deals. A
 * Deal is plain data: texts, perks, the season's field with the product, and the controller method
 * that buys it. So the three factories at the end differ only in the deals they build, and Bind
 * handles each in the same way. The window closes when the season ends or the pass status changes.
 * UseTodaysOffer stands apart: it limits offers that open by themselves to one per calendar day.
 */
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/battlepass/BattlePassController.h"
#include "profile/TimeInfo.h"
#include "profile/battlepass/BattlePassState.h"
#include "ui/offers/EndsPolitely.h"
#include "ui/screen/OffersWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using Controller = BattlePassController;
using Season = BattlePassState::Season;

// What a pass brings: a picture, and a text with a number.
struct Perk {
    const char* Icon;
    const char* Text;
    // Passed to the text in any case, so a perk without a number hands over 0.
    std::int32_t Amount = 0;

    // Icon and Text are compared as pointers, not letter by letter: equal words at different
    // addresses make unequal perks. The same goes for Title and Icon of a Deal.
    bool operator==(const Perk&) const = default;
};

// One card of the window. Product and Buy are pointers to members, so a deal can be put together
// before the season is known; Bind applies them to the current season and the controller. The two
// must belong together, or the player pays for one thing and gets another.
struct Deal {
    const char* Title;
    const char* Icon;
    bool IsBest = false;
    std::vector<Perk> Perks;
    std::string Season::*Product;
    Later<Awards> (Controller::*Buy)();

    bool operator==(const Deal&) const = default;
};

struct PassPerkView final : View {
    Picture Icon;
    engine::Handle<engine::Label> Text;
};
COMPONENT(PassPerkView, Icon, Text)

struct PassDealView final : View {
    Text Title;
    Picture Icon;
    Widget Best;
    List Perks;
    Handle<PriceButton> Buy;
};
COMPONENT(PassDealView, Title, Icon, Best, Perks, Buy)

struct PassDealsView final : View {
    Text Title, Timer;
    Picture Season;
    List Deals;
};
COMPONENT(PassDealsView, Title, Timer, Season, Deals)

constexpr Show::TimeTexts DealsTime{"battle-pass-ends-days", "battle-pass-ends-hours"};

// Sells the pass of the season, in one kind or another. It closes when one is bought.
class PassDealsContext final : public MainWindow<PassDealsView> {
public:
    PassDealsContext(IMainScreenCtx& main, std::vector<Deal> deals)
        : MainWindow(main, "views/offers/pass-deals"), _deals(std::move(deals)) {}

private:
    void OnOpen(Handle<PassDealsView> view, Scope& scope) override {
        const BattlePassState& pass = Profile().BattlePass();
        EndsPolitely(scope, Main(), pass.Available(), [this] { Close(); });
        // The season is dereferenced below, so the rest must not run without one.
        if (!pass.Available().Get()) return;
        pass.Status().SubscribeChanges(scope, [this](auto&) { Close(); });  // bought, perhaps late
        const Season& season = *pass.CurrentBattlePass().Get();
        framework::Localize(*view->Title, season.NameLocKey);
        view->Season->SetSprite(season.NameLocKey);
        Show::TimeLeft(scope, pass.EndsIn(), DealsTime, view->Timer);
        Show::List<PassDealView>(
            scope, _deals, view->Deals,
            [this, &season](const Deal& deal, auto card, auto& ofCard) { Bind(deal, season, card, ofCard); });
    }

    void Bind(const Deal& deal, const Season& season, Handle<PassDealView> card, Scope& scope) {
        framework::Localize(*card->Title, deal.Title);
        card->Icon->SetSprite(deal.Icon);
        card->Best->SetActive(deal.IsBest);
        Show::List<PassPerkView>(scope, deal.Perks, card->Perks, [](const Perk& perk, auto line, auto&) {
            line->Icon->SetSprite(perk.Icon);
            framework::Localize(*line->Text, perk.Text, perk.Amount);
        });
        // The pass is offered until it is bought, the next seasons only once.
        const bool isOnce = deal.Product == &Season::InnAppForNextSeasons;
        // The answer may come later, so it works through Self handles instead of the bare
        // pointers.
        Sell(scope, Main(), card->Buy, Price::Money(season.*deal.Product), [this, isOnce, buy = deal.Buy] {
            return (Meta().BattlePass().*buy)().Then(
                [self = framework::Self(this), main = framework::Self(&Main()),
                 isOnce](const Result<Awards>& bought) -> Result<Awards> {
                    // A success closes the window. A failure leaves it open for another try,
                    // except for the next seasons, which are offered only once.
                    if (bought || isOnce) self->Close();
                    if (!bought) return bought;
                    // Ordinary passes get a message, and so do next seasons that brought no
                    // awards. Only next seasons with awards go on to the chest.
                    if (!isOnce || bought->empty()) {
                        main->Say("pass-bought");
                        return Awards();
                    }
                    // Opened on the main screen, because this window has just been closed.
                    ChestWindow(*main, configuration::Chest::ObsidianPack, *bought, false)->Open(*main);
                    // The goods have been shown here, so the result handed back is a success with
                    // no awards in it.
                    return Awards();
                });
        });
    }

    std::vector<Deal> _deals;
};

std::vector<Perk> NormalPerks(const configuration::ConstantsTable& rules) {
    return {{"gift", "pass-perk-rewards"},
            {"energy", "pass-perk-energy", rules.BattlePassBonusEnergy},
            {"map_small", "pass-perk-events", rules.BattlePassBonusEventAttempts}};
}

std::vector<Perk> AdvancedPerks(IMainScreenCtx& main) {
    std::vector<Perk> perks = {{"film", "pass-perk-films"}, {"sparkles", "pass-perk-ability"}};
    // The number of levels is read from the present state when the window is made. At zero the
    // perk is left out; otherwise it goes first, so 10 levels give arrow-up, film, sparkles.
    const std::int32_t levels = main.GameCtx().MetaContext().State().BattlePass().LevelsInAdvanced();
    if (levels > 0) perks.insert(perks.begin(), {"arrow-up", "pass-perk-levels", levels});
    return perks;
}

}  // namespace

// Tells whether an automatic offer may be shown today, and uses it up if so. Call it last, right
// before opening the window: a true answer writes the note, and further calls that day return
// false. It compares dates, not hours, so an offer just before midnight doesn't hold back one just
// after. With no note yet the time is 0, which is another day, and the offer is allowed.
bool UseTodaysOffer(const IMainScreenCtx& main) {
    constexpr const char* LastOffer = "BP_OFFER_TS";
    engine::Platform& platform = engine::Platform::Current();
    const std::int64_t now = main.GameCtx().MetaContext().Time().Get().Timestamp();
    const auto last = engine::ParseNumber<std::int64_t>(platform.Memory.GetText(LastOffer, "0"));
    // A day to come was noted by a wrong clock.
    if (platform.Calendar.DateOf(last.value_or(now)) == platform.Calendar.DateOf(now)) return false;
    platform.Memory.SetText(LastOffer, std::to_string(now));
    return true;
}

Window<> BattlePassPurchaseWindow(IMainScreenCtx& main) {
    const auto& rules = main.GameCtx().GameConfig().Logic().Constants;
    auto all = AdvancedPerks(main);
    // The advanced pass also lists all that the normal one brings, as its first perk. The upgrade
    // below leaves this out, as its buyer already has the normal pass.
    all.insert(all.begin(), {"crown", "pass-perk-all"});
    return Make<PassDealsContext>(
        main, std::vector<Deal>{{"pass-normal", "crown", false, NormalPerks(rules), &Season::InnAppForOpen,
                                 &Controller::BuyBattlePass},
                                {"pass-advanced", "trophy", true, all, &Season::InnAppForAdvanced,
                                 &Controller::BuyAdvancedBattlePass}});
}

Window<> BattlePassUpgradeWindow(IMainScreenCtx& main) {
    return Make<PassDealsContext>(
        main, std::vector<Deal>{{"pass-advanced", "trophy", true, AdvancedPerks(main),
                                 &Season::InnAppForUpgrade, &Controller::UpgradeToAdvanced}});
}

// Its product field is what Bind recognises as the offer made once, so another deal with
// InnAppForNextSeasons would close on failure too.
Window<> NextSeasonsWindow(IMainScreenCtx& main) {
    const std::int32_t chests = main.GameCtx().GameConfig().Logic().Constants.ObsidianPackCount;
    return Make<PassDealsContext>(
        main,
        std::vector<Deal>{{"pass-next",
                           "trophy",
                           true,
                           {{"crown", "pass-perk-next"}, {"chest-obsidian", "pass-perk-chests", chests}},
                           &Season::InnAppForNextSeasons,
                           &Controller::BuyNextSeasons}});
}

const NamedWindow BattlePassPurchase("battle-pass-purchase", BattlePassPurchaseWindow);
const NamedWindow BattlePassUpgrade("battle-pass-upgrade", BattlePassUpgradeWindow);
const NamedWindow NextSeasons("next-seasons", NextSeasonsWindow);

}  // namespace game
