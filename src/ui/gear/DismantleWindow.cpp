/*
 * Previews the awards for taking an item apart and does it on confirmation. The window's bool
 * result tells the caller whether the item was dismantled, and on success a second window shows
 * the awards.
 */
#include "meta/items/MetaEquipmentController.h"
#include "profile/items/InventoryState.h"
#include "ui/gear/ItemCell.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct DismantleView final : View {
    Handle<ItemCell> Item;
    List Grants;
    Button ButtonContinue;
};
COMPONENT(DismantleView, Item, Grants, ButtonContinue)

// Shows what an item gives when it is taken apart, before it is.
class DismantleContext final : public MainWindow<DismantleView, bool> {
public:
    DismantleContext(IMainScreenCtx& main, std::shared_ptr<IItemState> item)
        : MainWindow(main, "views/gear/dismantle"), _item(std::move(item)) {}

private:
    void OnOpen(Handle<DismantleView> view, Scope& scope) override {
        view->Item->Show(*_item, Game());
        // Calculated output, for display; the awards that are shown after confirming come from
        // DismantleItem itself.
        Show::Awards(scope, Game(), Meta().Equipment().CalculateDismantleOutput(*_item).Awards(),
                     view->Grants);
        Subscribe(view->ButtonContinue->Clicked, scope, [this] {
            const auto output = Meta().Equipment().DismantleItem(*_item);
            // Closes on failure too, with false. The explanation or the awards window follows on
            // the main screen, since this window can no longer be their parent.
            Close(static_cast<bool>(output));
            if (!output) return Main().Explain(output.Why());
            AwardsWindow(Main(), output->Awards())->Open(Main());
        });
    }

    std::shared_ptr<IItemState> _item;
};

}  // namespace

Window<bool> DismantleWindow(IMainScreenCtx& main, std::shared_ptr<IItemState> item) {
    return Make<DismantleContext>(main, std::move(item));
}

// Opened by name, it takes the first item in the bag; an empty bag has nothing to show and yields
// null.
const NamedWindow Dismantle("dismantle", [](auto& main) -> Window<bool> {
    const auto& bag = main.GameCtx().MetaContext().State().Inventory().Items();
    return bag.Count() == 0 ? nullptr : DismantleWindow(main, bag[0]);
});

}  // namespace game
