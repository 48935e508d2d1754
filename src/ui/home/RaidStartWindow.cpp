#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/RowKey.h"
#include "engine/ui/Greyscale.h"
#include "engine/ui/RectTransform.h"
#include "meta/common/MetaCommonController.h"
#include "meta/journey/MetaCoreController.h"
#include "meta/journey/RaidRewardsPreview.h"
#include "meta/player/PlayerComputeState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "profile/tavern/WitchState.h"
#include "ui/home/RunTexts.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/parts/LoadJourney.h"
#include "ui/parts/PotionSelection.h"
#include "ui/screen/HomeWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

// The potion of one group, or a way to get one.
struct RaidStartPotionCategoryUIView final : View {
    Handle<PotionEntryUIView> PotionEntry;
    Button ButtonBuy;
    Handle<PotionEffectUIView> Effect;
};
COMPONENT(RaidStartPotionCategoryUIView, PotionEntry, ButtonBuy, Effect)

struct RaidStartView final : View {
    Text Raid, Progression;
    Picture RaidImage;
    Button ButtonSelectRaidPrevious, ButtonSelectRaidNext;
    Widget TabNormal, TabHard;  // shown while that difficulty is chosen
    Button TabNormalButton, TabHardButton;
    Handle<engine::Greyscale> HardGrey;
    Widget TabHardLock;
    Button ButtonRewardsPreview;
    List CollectionTrophy;  // hides that may drop
    Text EnergyRequired, Tokens;
    Button ButtonStart, ButtonToken;
    Handle<engine::Greyscale> TokenGrey;

    Handle<engine::RectTransform> Dialog;
    float HeightWithoutPotions = 0, HeightWithPotions = 0;
    Widget BlockPotions;
    std::vector<Handle<RaidStartPotionCategoryUIView>> Potions;  // as the selection's slots
    Button ButtonPotionSelect;
};
COMPONENT(RaidStartView, Raid, Progression, RaidImage, ButtonSelectRaidPrevious, ButtonSelectRaidNext,
          TabNormal, TabHard, TabNormalButton, TabHardButton, HardGrey, TabHardLock, ButtonRewardsPreview,
          CollectionTrophy, EnergyRequired, Tokens, ButtonStart, ButtonToken, TokenGrey, Dialog,
          HeightWithoutPotions, HeightWithPotions, BlockPotions, Potions, ButtonPotionSelect)

// The last step before a run: which chapter, how hard, and what it may bring. What is chosen here is chosen
// on the home page, too.
class RaidStartContext final : public MainWindow<RaidStartView> {
public:
    explicit RaidStartContext(IMainScreenCtx& main) : MainWindow(main, "views/home/raid-start") {}

private:
    using View = Handle<RaidStartView>;
    using GameDifficulty = configuration::GameDifficulty;

    void OnOpen(View view, Scope& scope) override {
        const auto& game = Game();
        const auto& profile = Profile();
        const auto& rules = game.GameConfig().Logic().Constants;
        profile.ChaptersProgression().SelectedChapter().Subscribe(
            scope, [this, view](const std::string&) { Show(*view); });
        profile.ChaptersProgression().SelectedDifficulty().SubscribeChanges(
            scope, [this, view](GameDifficulty) { Show(*view); });

        profile.Idle().Energy().SubscribeChanges(
            scope, [&game, view](const EnergyState&) { ShowEnergyPrice(game, view->EnergyRequired); });

        Subscribe(view->ButtonSelectRaidPrevious->Clicked, scope, [this] { SelectNeighbour(-1); });
        Subscribe(view->ButtonSelectRaidNext->Clicked, scope, [this] { SelectNeighbour(1); });
        Subscribe(view->TabNormalButton->Clicked, scope,
                  [this] { Meta().Common().SelectDifficulty(GameDifficulty::Normal); });
        Subscribe(view->TabHardButton->Clicked, scope, [this] { SelectHard(); });
        OpenOnClick(view->ButtonRewardsPreview, scope, *this,
                    [this] { return RaidPreviewWindow(Main(), _preview); });
        Subscribe(view->ButtonStart->Clicked, scope, [this] { Start(); });
        profile.Inventory().Tokens().Subscribe(
            scope, [label = view->Tokens, grey = view->TokenGrey, price = rules.SkipRaidTokenPrice,
                    &colours = game.GameConfig().View().UI.Colors](std::int32_t tokens) {
                grey->SetValues(tokens < price ? 1 : 0,
                                tokens < price ? 0.8f : 1);  // a tap leads to the shop
                label->SetText("x" + std::to_string(tokens));
                label->SetTint(tokens < price ? colours.Negative : colours.Neutral);
            });
        Subscribe(view->ButtonToken->Clicked, scope, [this] { SkipRun(); });
        BindPotions(view, scope);
    }

