/*
 * The entrance to the innkeeper and the witch, with a news badge for each. OnOpen binds the
 * witch's corner to her availability, so it can change from locked to open while the window is
 * shown, and connects the two buttons to their windows. The tavern has music of its own: it starts
 * in OnOpen, and OnClosed goes back to that of the menu.
 */
#include "meta/ReactiveTransforms.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/tavern/WitchState.h"
#include "services/AudioSystem.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/screen/TavernWindows.h"
#include "ui/tavern/Order.h"

namespace game {
namespace {

struct TavernView final : View {
    Button Innkeeper, Witch;
    Handle<NotifyCounter> InnkeeperNews, WitchNews;
    Widget WitchPlace, WitchLock;
    Text WitchLockText;
};
COMPONENT(TavernView, Innkeeper, Witch, InnkeeperNews, WitchNews, WitchPlace, WitchLock, WitchLockText)

// The tavern: the innkeeper behind his bar and, later, the witch in her corner.
class TavernContext final : public MainWindow<TavernView> {
public:
    explicit TavernContext(IMainScreenCtx& main) : MainWindow(main, "views/tavern/tavern") {
        OpenWithoutAnimation();
    }

private:
    void OnOpen(Handle<TavernView> view, Scope& scope) override {
        Game().Audio().PlayHunterHouseMusic();
        const auto& witch = Profile().Witch();
        // Place and button appear together and the lock is their opposite, so the witch cannot be
        // tapped while she is locked.
        witch.Available().Subscribe(scope, [view](bool here) {
            view->WitchPlace->SetActive(here);
            view->Witch->Owner().SetActive(here);
            view->WitchLock->SetActive(!here);
        });
        // The chapter before hers; the rules count from 1.
        framework::Localize(*view->WitchLockText, "dialog-raids-requirements",
                            ChapterNumber(Game(), Rules().Constants.WitchUnlocksWithRaid - 2));
        Show::News(scope, Meta().Transforms().DeliverableOrders(), view->InnkeeperNews);
        Show::News(scope, witch.NewRecipes(), view->WitchNews);
        Subscribe(view->Innkeeper->Clicked, scope, [this] { InnkeeperWindow(Main())->Open(*this); });
        Subscribe(view->Witch->Clicked, scope, [this] { WitchWindow(Main())->Open(*this); });

        // Whoever has found the way needs no hint.
        Meta().Tutorial().Reach(TutorialStep::TutorialTavernViewed);
        // Asked once, at opening: if she arrives while the window is open, this step is reached at
        // the next visit.
        if (witch.Available().Get()) Meta().Tutorial().Reach(TutorialStep::TutorialWitchViewed);
    }
    void OnClosed() override { Game().Audio().PlayMenuMusic(); }
};

}  // namespace

Window<> TavernWindow(IMainScreenCtx& main) { return Make<TavernContext>(main); }

const NamedWindow Tavern("tavern", TavernWindow);

}  // namespace game
