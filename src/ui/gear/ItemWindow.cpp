/*
 * Shows one item with its level, its main characteristic, its abilities and what higher rarities
 * would add. For an item the player owns it also offers to wear it and to upgrade it; for any
 * other it leads to where such an item can be got. What depends on the level is written by
 * ShowLevel, at opening and again after each upgrade, while the costs follow the profile through
 * subscriptions. Putting on and taking off is left to an action handed in by the caller.
 */
#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Colour.h"
#include "engine/core/Format.h"
#include "engine/tween/SceneTweens.h"
#include "framework/services/ILocalizationService.h"
#include "meta/ReactiveTransforms.h"
#include "meta/items/ItemsComparerService.h"
#include "meta/items/MetaEquipmentController.h"
#include "meta/shop/MetaShopController.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/CountAlike.h"
#include "services/AudioSystem.h"
#include "ui/gear/ItemCell.h"
#include "ui/parts/AwardInformation.h"
#include "ui/parts/Purchase.h"
#include "ui/screen/GearWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using configuration::ItemRarity;
namespace Texts = configuration::Constants::Localization;

// Something that the item brings, or would at another rarity.
struct ItemStatView final : View {
    Picture Rarity;
    Text Description, RarityText;
};
COMPONENT(ItemStatView, Rarity, Description, RarityText)

struct ItemView final : View {
    Text Name, RarityText, Level, Characteristic, Description;
    Picture Glow, LevelBar;
    Handle<ItemCell> Item;
    Widget FuseNotice;
    List StatsLayout;

    Button Find;
    // ShowCost shows either UpgradeAvailable or UpgradeUnavailable, depending on whether the
    // controller allows an upgrade at all, not on whether it can be paid.
    Widget Actions, MaterialRow, UpgradeAvailable, UpgradeUnavailable, UpgradePaid;
    Picture MaterialSprite;
    Text MaterialCost, SoftCost;
    Button ButtonEquip, ButtonUnequip, ButtonUpgrade;
    Widget TutorialMark, TutorialUpgradeMark;
    Handle<ResourcesInfoView> Resources;
};
COMPONENT(ItemView, Name, RarityText, Level, Characteristic, Description, Glow, LevelBar, Item, FuseNotice,
          StatsLayout, Find, Actions, MaterialRow, UpgradeAvailable, UpgradeUnavailable, UpgradePaid,
          MaterialSprite, MaterialCost, SoftCost, ButtonEquip, ButtonUnequip, ButtonUpgrade, TutorialMark,
          TutorialUpgradeMark, Resources)

// All about one item. The player's own can be improved, put on and taken off.
class ItemContext final : public MainWindow<ItemView> {
public:
    ItemContext(IMainScreenCtx& main, std::shared_ptr<IItemState> item, framework::Action wear)
        : MainWindow(main, "views/gear/item"), _item(std::move(item)), _wear(std::move(wear)) {}

private:
    // One row of the list. The condition names the rarity that it takes, and is empty for what the
    // item brings now.
    struct Stat {
        ItemRarity rarity;
        std::string text, condition;
        bool grows = false;  // with the item's level

        bool operator==(const Stat&) const = default;
    };

    void OnOpen(Handle<ItemView> view, Scope& scope) override {
        _view = view;
        framework::Localize(*view->Name, _item->Configuration().NameKey);
        framework::Localize(*view->Description, _item->Configuration().DescriptionKey);
        const ItemRarity rarity = _item->Rarity().Get();
        const auto& colour = Ui().RarityColors.at(rarity);
        framework::Localize(*view->RarityText, Texts::ItemRarity(rarity));
        view->RarityText->SetTint(colour);
        view->Glow->SetTint({glm::vec3(colour), view->Glow->Alpha()});
        // Three alike are what a fusion takes, so the notice appears from the third one on.
        view->FuseNotice->SetActive(
            CountAlike(Profile(), _item->Configuration().Name, _item->Rarity().Get()) >= 3);
        Show::List<ItemStatView>(scope, Stats(), view->StatsLayout,
                                 [this](const Stat& stat, auto row, auto&) {
                                     // Stats marks at most one entry this way. Its text is kept at
                                     // hand because an upgrade changes the number in it, and
                                     // ShowLevel rewrites it without building the list again.
                                     if (stat.grows) _characteristicThen = row->Description;
                                     row->Rarity->SetSprite(Ui().RaritySprites.at(stat.rarity).Get());
                                     row->Description->SetText(stat.text);
                                     row->RarityText->SetText(stat.condition);
                                     row->RarityText->Owner().SetActive(!stat.condition.empty());
                                 });
        ShowLevel();
        // Find and the actions exclude each other: one is for items the player lacks, the other
        // for those in the bag or worn.
        view->Find->Owner().SetActive(!IsOwned());
        Subscribe(view->Find->Clicked, scope, [this] { Find(); });
        view->Actions->SetActive(IsOwned());
        view->Resources->SetActive(IsOwned());
        if (IsOwned()) BindActions(scope);
    }