    // The witch brews them, so they come with her.
    void BindPotions(View view, Scope& scope) {
        _potions = Make<PotionSelection>(Game(), Meta().Player().Abilities());
        scope.AddDisposable(_potions);
        for (std::size_t i = 0; i < view->Potions.size(); ++i)
            BindPotion(_potions->Slots().at(i), *view->Potions[i], scope);
        OpenOnClick(view->ButtonPotionSelect, scope, *this,
                    [this] { return PotionPickerWindow(Main(), _potions); });
        Profile().Witch().Available().Subscribe(scope, [view](bool open) {
            view->BlockPotions->SetActive(open);
            view->Dialog->SetSizeDelta(
                {view->Dialog->SizeDelta().x, open ? view->HeightWithPotions : view->HeightWithoutPotions});
        });
    }

    void BindPotion(PotionSelection::Slot& slot, const RaidStartPotionCategoryUIView& view, Scope& scope) {
        const auto entry = view.PotionEntry;
        OpenOnClick(view.ButtonBuy, scope, *this, [this] { return PotionShopWindow(Main()); });
        const auto show = [this, &slot, entry](auto&&) {
            const auto& potion = slot.Potion.Get();
            entry->SetActive(potion != nullptr);  // in front of the way to buy one
            if (potion) _potions->ShowPotion(*potion, *entry);
        };
        slot.Potion.Subscribe(scope, show);
        _potions->Count().SubscribeChanges(scope, show);
        slot.Selected.Subscribe(scope, [entry](bool taken) { entry->Selection->SetActive(taken); });
        Subscribe(entry->Button->Clicked, scope, [&slot] { slot.Selected.Set(!slot.Selected.Get()); });
        _potions->ShowEffect(slot, scope, view.Effect);
    }

    void Show(const RaidStartView& view) {
        const auto& game = Game();
        const auto chapter = SelectedChapter(game);
        if (!chapter) return;
        const auto& row = chapter->Configuration();
        const auto difficulty = Difficulty();
        const bool normal = difficulty == GameDifficulty::Normal;
        view.Raid->SetText(ChapterTitle(game, *chapter));
        view.Progression->SetText(ChapterProgress(game, *chapter, difficulty));
        view.RaidImage->SetSprite(GetRaidImage(game.GameConfig().View().UI, row.Image));
        ShowEnergyPrice(game, view.EnergyRequired);

        view.TabNormal->SetActive(normal);
        view.TabHard->SetActive(!normal);
        view.TabNormalButton->Owner().SetActive(!normal);
        view.TabHardButton->Owner().SetActive(normal);
        const bool hardOpen = HighestChapter(GameDifficulty::Hard) >= FirstChapter();
        view.HardGrey->SetValues(hardOpen ? 0 : 1, hardOpen ? 1 : 0.8f);  // a tap says when it opens
        view.TabHardLock->SetActive(!hardOpen);
        view.ButtonSelectRaidPrevious->Owner().SetActive(row.Index > FirstChapter());
        view.ButtonSelectRaidNext->Owner().SetActive(row.Index < HighestChapter(difficulty));
        view.ButtonToken->Owner().SetActive(chapter->Completed(difficulty).Get());

        _preview = Meta().Core().BuildRewardsPreview(row.Name, difficulty);
        ShowHides(view);
    }

    // The rarest first.
    void ShowHides(const RaidStartView& view) {
        std::vector<std::shared_ptr<HidePocket>> pockets;
        for (const auto& name : _preview.PossibleHides) {
            if (const auto* pocket = Profile().Inventory().Hides().Find(name)) pockets.push_back(*pocket);
        }
        std::sort(pockets.begin(), pockets.end(), [](const auto& a, const auto& b) {
            const auto &first = a->Configuration(), &second = b->Configuration();
            return first.Rarity != second.Rarity ? first.Rarity > second.Rarity : first.Name < second.Name;
        });
        Awards awards;
        for (const auto& pocket : pockets) awards.push_back(HideAward{pocket->Configuration().Name, 1});
        _hides->Dispose();
        Show::Awards(*_hides, Game(), awards, view.CollectionTrophy);
    }

