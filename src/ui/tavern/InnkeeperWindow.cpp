/*
 * Lists the hides in the player's inventory, the rarest on top, with the place where each is found
 * and how many are owned. The rows are built once, at opening, while the counts, the timer and the
 * news badge are bound to the window's scope and follow the profile. The orders window lies over
 * this one: it is opened as soon as this one has opened, and again from the button.
 */
#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "meta/ReactiveTransforms.h"
#include "profile/items/InventoryState.h"
#include "profile/tavern/InnkeeperState.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Order.h"
#include "ui/tavern/TrophyCost.h"

namespace game {
namespace {

constexpr Show::TimeTexts NewOrdersTime{"innkeeper-orders-refresh-days", "innkeeper-orders-refresh-hours"};

struct TrophyView final : View {
    Handle<AwardEntryUIView> Cell;
    Text Name, Where, Owned;
};
COMPONENT(TrophyView, Cell, Name, Where, Owned)

struct InnkeeperView final : View {
    List Trophies;
    Text Timer;
    Button Orders;
    Handle<NotifyCounter> OrdersNews;
};
COMPONENT(InnkeeperView, Trophies, Timer, Orders, OrdersNews)

// The player's trophies and where more of them are found. The orders that they pay for open at once.
class InnkeeperContext final : public MainWindow<InnkeeperView> {
public:
    explicit InnkeeperContext(IMainScreenCtx& main) : MainWindow(main, "views/tavern/innkeeper") {
        OpenWithoutAnimation();
    }

private:
    using Trophy = std::shared_ptr<HidePocket>;

    void OnOpen(Handle<InnkeeperView> view, Scope& scope) override {
        std::vector<Trophy> trophies;
        for (const auto& [name, pocket] : Profile().Inventory().Hides()) trophies.push_back(pocket);
        // Greater puts the highest rarity first, and the stable sort leaves equals in the
        // inventory's order: rarities 1, 3, 2, 3 become 3, 3, 2, 1.
        std::ranges::stable_sort(trophies, std::greater(),
                                 [](const Trophy& one) { return one->Configuration().Rarity; });
        Show::List<TrophyView>(
            scope, trophies, view->Trophies,
            [this](const Trophy& trophy, auto row, auto& ofRow) { BindTrophy(*trophy, *row, ofRow); });
        Show::TimeLeft(scope, Profile().Innkeeper().RefreshesIn(), NewOrdersTime, view->Timer);
        Show::News(scope, Meta().Transforms().DeliverableOrders(), view->OrdersNews);
        Subscribe(view->Orders->Clicked, scope, [this] { OrdersWindow(Main())->Open(*this); });
    }
    // Waits for this window to be open, since it becomes the parent of the orders window. After
    // the player has closed that one, the Orders button brings it back.
    void OnOpened() override { OrdersWindow(Main())->Open(*this); }

    void BindTrophy(const HidePocket& trophy, const TrophyView& row, Scope& scope) {
        const auto& hide = trophy.Configuration();
        // The cell is drawn as an award of one hide; the number that the player owns goes to its
        // own text below.
        Show::Award(scope, Game(), HideAward{hide.Name, 1}, row.Cell);
        framework::Localize(*row.Name, hide.NameKey);
        framework::Localize(*row.Where, PlaceOf(configuration::RowKey(hide.Name), Game()));
        Show::Number(scope, trophy.Count(), row.Owned);
    }
};

}  // namespace

Window<> InnkeeperWindow(IMainScreenCtx& main) { return Make<InnkeeperContext>(main); }

const NamedWindow Innkeeper("innkeeper", InnkeeperWindow);

}  // namespace game
