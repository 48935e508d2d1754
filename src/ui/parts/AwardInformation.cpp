/*
 * Picks the window that explains an award by visiting the variant with one overload per kind that
 * has something to tell. Some windows are filled from the rules, others from fixed texts and one
 * from the player's inventory, and several carry an action that leads to where more can be had.
 * The result is null for the remaining kinds, so callers have to check it before opening.
 */
#include "ui/parts/AwardInformation.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/items/InventoryState.h"
#include "profile/items/Item.h"
#include "ui/screen/EventsWindows.h"
#include "ui/screen/GearWindows.h"

namespace game {
namespace {

using configuration::RowKey;
using namespace configuration::Constants::Localization;

// The second member is initialized from the first, so main has to stay declared above it.
struct Information {
    IMainScreenCtx& main;
    const configuration::GameConfiguration& configuration = main.GameCtx().GameConfig();

    Window<> operator()(const ItemAward& award) const {
        // As it will be, not the player's own.
        const auto& items = configuration.Logic().Items;
        // A temporary item is built from the rules with the rarity of the award, so nothing is
        // added to the inventory. An unknown item makes at() throw.
        const auto item = std::make_shared<Item>(items.Items.at(RowKey(award.Item)), items,
                                                 framework::ReactiveProperty<bool>(true), award.Rarity, 1);
        return ItemWindow(main, item);
    }
    Window<> operator()(const MaterialAward& award) const {
        const auto& material = configuration.Logic().Items.Materials.at(RowKey(award.Material));
        // The action captures the main screen itself and not this visitor, which is a temporary
        // and is gone by the time the player presses the button.
        return MaterialWindow(main, material.NameKey, award.Count, material.DescriptionKey, material.Sprite,
                              [&main = main] { main.GoToChest(configuration::Chest::Materials); });
    }
    Window<> operator()(const PotionAward& award) const {
        // Potions are looked up in the inventory and not in the rules, so one without an entry
        // there gets no window. Find gives a pointer to a pointer, hence the double dereference.
        const auto* pocket =
            main.GameCtx().MetaContext().State().Inventory().Potions().Find(RowKey(award.Potion));
        return pocket ? PotionWindow(main, **pocket) : nullptr;
    }
    Window<> operator()(const TabletAward& award) const {
        return MaterialWindow(main, AWARD_TABLET_NAME, award.Count, AWARD_TABLET_DESCRIPTION, "tablet",
                              GoToTokens());
    }
    Window<> operator()(const TokenAward& award) const {
        return MaterialWindow(main, AWARD_TOKEN_NAME, award.Count, AWARD_TOKEN_DESCRIPTION, "booster_passing",
                              GoToTokens());
    }
    Window<> operator()(const TicketAward& award) const {
        return MaterialWindow(main, AWARD_TICKET_NAME, award.Count, AWARD_TICKET_DESCRIPTION, "map_small",
                              [&main = main] { EventAttemptsWindow(main)->Open(main); });
    }
    Window<> operator()(const ReviveAward& award) const {
        // An award of no revives has nothing to show.
        if (award.Count == 0) return nullptr;
        return MaterialWindow(main, AWARD_REVIVE_NAME, award.Count, AWARD_REVIVE_DESCRIPTION,
                              std::string(configuration.View().UI.Revives.Name()), GoToTokens());
    }
    // Their pack holds tablets and revives, too.
    framework::Action GoToTokens() const {
        // Captures main directly for the same reason as the material action: the visitor does not
        // live until the press.
        return [&main = main] { main.GoToShop(ShopTabElement::Tokens); };
    }
    // Overload resolution prefers the exact matches above, so this takes only the kinds not named
    // there. A new kind of award compiles without a change here and has no window until it gets an
    // overload.
    template <class T>
    Window<> operator()(const T&) const {
        return nullptr;
    }
};

}  // namespace

Window<> InformationOn(const Award& award, IMainScreenCtx& main) {
    return std::visit(Information{main}, award);
}

}  // namespace game
