/*
 * Takes a wish through choosing, waiting and claiming, with a single button that serves all three
 * phases. The phase is not stored here but read from the profile: a selected index of zero or more
 * means chosen, and CanBeTaken means ready. A tap only changes the local _wished, and Accept is
 * what sends it to the controller. After a successful step the window closes instead of moving on
 * to the next phase, so the layout picked on opening need not change.
 */
#include <numeric>

#include "meta/common/MetaCommonController.h"
#include "meta/shop/WishRewardsController.h"
#include "profile/wishes/WishRewardState.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/OffersWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct WishCellView final : View {
    Handle<AwardEntryUIView> Award;
    engine::Handle<engine::Button> Button;
    Widget Chosen;
};
COMPONENT(WishCellView, Award, Button, Chosen)

struct WishView final : View {
    Widget Choice, Waiting;  // a star to wish upon, then what was wished for
    List Rewards;
    Handle<AwardEntryUIView> Wished;
    Text Hint, Remain, Accept;
    Button ButtonAccept;
};
COMPONENT(WishView, Choice, Waiting, Rewards, Wished, Hint, Remain, Accept, ButtonAccept)

constexpr Show::TimeTexts WishTime{"wish-rewards-ends-days", "wish-rewards-ends-hours"};

// The player wishes for one of a few gifts, waits for it, and gets it.
class WishContext final : public MainWindow<WishView> {
public:
    explicit WishContext(IMainScreenCtx& main) : MainWindow(main, "views/offers/wish") {}

private:
    const WishRewardState& Wish() const { return Profile().WishRewards(); }
    // A negative index stands for no choice yet.
    bool IsChosen() const { return Wish().SelectedRewardIndex().Get() >= 0; }
    bool IsReady() const { return Wish().CanBeTaken().Get(); }

    void OnOpen(Handle<WishView> view, Scope& scope) override {
        // Without a current wish there is nothing to bind, so this leaves before the rewards are
        // read.
        if (!Wish().CurrentWishConfig().Get()) return Close();
        const bool isChosen = IsChosen();
        view->Choice->SetActive(!isChosen);
        view->Waiting->SetActive(isChosen);
        if (isChosen) {
            // IsChosen has already ruled out a negative index, which this cast would turn into a
            // huge one.
            BindAward(Wish().Rewards()[static_cast<std::size_t>(Wish().SelectedRewardIndex().Get())],
                      view->Wished, scope);
        } else {
            ShowChoice(view, scope);
        }
        Show::TimeLeft(scope, Wish().AvailableIn(), WishTime, view->Remain);
        // Ready is tested before chosen, since a wish that can be claimed has normally been chosen
        // as well. A chosen wish that is not ready shows the timer, "wish-waiting" and the ok
        // text.
        Wish().CanBeTaken().Subscribe(scope, [this, view](bool) {
            view->Remain->Owner().SetActive(IsChosen() && !IsReady());
            framework::Localize(*view->Hint, IsReady()    ? "wish-ready"
                                             : IsChosen() ? "wish-waiting"
                                                          : "wish-choose");
            framework::Localize(*view->Accept, IsReady()    ? "dialog-stage-rewards-claim"
                                               : IsChosen() ? "dialog-wish-rewards-ok"
                                                            : "dialog-wish-rewards-confirm");
        });
        Subscribe(view->ButtonAccept->Clicked, scope, [this] { Accept(); });
    }

    void ShowChoice(Handle<WishView> view, Scope& scope) {
        // The list hands its callback an element and not a position, so the positions themselves
        // are the elements. Three rewards give 0, 1 and 2, and these are the numbers UpdateIndex
        // receives later.
        std::vector<std::size_t> places(Wish().Rewards().Count());
        std::iota(places.begin(), places.end(), 0);
        Show::List<WishCellView>(
            scope, places, view->Rewards, [this](std::size_t place, auto cell, auto& ofCell) {
                BindAward(Wish().Rewards()[place], cell->Award, ofCell);
                const auto index = static_cast<std::int32_t>(place);
                // The cells all watch the same property, so tapping one marks it and unmarks the
                // one before without the cells knowing of each other.
                _wished.Subscribe(
                    ofCell, [cell, index](std::int32_t wished) { cell->Chosen->SetActive(wished == index); });
                Subscribe(cell->Button->Clicked, ofCell, [this, index] { _wished.Set(index); });
            });
        // Keeps the button off while _wished is -1, so that Accept does not send an empty choice.
        _wished.Subscribe(scope, [button = view->ButtonAccept](std::int32_t wished) {
            button->SetInteractable(wished >= 0);
        });
    }

    // No main screen is passed, so Show::Award adds no tap of its own and a tap on a choice only
    // selects it.
    void BindAward(const std::string& reward, Handle<AwardEntryUIView> cell, Scope& scope) {
        Show::Award(scope, Game(), Meta().Common().GetAward(reward), cell);
    }

    // A refused claim or choice is explained and the window stays open for another try. While the
    // wish is still waiting neither branch applies, and the button merely closes the window.
    void Accept() {
        if (IsReady()) {
            const auto taken = Meta().WishRewards().TakeRewards();
            if (!taken) return Main().Explain(taken.Why());
            // Opened on the main screen and not in this window's scope, as this window closes
            // right afterwards.
            AwardsWindow(Main(), *taken)->Open(Main());
        } else if (!IsChosen()) {
            const auto wished = Meta().WishRewards().UpdateIndex(_wished.Get());
            if (!wished) return Main().Explain(wished.Why());
        }
        Close();
    }

    // Starts at -1, meaning nothing tapped, and lives no longer than the window: a tap that was
    // not accepted is forgotten.
    framework::ReactiveProperty<std::int32_t> _wished{-1};  // the place of what was tapped
};

}  // namespace

Window<> WishWindow(IMainScreenCtx& main) { return Make<WishContext>(main); }

const NamedWindow Wish("wish", WishWindow);

}  // namespace game