    // ---- what it is

    void ShowLevel() {
        const std::int32_t level = _item->Level().Get();
        const std::int32_t maximum = Rules().Items.GetMaxLevelForRarity(_item->Rarity().Get());
        _view->Item->Show(*_item, Game());
        _view->Level->SetText(engine::Format("{0}: {1}/{2}", Localized("item-dialog-level"), level, maximum));
        // Both numbers become floats first, since whole numbers would give 0 until the last level:
        // 5 of 20 fills 0.25. A maximum of 0 counts as 1, to avoid dividing by it.
        _view->LevelBar->SetFillAmount(static_cast<float>(level) / static_cast<float>(std::max(maximum, 1)));
        // What the next level adds, left out once the item has reached the highest level of its
        // rarity.
        const std::string next =
            level < maximum ? engine::Format(" <color={0}>+{1}</color>", Ui().Colors.RTFPositive,
                                             engine::FormatNumber(_item->CharacteristicUpgrade().Get()))
                            : "";
        _view->Characteristic->SetText(
            engine::Format("{0}: {1}{2}", CharacteristicName(),
                           engine::FormatNumber(_item->CharacteristicValue().Get()), next));
        if (_characteristicThen) _characteristicThen->SetText(CharacteristicAt(Next(_item->Rarity().Get())));
    }

    std::string CharacteristicName() const {
        return Localized(Texts::PlayerCharacteristic(_item->Configuration().MainCharacteristic));
    }

    // First what it does now, then what each higher rarity would add.
    std::vector<Stat> Stats() const {
        const ItemRarity own = _item->Rarity().Get();
        std::vector<Stat> all;
        // Carried through all the calls of AddAbilities below, so it matters that rarities are
        // taken in rising order, starting with what the item has.
        AbilityLevels levels;
        AddAbilities(_item->Abilities().Get(), own, "", levels, all);
        // Starts one above the item's own rarity. An item that is Legendary already gets no such
        // rows, as the first step is past the end.
        for (auto rarity = Next(own); rarity <= ItemRarity::Legendary; rarity = Next(rarity)) {
            const std::string condition = Localized(
                "dialog-item-next-rarity-available",
                engine::Format("<color={0}>{1}</color>", engine::ToHex(Ui().RarityColors.at(rarity)),
                               Localized(Texts::ItemRarity(rarity))));
            // The characteristic is listed for the next rarity alone; further ones contribute just
            // abilities. An empty text means that the comparison has no line for it, and then
            // there is no row either.
            if (const std::string grown = CharacteristicAt(rarity); rarity == Next(own) && !grown.empty())
                all.push_back({rarity, grown, condition, true});
            const auto* names = _item->Configuration().Abilities.Find(rarity);
            std::vector<configuration::PlayerAbilityId> abilities;
            // A rarity without abilities has no entry and counts as an empty list. Names that
            // match no known ability are passed over.
            for (const std::string& name : names ? *names : std::vector<std::string>()) {
                if (const auto id = engine::ParseEnum<configuration::PlayerAbilityId>(name))
                    abilities.push_back(*id);
            }
            AddAbilities(abilities, rarity, condition, levels, all);
        }
        return all;
    }

    // At its present level.
    std::string CharacteristicAt(ItemRarity rarity) const {
        const std::string title = Texts::PlayerCharacteristic(_item->Configuration().MainCharacteristic);
        // Compares the item with itself at the other rarity and picks the line whose title is the
        // key of its main characteristic. Keys are compared, not translated texts, so the language
        // doesn't matter.
        const auto comparison = Game().ItemsComparerService().Compare(
            _item->Configuration(), _item->Rarity().Get(), rarity, _item->Level().Get());
        for (const auto& entry : comparison.Entries) {
            if (entry.Title == title) return engine::Format("{0}: {1}", Localized(title), entry.Value);
        }
        return "";
    }

    using AbilityLevels = engine::OrderedMap<configuration::PlayerAbilityId, std::int32_t>;

    // One that is there twice counts as its second level, also when a higher rarity brings it again: `levels`
    // holds what all up to now have brought.
    void AddAbilities(const std::vector<configuration::PlayerAbilityId>& abilities, ItemRarity rarity,
                      const std::string& condition, AbilityLevels& levels, std::vector<Stat>& all) const {
        // All are counted before any row is made. An ability listed twice here therefore gives one
        // row at level 2, and one that the item has once and a higher rarity brings again is shown
        // there at level 2 as well.
        for (const auto ability : abilities) ++levels[ability];
        for (const auto& [ability, level] : levels) {
            // The map also holds what earlier rarities brought; that has its rows already and is
            // not repeated.
            if (std::ranges::find(abilities, ability) == abilities.end()) continue;
            all.push_back({rarity, Game().AbilitiesService().GetAbilityLocalizedDescription(ability, level),
                           condition});
        }
    }

