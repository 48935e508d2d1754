/*
 * Shows the outcome of a fusion. On opening, the view gets the item at its new rarity, the sources
 * at the previous one and a list of what changed; one animation then lets the sources shake, fly
 * to the result and vanish before the result, its texts and the changes appear in turn. The item
 * must already carry its new rarity, which is read from it, so the old one has to be passed in.
 * Whether that animation still runs decides what a tap on the close button does.
 */
#include "configuration/constants/Localization.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "profile/items/InventoryState.h"
#include "services/AudioSystem.h"
#include "ui/gear/ItemCell.h"
#include "ui/parts/UIFXSpawner.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/MenuWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct FuseResultView final : View {
    std::vector<Handle<ItemCell>> Sources;  // what went into it
    Handle<ItemCell> Item;
    Picture Flash, Rays;
    Text Name, RarityText, TapToCloseText;
    List Changes;
    Handle<UIFXSpawner> Stars;
    Button ButtonClose;
    float ShakeTime = 0.8f, FlyTime = 0.3f, Step = 0.3f;  // seconds
};
COMPONENT(FuseResultView, Sources, Item, Flash, Rays, Name, RarityText, TapToCloseText, Changes, Stars,
          ButtonClose, ShakeTime, FlyTime, Step)

// Three items become one. The first tap ends the animation, the next one the window.
class FuseResultContext final : public MainWindow<FuseResultView> {
public:
    FuseResultContext(IMainScreenCtx& main, std::shared_ptr<IItemState> item,
                      configuration::ItemRarity previous)
        : MainWindow(main, "views/gear/fuse-result"), _item(std::move(item)), _previous(previous) {}

private:
    void OnOpen(Handle<FuseResultView> view, Scope& scope) override {
        const auto& row = _item->Configuration();
        const auto rarity = _item->Rarity().Get();
        const auto& colour = Game().GameConfig().View().UI.RarityColors.at(rarity);
        view->Item->Show(*_item, Game());
        // The sources are drawn from the row and level of the fused item and differ from it just
        // in rarity, whatever levels they had themselves.
        for (const auto& source : view->Sources) source->Show(row, _previous, _item->Level().Get(), Game());
        framework::Localize(*view->Name, row.NameKey);
        framework::Localize(*view->RarityText, configuration::Constants::Localization::ItemRarity(rarity));
        view->RarityText->SetTint(colour);
        // Only the hue follows the rarity; the transparency set in the view stays.
        view->Rays->SetTint({glm::vec3(colour), view->Rays->Alpha()});

        std::vector<Widget> changes;
        // Gathers the rows as they are made, because Grow lets them appear one after another. The
        // callback holds a local variable by reference, so it must not run once OnOpen has
        // returned.
        Show::List<ValueChangeView>(
            scope,
            Game().ItemsComparerService().Compare(row, _previous, rarity, _item->Level().Get()).Entries,
            view->Changes, [this, &changes](const ItemComparison::Entry& change, auto row, auto&) {
                ShowChange(change, *row, Game());
                changes.push_back(&row->Owner());
            });
        _growing = Grow(*view, changes);
        scope.AddDisposable(framework::AsDisposable(_growing));
        scope.AddDisposable(Make<framework::DeferredDisposable>([view] { view->Stars->Stop(); }));
        Subscribe(view->ButtonClose->Clicked, scope,
                  [this] { _growing.IsActive() ? _growing.Complete() : Close(); });
    }

    // Puts everything into its starting state at once and returns the sequence that brings it in.
    // With the default times the sources shake until 0.8 seconds and fly until 1.1; the sound, the
    // stars and the flash follow from there.
    engine::Tween Grow(FuseResultView& view, const std::vector<Widget>& changes) const {
        const auto hide = [](engine::SceneObject& object) { object.SetLocalScale(glm::vec3(0)); };
        const auto appear = [&](engine::SceneObject& object) {
            // Hides the object while the sequence is being built, not when its turn comes, so that
            // nothing is seen before its step.
            hide(object);
            return engine::ScaleTo(object, glm::vec3(1), view.Step).SetEase(engine::Easing::OutBack);
        };
        const engine::Sequence all;
        for (const auto& source : view.Sources) {
            engine::SceneObject& object = source->Owner();
            object.SetLocalScale(glm::vec3(1));
            all.Insert(0, engine::ShakeRotation(object, view.ShakeTime, {{0, 0, 14}, 12, 60, false}));
            // The position is read now, before the flight changes it. On arrival the source has
            // shrunk to nothing and can return unseen; the handle is checked because the object
            // may be gone by then.
            const auto backHome = [object = Handle(&object), home = object.LocalPosition()] {
                if (object) object->SetLocalPosition(home);
            };
            all.Insert(view.ShakeTime, engine::MoveTo(object, view.Item->Owner().Position(), view.FlyTime)
                                           .SetEase(engine::Easing::InCubic)
                                           .OnComplete(backHome));
            all.Insert(view.ShakeTime,
                       engine::ScaleTo(object, glm::vec3(0), view.FlyTime).SetEase(engine::Easing::InCubic));
        }
        view.Flash->SetAlpha(0);
        view.TapToCloseText->SetAlpha(0);
        const auto merged = [&view, &game = Game()] {
            game.Audio().PlaySound("fuse");
            view.Stars->Emit();
        };
        all.AppendCallback(merged)
            .Append(engine::FadeTo(*view.Flash, 1, 0.08f))
            .Append(appear(view.Item->Owner()))
            .Join(appear(view.Rays->Owner()))
            .Join(engine::FadeTo(*view.Flash, 0, 0.35f))
            .Append(appear(view.Name->Owner()))
            .Join(appear(view.RarityText->Owner()));
        for (const auto& change : changes) all.Append(appear(*change));
        return all.Append(engine::FadeTo(*view.TapToCloseText, 1, view.Step)).SetRealTime();
    }

    void OnClosed() override {
        // Asks for a rating only after a result above Great. It opens over the main screen, as
        // this window is already closed.
        if (_item->Rarity().Get() > configuration::ItemRarity::Great && Game().CanShowRateUs())
            RateUsWindow(Main())->Open(Main());
    }

    std::shared_ptr<IItemState> _item;
    configuration::ItemRarity _previous;
    engine::Tween _growing;
};

}  // namespace

Window<> FuseResultWindow(IMainScreenCtx& main, std::shared_ptr<IItemState> item,
                          configuration::ItemRarity previous) {
    return Make<FuseResultContext>(main, std::move(item), previous);
}

// Opens by name with a sample item made here, not taken from the profile: the first configured row
// at Epic, shown as if fused from Rare. It needs at least one configured item.
const NamedWindow FuseResult("fuse-result", [](auto& main) {
    const auto& items = main.GameCtx().GameConfig().Logic().Items;
    const auto fused =
        std::make_shared<Item>(items.Items.begin()->second, items, framework::ReactiveProperty<bool>(true),
                               configuration::ItemRarity::Epic, 12);
    return FuseResultWindow(main, fused, configuration::ItemRarity::Rare);
});

}  // namespace game
