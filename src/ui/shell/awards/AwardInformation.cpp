/*
 * Turns an award into a window that explains it, still to be opened by the caller. InformationOn
 * visits the award with Information, whose overloads choose by its kind: an item gets the item
 * dialog, while materials, tablets, tokens, tickets and revives share the abstract material
 * dialog. Other kinds, and revives with a count of zero, give null, so the caller has to check
 * before opening.
 */
#include "ui/shell/awards/AwardInformation.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Localization.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "configuration/view/ViewConfiguration.h"
#include "profile/items/Item.h"

namespace game {
namespace {

using configuration::RowKey;
using namespace configuration::Constants::Localization;

// Made from `main` alone; `configuration` is then initialised from it, so `main` must stay
// declared first. Both are references, good for the length of one visit.
struct Information {
    IMainScreenCtx& main;
    const configuration::GameConfiguration& configuration = main.GameCtx().GameConfig();

    using Window = IMainScreenCtx::Window<>;

    Window operator()(const ItemAward& award) const {
        // As it will be, not the player's own.
        const auto& items = configuration.Logic().Items;
        const auto item = std::make_shared<Item>(items.Items.at(RowKey(award.Item)), items,
                                                 framework::ReactiveProperty<bool>(true), award.Rarity, 1);
        // No slot and empty events: neither OnEquipped nor OnUnequipped is given a handler, as
        // this item exists just to be looked at.
        return main.CreateDialogItemUIContext(item, EquipmentSlot::None,
                                              IMainScreenCtx::ItemMode::Information, {});
    }
    Window operator()(const MaterialAward& award) const {
        // The keys of the texts and the sprite come from the material's own row, where tablets,
        // tokens and tickets use fixed ones.
        const auto& material = configuration.Logic().Items.Materials.at(RowKey(award.Material));
        return main.CreateDialogAbstractMaterialUIContext(material.NameKey, award.Count,
                                                          material.DescriptionKey, material.Sprite);
    }
    Window operator()(const TabletAward& award) const {
        return main.CreateDialogAbstractMaterialUIContext(AWARD_TABLET_NAME, award.Count,
                                                          AWARD_TABLET_DESCRIPTION, "tablet");
    }
    Window operator()(const TokenAward& award) const {
        return main.CreateDialogAbstractMaterialUIContext(AWARD_TOKEN_NAME, award.Count,
                                                          AWARD_TOKEN_DESCRIPTION, "booster_passing");
    }
    Window operator()(const TicketAward& award) const {
        return main.CreateDialogAbstractMaterialUIContext(AWARD_TICKET_NAME, award.Count,
                                                          AWARD_TICKET_DESCRIPTION, "map_small");
    }
    Window operator()(const ReviveAward& award) const {
        // Zero revives have no window, while 3 open one with quantity 3. The other kinds don't
        // test their count.
        if (award.Count == 0) return nullptr;
        return main.CreateDialogAbstractMaterialUIContext(
            AWARD_REVIVE_NAME, award.Count, AWARD_REVIVE_DESCRIPTION,
            std::string(configuration.View().UI.Revives.Name()));
    }
    // An exact overload above wins over this template, so it takes just the kinds that have none.
    // A kind newly added to Award compiles without a change here and gives null.
    template <class T>
    Window operator()(const T&) const {
        return nullptr;
    }
};

}  // namespace

// std::visit needs the same return type from all overloads, which is why even those without a
// window return an empty Window.
IMainScreenCtx::Window<> InformationOn(const Award& award, IMainScreenCtx& main) {
    return std::visit(Information{main}, award);
}

}  // namespace game