    void SelectNeighbour(std::int32_t offset) {
        const auto chapter = SelectedChapter(Game());
        const std::int32_t first = FirstChapter(), highest = std::max(first, HighestChapter(Difficulty()));
        if (chapter) SelectIndex(std::clamp(chapter->Configuration().Index + offset, first, highest));
    }

    void SelectHard() {
        const auto chapter = SelectedChapter(Game());
        const std::int32_t highest = HighestChapter(GameDifficulty::Hard);
        if (highest < FirstChapter()) return ExplainHard();
        if (!chapter) return;
        SelectIndex(std::clamp(chapter->Configuration().Index, FirstChapter(), highest));
        Meta().Common().SelectDifficulty(GameDifficulty::Hard);
    }

    // Names the chapter that is still to be finished before the first one opens on Hard.
    void ExplainHard() const {
        const auto& chapters = Profile().ChaptersProgression().Chapters();
        for (const auto& [name, chapter] : chapters) {
            const auto& conditions = chapter->Configuration().HardConditions;
            if (chapter->Configuration().Index < FirstChapter() || !conditions) continue;
            for (const auto& condition : *conditions) {
                const auto* needed = chapters.Find(configuration::RowKey(condition.Raid));
                if (!needed || (*needed)->Completed(condition.Mode).Get()) continue;
                const auto number = ChapterNumber(Game(), (*needed)->Configuration().Index);
                return Main().Refuse("dialog-raids-requirements", std::to_string(number));
            }
        }
        Main().Explain(Refusal::Unavailable);
    }

    // Those before it, such as the tutorial, aren't played again.
    std::int32_t FirstChapter() const { return Rules().Constants.ABWorkaroundSkipRaids; }

    // The highest chapter that can be played so; -1 when there is none.
    std::int32_t HighestChapter(GameDifficulty difficulty) const {
        const auto last = Profile().ChaptersProgression().LastAvailable(difficulty);
        return last ? last->Configuration().Index : -1;
    }

    void SelectIndex(std::int32_t index) {
        for (const auto& [name, chapter] : Profile().ChaptersProgression().Chapters()) {
            if (chapter->Configuration().Index == index)
                return Meta().Common().SelectRaid(chapter->Configuration().Name);
        }
    }

    // Takes the energy once, however often the button is tapped while the screen fades.
    void Start() {
        const auto chapter = SelectedChapter(Game());
        if (!chapter || _starting) return;
        if (Profile().Idle().Energy().Get().Current < chapter->Configuration().EnergyRequired)
            return void(EnergyWindow(Main())->Open(*this));
        _starting = true;
        JourneyStart start;
        start.Raid = chapter->Configuration().Name;
        start.GameDifficulty = Difficulty();
        start.Potions = _potions->Selected();
        LoadJourney(Main(), start, [self = framework::Self(this), start] {
            self->_starting = false;
            return self->Meta().Common().StartJourney(start.Raid, start.GameDifficulty);
        });
    }

    void SkipRun() {
        const auto price = Game().GameConfig().Logic().Constants.SkipRaidTokenPrice;
        if (Profile().Inventory().Tokens().Get() >= price) {
            UseTokenWindow(Main(), framework::Bound(this, [this] { Close(); }))->Open(*this);
            return;
        }
        Close();
        Main().Requests().SelectedShopTabElement = ShopTabElement::Tokens;
        Main().SelectedTab().SetAndPublish(MainScreenTab::Shop);
    }

    GameDifficulty Difficulty() const { return Profile().ChaptersProgression().SelectedDifficulty().Get(); }

    std::shared_ptr<PotionSelection> _potions;
    RaidRewardsPreview _preview;
    framework::Ref<framework::CompositeDisposable> _hides =
        Add(Make<framework::CompositeDisposable>());  // those of the chapter
    bool _starting = false;
};

}  // namespace

Window<> RaidStartWindow(IMainScreenCtx& main) { return Make<RaidStartContext>(main); }

const NamedWindow RaidStart("raid-start", RaidStartWindow);

}  // namespace game