    // ---- what can be done with it

    bool IsWorn() const { return std::ranges::count(Profile().Equipment().Items(), _item) > 0; }
    bool IsOwned() const { return IsWorn() || Profile().Inventory().Items().Contains(_item); }

    // Where it is likeliest to be; the rarest are only made of others.
    void Find() {
        using configuration::Chest;
        // Starts at a chance of 0, which stands for not found.
        std::pair<float, Chest> best;
        for (const auto chest : {Chest::Silver, Chest::Golden, Chest::Obsidian}) {
            for (const auto& odd : Meta().Shop().GetChestOdds(chest)) {
                // Pairs compare by chance first: 0.05 in one chest beats 0.02 in another. At equal
                // chances the chest with the greater enum value wins.
                if (odd.Rarity == _item->Rarity().Get()) best = std::max(best, {odd.Chance, chest});
            }
        }
        if (best.first > 0) return Main().GoToChest(best.second);
        // No chest gives this rarity, so the way leads to the equipment tab with the window for
        // fusing on top.
        Main().GoTo(MainScreenTab::Equip);
        FuseWindow(Main())->Open(Main());
    }

    void BindActions(Scope& scope) {
        Show::Balances(scope, Profile(), _view->Resources);
        // Reading this once is enough, because both buttons that could change it close the window.
        const bool isWorn = IsWorn();
        // Without an action from the caller neither button is shown. With one, both call the same
        // action, so it has to tell putting on from taking off by itself.
        _view->ButtonEquip->Owner().SetActive(_wear && !isWorn);
        _view->ButtonUnequip->Owner().SetActive(_wear && isWorn);
        for (const auto& button : {_view->ButtonEquip, _view->ButtonUnequip}) {
            Subscribe(button->Clicked, scope, [this] {
                Close();
                _wear();
            });
        }
        OnPurchase(_view->ButtonUpgrade, scope, [this] { return Upgrade(); });

        const auto& material =
            Rules().Items.Materials.at(configuration::RowKey(_item->Configuration().UpgradeMaterial));
        _view->MaterialSprite->SetSprite(GetMaterialSprite(Ui(), material.Sprite));
        const auto& pocket = Profile().Inventory().Materials().at(
            configuration::RowKey(_item->Configuration().UpgradeMaterial));
        // The parameter is left open because the three sources below send values of different
        // types, and none is used: ShowCost reads the current ones itself. Material and pocket are
        // held by reference and have to outlive the scope.
        const auto showCost = [this, &material, &pocket = *pocket](auto&&) {
            ShowCost(material, pocket.Count().Get());
        };
        // The row of costs depends on three things: the cost, which changes with the item, the
        // coins and the count of the material. Leaving one out would keep an old number or colour
        // on the screen.
        _item->UpgradeCost().Subscribe(scope, showCost);
        Profile().Currency().Soft().SubscribeChanges(scope, showCost);
        pocket->Count().SubscribeChanges(scope, showCost);

        const ReactiveTransforms& hints = Meta().Transforms();
        Show::Visible(scope, hints.TutorialItemToEquipAvailable(), _view->TutorialMark);
        Show::Visible(scope, hints.TutorialItemToUpgradeAvailable(), _view->TutorialUpgradeMark);
    }

    void ShowCost(const configuration::ItemsConfiguration::Material& material, std::int32_t available) {
        const bool isOpen = Meta().Equipment().CanUpgradeItem(*_item);
        _view->UpgradeAvailable->SetActive(isOpen);
        _view->UpgradeUnavailable->SetActive(!isOpen);
        const auto& cost = _item->UpgradeCost().Get();
        // An item may have no cost to show even when an upgrade is open, so both are checked
        // before the cost is read.
        const bool hasCost = isOpen && cost;
        // The controller turns the configured amount into what is really needed. If that is 0, the
        // row for the material disappears.
        const std::int32_t needed = hasCost ? Meta().Equipment().ApplyBlacksmithAbility(cost->Materials) : 0;
        _view->MaterialRow->SetActive(needed > 0);
        if (!hasCost) return;
        const auto& colours = Ui().Colors;
        _view->UpgradePaid->SetActive(cost->Soft > 0);
        // An upgrade that takes no coins says that it is free instead of showing x0.
        _view->SoftCost->SetText(cost->Soft > 0 ? "x" + std::to_string(cost->Soft)
                                                : Localized("energy-free"));
        // Too little of either is only coloured, here and below. The button stays usable, and a
        // tap on it leads to what is missing.
        _view->SoftCost->SetTint(Profile().Currency().Soft().Get() < cost->Soft ? colours.Negative
                                                                                : colours.Neutral);
        _view->MaterialCost->SetText(Localized(material.NameKey) + ": " +
                                     Localized("needed-of-owned",
                                               available < needed ? colours.RTFNegative : colours.RTFNeutral,
                                               needed, available));
    }

