/*
 * Runs the screen where a chapter, a difficulty and potions are chosen before a run. The selection
 * lives in the profile, not here: buttons change it through the common controller, and the
 * subscriptions made in OnOpen call Show to redraw. Show also rebuilds _preview, which feeds the
 * hides and the rewards dialog. Start pays for the run and loads it with the chosen potions, while
 * SkipRun leads to the token dialog or, with too few tokens, to the shop.
 */
#include "ui/adventure/RaidStartWindow.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "meta/journey/IMetaCoreController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "profile/items/IInventoryState.h"
#include "profile/tavern/IWitchState.h"
#include "ui/adventure/ChapterTexts.h"
#include "ui/adventure/PotionPickerWindow.h"
#include "ui/shell/parts/LoadJourney.h"
#include "ui/shell/parts/OpenOnClick.h"

namespace game {

// Read from the profile at each call, so it can't differ from what the tabs have set.
RaidStartWindow::GameDifficulty RaidStartWindow::Difficulty() const {
    return Meta().State().ChaptersProgression().SelectedDifficulty().Get();
}

void RaidStartWindow::OnOpen(View view, framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    const auto& profile = Meta().State();
    const auto& rules = game.GameConfig().Logic().Constants;
    // Nothing else calls Show on opening, so the first drawing depends on this subscription
    // passing on the current value.
    profile.ChaptersProgression().SelectedChapter().Subscribe(
        scope, [this, view](const std::string&) { Show(*view); });
    profile.ChaptersProgression().SelectedDifficulty().SubscribeChanges(
        scope, [this, view](GameDifficulty) { Show(*view); });

    Subscribe(view->ButtonSelectRaidPrevious->Clicked, scope, [this] { SelectNeighbour(-1); });
    Subscribe(view->ButtonSelectRaidNext->Clicked, scope, [this] { SelectNeighbour(1); });
    Subscribe(view->TabNormalButton->Clicked, scope,
              [this] { Meta().Common().SelectDifficulty(GameDifficulty::Normal); });
    Subscribe(view->TabHardButton->Clicked, scope, [this] { SelectHard(); });
    // Reads _preview at the tap, so the dialog gets the amounts of the chapter shown last.
    OpenOnClick(view->ButtonRewardsPreview, scope, *this,
                [this] { return Context().CreateDialogRaidStartPreview(_preview); });
    Subscribe(view->ButtonStart->Clicked, scope, [this] { Start(); });
    profile.Inventory().Tokens().Subscribe(
        scope, [label = view->Tokens, price = rules.SkipRaidTokenPrice,
                &colours = game.GameConfig().View().UI.Colors](std::int32_t tokens) {
            label->SetText("x" + std::to_string(tokens));
            // Having exactly the price is enough: at a price of 3, two tokens are tinted negative
            // and three neutral.
            label->SetTint(tokens < price ? colours.Negative : colours.Neutral);
        });
    Subscribe(view->ButtonToken->Clicked, scope, [this] { SkipRun(); });
    BindPotions(view, scope);
}

// The witch brews them, so they come with her.
void RaidStartWindow::BindPotions(View view, framework::IDisposeProvider& scope) {
    // Has to exist before the loop and the picker use it. Both work on this one object, so what is
    // chosen in the picker shows up here as well.
    _potions = framework::Make<PotionSelection>(Context().GameCtx());
    scope.AddDisposable(_potions);
    // Matched by position; at() throws if the view has more potion blocks than there are slots.
    for (std::size_t i = 0; i < view->Potions.size(); ++i)
        BindPotion(_potions->Slots().at(i), *view->Potions[i], scope);
    OpenOnClick(view->ButtonPotionSelect, scope, *this,
                [this] { return framework::Make<PotionPickerWindow>(Context(), _potions); });
    // Only the height follows the block; the width is read back and kept.
    Meta().State().Witch().Available().Subscribe(scope, [view](bool open) {
        view->BlockPotions->SetActive(open);
        view->Dialog->SetSizeDelta(
            {view->Dialog->SizeDelta().x, open ? view->HeightWithPotions : view->HeightWithoutPotions});
    });
}

void RaidStartWindow::BindPotion(PotionSelection::Slot& slot, const RaidStartPotionCategoryUIView& view,
                                 framework::IDisposeProvider& scope) {
    const auto entry = view.PotionEntry;
    OpenOnClick(view.ButtonBuy, scope, *this, [this] { return Context().CreateDialogPotionShop(); });
    // The parameter is ignored, which lets one callback serve both a new potion in the slot and a
    // change of the counts.
    const auto show = [this, &slot, entry](auto&&) {
        const auto& potion = slot.Potion.Get();
        entry->SetActive(potion != nullptr);  // in front of the way to buy one
        if (potion) _potions->ShowPotion(*potion, *entry);
    };
    slot.Potion.Subscribe(scope, show);
    _potions->Count().SubscribeChanges(scope, show);
    slot.Selected.Subscribe(scope, [entry](bool taken) { entry->Selection->SetActive(taken); });
    // Turns the choice on or off and leaves the potion in its slot, so a second tap brings the
    // same one back.
    Subscribe(entry->Button->Clicked, scope, [&slot] { slot.Selected.Set(!slot.Selected.Get()); });
    _potions->ShowEffect(slot, scope, view.Effect);
}

void RaidStartWindow::Show(const DialogRaidStartUIView& view) {
    const auto& game = Context().GameCtx();
    const auto chapter = SelectedChapter(game);
    // Leaves the view as it was if no chapter is selected.
    if (!chapter) return;
    const auto& row = chapter->Configuration();
    const auto difficulty = Difficulty();
    const bool normal = difficulty == GameDifficulty::Normal;
    view.Raid->SetText(ChapterTitle(game, *chapter));
    view.Progression->SetText(ChapterProgress(game, *chapter, difficulty));
    view.RaidImage->SetSprite(GetRaidImage(game.GameConfig().View().UI, row.Image));
    view.EnergyRequired->SetText("x" + std::to_string(row.EnergyRequired));

    view.TabNormal->SetActive(normal);
    view.TabHard->SetActive(!normal);
    // The tab of the current difficulty shows its marker, and just the other one has a button to
    // tap.
    view.TabNormalButton->Owner().SetActive(!normal);
    view.TabHardButton->Owner().SetActive(normal);
    // One chapter available on Hard is enough to open the tab, as -1 stands for none.
    const bool hardOpen = HighestChapter(GameDifficulty::Hard) >= 0;
    view.TabHardButton->SetInteractable(hardOpen);
    view.TabHardLock->SetActive(!hardOpen);
    // The first chapter has no previous one, and the next button goes at the highest available:
    // with 3 as the highest, it shows at 2 and is gone at 3.
    view.ButtonSelectRaidPrevious->Owner().SetActive(row.Index > 0);
    view.ButtonSelectRaidNext->Owner().SetActive(row.Index < HighestChapter(difficulty));
    // Skipping needs the chapter completed on this very difficulty. The dialog is requested
    // without a callback just to ask whether it is missing.
    view.ButtonToken->Owner().SetActive(chapter->Completed(difficulty).Get() &&
                                        !Context().UseTokenUIContextDialog(nullptr)->IsMissing());

    // Must come before ShowHides, which reads the possible hides from it.
    _preview = Meta().Core().BuildRewardsPreview(row.Name, difficulty);
    ShowHides(view);
}

// The rarest first.
void RaidStartWindow::ShowHides(const DialogRaidStartUIView& view) {
    std::vector<std::shared_ptr<HidePocket>> pockets;
    for (const auto& name : _preview.PossibleHides) {
        // Names without a pocket in the inventory are dropped.
        if (const auto* pocket = Meta().State().Inventory().Hides().Find(name)) pockets.push_back(*pocket);
    }
    std::sort(pockets.begin(), pockets.end(), [](const auto& a, const auto& b) {
        const auto &first = a->Configuration(), &second = b->Configuration();
        // The name settles equal rarities, so the order doesn't depend on that of the preview.
        return first.Rarity != second.Rarity ? first.Rarity > second.Rarity : first.Name < second.Name;
    });
    Awards awards;
    for (const auto& pocket : pockets) awards.push_back(HideAward{pocket->Configuration().Name, 1});
    // Show runs again with each change of chapter or difficulty, so the previous binding is
    // released before a new one takes its place.
    _hides->Dispose();
    _hides->AddDisposable(AwardEntryPresenter::BindAwardsCollection(Context().GameCtx(), &Context(),
                                                                    view.CollectionTrophy, awards));
}

// Gives the highest index, not a count, and -1 if no chapter is available on this difficulty. Gaps
// below the highest aren't noticed.
std::int32_t RaidStartWindow::HighestChapter(GameDifficulty difficulty) const {
    std::int32_t highest = -1;
    for (const auto& [name, chapter] : Meta().State().ChaptersProgression().Chapters()) {
        if (chapter->Available(difficulty).Get()) highest = std::max(highest, chapter->Configuration().Index);
    }
    return highest;
}

// Looks through the chapters because selecting goes by name. An index that no chapter has changes
// nothing.
void RaidStartWindow::SelectIndex(std::int32_t index) {
    for (const auto& [name, chapter] : Meta().State().ChaptersProgression().Chapters()) {
        if (chapter->Configuration().Index == index)
            return Meta().Common().SelectRaid(chapter->Configuration().Name);
    }
}

void RaidStartWindow::SelectNeighbour(std::int32_t offset) {
    const auto chapter = SelectedChapter(Context().GameCtx());
    // Raises -1 to 0, since clamp needs an upper bound that isn't below the lower one.
    const std::int32_t highest = std::max(0, HighestChapter(Difficulty()));
    // At chapter 3 with 3 as the highest, a step forward gives 4 and is clamped back to 3.
    if (chapter) SelectIndex(std::clamp(chapter->Configuration().Index + offset, 0, highest));
}

void RaidStartWindow::SelectHard() {
    const auto chapter = SelectedChapter(Context().GameCtx());
    const std::int32_t highest = HighestChapter(GameDifficulty::Hard);
    if (!chapter || highest < 0) return;
    // Moves the chapter before the difficulty. From chapter 5 with 2 as the highest on Hard, it
    // selects 2 first, so Hard doesn't meet an index above its highest.
    SelectIndex(std::clamp(chapter->Configuration().Index, 0, highest));
    Meta().Common().SelectDifficulty(GameDifficulty::Hard);
}

// Takes the energy once, however often the button is tapped while the screen fades.
void RaidStartWindow::Start() {
    const auto chapter = SelectedChapter(Context().GameCtx());
    // The chapter is checked first, so a call without one doesn't set the flag.
    if (!chapter || std::exchange(_starting, true)) return;
    const auto paid = Meta().Common().StartJourney(chapter->Configuration().Name);
    if (!paid) {
        // A refused start frees the button again, so the player can retry after getting energy.
        // Other refusals end here without a dialog. After a paid start the flag stays set.
        _starting = false;
        if (paid.Why() == Refusal::NotEnoughEnergy) Context().CreateDialogEnergyUIContext()->Open(*this);
        return;
    }
    JourneyStart start;
    start.Raid = chapter->Configuration().Name;
    start.GameDifficulty = Difficulty();
    // Read when the run starts, so it includes the latest taps here and in the picker.
    start.Potions = _potions->Selected();
    LoadJourney(Context().MainMenuCtx(), std::move(start));
}

void RaidStartWindow::SkipRun() {
    const auto price = Context().GameCtx().GameConfig().Logic().Constants.SkipRaidTokenPrice;
    // With enough tokens the dialog opens on top, and this window closes through the callback.
    // Otherwise it closes at once and the player is sent to the shop.
    if (Meta().State().Inventory().Tokens().Get() >= price) {
        Context().UseTokenUIContextDialog(framework::Bound(this, [this] { Close(); }))->Open(*this);
        return;
    }
    Close();
    // Set before the tab is published, so that whoever reacts to the change already finds the
    // element to show.
    Context().Requests().SelectedShopTabElement = ShopTabElement::Tokens;
    Context().SelectedTab().SetAndPublish(MainScreenTab::Shop);
}

}  // namespace game