    // Blocks nothing: each tap is an upgrade.
    framework::Promise<> Upgrade() {
        // Tries first and looks at the refusal afterwards. Success and any refusal but a lack of
        // coins are dealt with at once, and the promise returned is already resolved.
        const auto upgraded = Meta().Equipment().UpgradeItem(*_item);
        if (upgraded || upgraded.Why() != Refusal::NotEnoughCoins) {
            ShowUpgrade(upgraded);
            return framework::Promise<>::Resolved();
        }
        // Lacking coins, the player gets a chance to obtain them, and the upgrade is then tried a
        // second time. Whatever comes of that is shown as it is, without asking again.
        return Main()
            .EnsureHaveEnoughSoft(*this, _item->UpgradeCost().Get()->Soft)
            .Then([self = framework::Self(this)](bool enough) {
                // The answer comes later, when the window may already be closing; then nothing is
                // upgraded.
                if (enough && !self->IsClosing())
                    self->ShowUpgrade(self->Meta().Equipment().UpgradeItem(*self->_item));
            });
    }

    void ShowMaterial() {
        const std::string name = configuration::RowKey(_item->Configuration().UpgradeMaterial);
        const auto& pocket = *Profile().Inventory().Materials().at(name);
        InformationOn(MaterialAward{name, pocket.Count().Get()}, Main())->Open(*this);
    }

    void ShowUpgrade(const Result<>& upgraded) {
        if (!upgraded) {
            // For a missing material the window about that material opens, with the amount owned;
            // other refusals get the usual explanation.
            const bool lacksMaterial = upgraded.Why() == Refusal::NotEnoughMaterials;
            return lacksMaterial ? ShowMaterial() : Main().Explain(upgraded.Why());
        }
        Game().Audio().PlaySound("upgrade");
        // Level and characteristic are written anew before the punches, so it is the new numbers
        // that jump. The costs are not touched here; their subscriptions see to them.
        ShowLevel();
        const auto& settings = Ui().DialogItem;
        const float step = settings.LevelUpAnimationPunchDuration;
        const auto punch = [&](engine::SceneObject& object, float size) {
            return engine::PunchScale(object, settings.LevelUpPunchScale * size, step, 0, 0);
        };
        // Quick taps can come while the last animation runs. It is brought to its end first, so
        // that the new punches start from the normal size and not from a swollen one.
        _growing.Complete();
        // Cell and level jump together, and the characteristic follows after a third of the
        // duration: with 0.3 seconds, that is after 0.1.
        _growing = engine::Sequence()
                       .Append(punch(_view->Item->Owner(), 0.5f))
                       .Join(punch(_view->Level->Owner(), 0.4f))
                       .Insert(step / 3, punch(_view->Characteristic->Owner(), 0.4f))
                       .SetRealTime();
    }

    // ----

    static ItemRarity Next(ItemRarity rarity) {
        // Relies on rarities being numbered without gaps. It doesn't stop at the last one, so a
        // caller has to compare the result with its own limit, as Stats does.
        return static_cast<ItemRarity>(static_cast<int>(rarity) + 1);
    }
    const configuration::UIViewConfiguration& Ui() const { return Game().GameConfig().View().UI; }
    template <class... Args>
    std::string Localized(std::string_view key, const Args&... args) const {
        return Game().LocalizationService().Localize(key, args...);
    }

    std::shared_ptr<IItemState> _item;
    framework::Action _wear;
    Handle<ItemView> _view;
    // Set while the list is built, and empty if there is no such row; ShowLevel checks for that.
    Text _characteristicThen;  // at the next rarity
    engine::Tween _growing;
};

}  // namespace

Window<> ItemWindow(IMainScreenCtx& main, std::shared_ptr<IItemState> item, framework::Action wear) {
    return Make<ItemContext>(main, std::move(item), std::move(wear));
}

// Opened by name, it takes the first item worn, or else the first in the bag. With neither there
// is no window, and the result is null.
const NamedWindow ItemOfThePlayer("item", [](auto& main) -> Window<> {
    const IMetaState& profile = main.GameCtx().MetaContext().State();
    if (const auto worn = profile.Equipment().Items(); !worn.empty()) return ItemWindow(main, worn.front());
    const auto& bag = profile.Inventory().Items();
    return bag.Count() == 0 ? nullptr : ItemWindow(main, bag[0]);
});

}  // namespace game
