/*
 * Puts awards into the player's profile and tells analytics about the kinds they follow, with the
 * origin given at construction. Give first asks whether the rules know what the award names, then
 * std::visit picks the Add for its type. Where analytics are told of an amount, Add reads the old
 * one, changes the profile and then tells. Random awards are drawn here and passed on as concrete
 * ones, so the returned list says what the player really got.
 */
#include "meta/common/AwardGiver.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/heroes/MetaHeroesController.h"
#include "meta/items/ItemGeneratorService.h"
#include "profile/MetaState.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/TutorialState.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using configuration::RowKey;
using Analytics = WrapperAnalyticsService;

namespace {

// Whether the rules have what an award names.
struct Knows {
    // These checks carry the lookups in Add, which have none of their own: `at` for materials,
    // hides, potions and items, and the dereferenced Find for heroes. A check loosened here must
    // be matched there. The references are held just for the one visit in IsKnown.
    const InventoryState& bag;
    const HeroesState& heroes;
    const configuration::LogicalConfiguration& rules;
    const ItemGeneratorService& generator;

    bool operator()(const MaterialAward& award) const {
        return bag.Materials().contains(RowKey(award.Material));
    }
    // There must be at least one material to draw from.
    bool operator()(const RandomMaterialAward&) const { return !rules.Items.Materials.empty(); }
    bool operator()(const HideAward& award) const { return bag.Hides().contains(RowKey(award.Hide)); }
    bool operator()(const PotionAward& award) const { return bag.Potions().contains(RowKey(award.Potion)); }
    bool operator()(const ItemAward& award) const { return rules.Items.Items.contains(RowKey(award.Item)); }
    bool operator()(const RandomItemAward& award) const { return generator.CanGenerate(award.Type); }
    bool operator()(const HeroAward& award) const { return heroes.Find(RowKey(award.Hero)) != nullptr; }
    // Takes the types without an overload above, as an exact overload is preferred to this
    // template. A new award that names a row compiles without one and then counts as known, so it
    // needs its own check.
    bool operator()(const auto&) const { return true; }
};

}  // namespace

bool AwardGiver::IsKnown(const Award& award) const {
    return std::visit(Knows{*Profile.Inventory, *Profile.Heroes, Rules, Meta.Game().ItemGeneratorService()},
                      award);
}

// Stricter than Give. The coins that AwardParserService returns for an unreadable text are refused
// here, so they can't be sold, yet Give still hands them out as a gift.
bool AwardGiver::CanGive(const Award& award) const { return award.Unread.empty() && IsKnown(award); }

Awards AwardGiver::Give(const Award& award) {
    // The visit needs a matching Add for each type that an Award can hold, even one that gives
    // nothing, such as PassAward.
    if (IsKnown(award)) return std::visit([this](const auto& given) { return Add(given); }, award);
    const auto toText = [](const auto& unknown) { return engine::ToText(unknown); };
    engine::Log::Error("The rules don't know " + std::visit(toText, award));
    return {};
}

Awards AwardGiver::Add(const SoftCurrencyAward& award) {
    // Has to be read before the coins are added, because analytics want the amount that was there
    // before: with 100 owned and 50 given, they get 50 and 100.
    const int32_t previous = Profile.Currency->Soft().Get();
    Profile.Currency->AddSoft(award.Count);
    Meta.AchievementStorage().TrackSoftGet(award.Count);
    // The lambda holds copies of the award, the old amount and the origin, so it needs neither
    // this giver nor the argument to be still alive when it runs.
    Tell([=, from = _origin](Analytics& to) {
        // Currencies and keys report a missing offer as "none"; the other kinds pass the empty
        // text on unchanged.
        to.TrackSoftCurrencyReceived(award.Count, previous, from.source,
                                     from.offer.empty() ? "none" : from.offer, from.adMultiplier);
    });
    return {award};
}

Awards AwardGiver::Add(const HardCurrencyAward& award) {
    const int32_t previous = Profile.Currency->Hard().Get();
    Profile.Currency->AddHard(award.Count);
    Tell([=, from = _origin](Analytics& to) {
        to.TrackHardCurrencyReceived(award.Count, previous, from.source,
                                     from.offer.empty() ? "none" : from.offer);
    });
    return {award};
}

Awards AwardGiver::Add(const EnergyAward& award) {
    // Neither energy nor experience is reported to analytics from here.
    Profile.Idle->AddEnergy(award.Count);
    return {award};
}

Awards AwardGiver::Add(const ExperienceAward& award) {
    Profile.Experience->AddExperience(award.Count);
    return {award};
}

// The common path of tablets, tickets and tokens; the member pointers choose the counter and the
// report. All three arguments must belong to the same kind, which the compiler can't check, since
// their signatures are alike.
Awards AwardGiver::AddCounted(const Award& award, const framework::ReadOnlyProperty<int32_t>& owned,
                              void (InventoryState::*add)(int32_t),
                              void (Analytics::*track)(int32_t, int32_t, const std::string&,
                                                       const std::string&, bool)) {
    // `owned` refers to the live counter, so reading it after the addition would give the new
    // amount.
    const int32_t previous = owned.Get(), count = CountOf(award);
    ((*Profile.Inventory).*add)(count);
    Tell([=, from = _origin](Analytics& to) {
        (to.*track)(count, previous, from.source, from.offer, from.adMultiplier);
    });
    return {award};
}

Awards AwardGiver::Add(const TabletAward& award) {
    return AddCounted(award, Profile.Inventory->Tablets(), &InventoryState::AddTablets,
                      &Analytics::TrackTabletsReceived);
}

Awards AwardGiver::Add(const TicketAward& award) {
    return AddCounted(award, Profile.Inventory->Tickets(), &InventoryState::AddTickets,
                      &Analytics::TrackTicketsReceived);
}

Awards AwardGiver::Add(const TokenAward& award) {
    return AddCounted(award, Profile.Inventory->Tokens(), &InventoryState::AddToken,
                      &Analytics::TrackTokensReceived);
}

Awards AwardGiver::Add(const ReviveAward& award) {
    // Written out instead of using AddCounted, because the report on revives takes no flag for a
    // film and so doesn't fit that signature.
    const int32_t previous = Profile.Inventory->Revives().Get();
    Profile.Inventory->AddRevives(award.Count);
    Tell([=, from = _origin](Analytics& to) {
        to.TrackFreeReviveReceived(award.Count, previous, from.source, from.offer);
    });
    return {award};
}

// `kind` is kept as a bare pointer in the lambda, so it must outlive the call. The callers pass
// string literals, which do.
void AwardGiver::AddKeys(ChestEntryState& chest, int32_t count, const char* kind) {
    const int32_t previous = chest.Keys().Get();
    chest.AddKeys(count);
    Tell([=, from = _origin](Analytics& to) {
        to.TrackKeysReceived(count, previous, kind, from.source, from.offer.empty() ? "none" : from.offer,
                             from.adMultiplier);
    });
}

Awards AwardGiver::Add(const SilverKeyAward& award) {
    AddKeys(Profile.Chests->Silver(), award.Count, "SILVER");
    return {award};
}

Awards AwardGiver::Add(const GoldenKeyAward& award) {
    AddKeys(Profile.Chests->Golden(), award.Count, "GOLDEN");
    return {award};
}

Awards AwardGiver::Add(const ObsidianKeyAward& award) {
    AddKeys(Profile.Chests->Obsidian(), award.Count, "OBSIDIAN");
    return {award};
}

Awards AwardGiver::Add(const MaterialsKeyAward& award) {
    AddKeys(Profile.Chests->Materials(), award.Count, "MATERIALS");
    return {award};
}

// Tells `track` how many there were before.
template <class TPocket, class TTrack>
Awards AwardGiver::AddToPocket(const Pockets<TPocket>& pockets, const std::string& name, const Award& award,
                               void (InventoryState::*add)(const std::string&, int32_t), TTrack track) {
    // The pockets are looked up by row key, not by the spelling in the award, and analytics get
    // the key as well. `at` relies on the name being known: Give has checked it, or the generator
    // has supplied it.
    const std::string key = RowKey(name);
    const int32_t previous = pockets.at(key)->Count().Get(), count = CountOf(award);
    ((*Profile.Inventory).*add)(key, count);
    // `track` is copied into the lambda. It exists because the reports differ by kind: the one for
    // materials takes the film flag, those for hides and potions don't.
    Tell([=, from = _origin](Analytics& to) { track(to, key, count, previous, from); });
    return {award};
}

Awards AwardGiver::Add(const MaterialAward& award) {
    return AddToPocket(Profile.Inventory->Materials(), award.Material, award, &InventoryState::AddMaterial,
                       [](Analytics& to, auto& name, int32_t count, int32_t previous, const Origin& from) {
                           to.TrackMaterialReceived(name, count, previous, from.source, from.offer,
                                                    from.adMultiplier);
                       });
}

Awards AwardGiver::Add(const RandomMaterialAward& award) {
    Awards given;
    // Each drawn material goes through the Add for MaterialAward, so it is stored and reported
    // like one given by name. The result lists these materials, not the random award.
    for (const auto& [name, count] : Meta.Game().ItemGeneratorService().GenerateMaterials(award.Count)) {
        for (auto& made : Add(MaterialAward{name, count})) given.push_back(std::move(made));
    }
    return given;
}

Awards AwardGiver::Add(const HideAward& award) {
    return AddToPocket(Profile.Inventory->Hides(), award.Hide, award, &InventoryState::AddHide,
                       [](Analytics& to, auto& name, int32_t count, int32_t previous, const Origin& from) {
                           to.TrackHidesReceived(name, count, previous, from.source, from.offer);
                       });
}

Awards AwardGiver::Add(const PotionAward& award) {
    return AddToPocket(Profile.Inventory->Potions(), award.Potion, award, &InventoryState::AddPotion,
                       [](Analytics& to, auto& name, int32_t count, int32_t previous, const Origin& from) {
                           to.TrackPotionsReceived(name, count, previous, from.source, from.offer);
                       });
}

// The way in for items that exist already, so the rules aren't asked about them. Add uses it for
// both named and random items, which gives them the same placing and the same report.
void AwardGiver::Give(std::shared_ptr<Item> item) {
    Profile.Inventory->PlaceItem(item);
    // The rarity is read at once, so the report has the one the item had on arrival. The lambda
    // shares ownership of the item, which keeps its configuration reachable.
    Tell([=, rarity = item->Rarity().Get(), from = _origin](Analytics& to) {
        const auto& row = item->Configuration();
        to.TrackItemReceived(row.Name, row.Type, rarity, from.source, from.offer);
    });
}

// Find out about an unknown name before coming here: `at` has no fallback, and Give does that
// check through IsKnown.
Awards AwardGiver::Add(const ItemAward& award) {
    Give(std::make_shared<Item>(Rules.Items.Items.at(RowKey(award.Item)), Rules.Items,
                                Profile.Tutorial->Reached(TutorialStep::TutorialItemUpgraded), award.Rarity,
                                1));
    return {award};
}

Awards AwardGiver::Add(const RandomItemAward& award) {
    const auto& generator = Meta.Game().ItemGeneratorService();
    Awards given;
    // Each item is drawn separately, so a count of 3 can bring three different ones. A count of
    // zero or less draws nothing and returns an empty list.
    for (int32_t i = 0; i < award.Count; ++i) {
        // An empty type leaves the choice of type to the generator, as for texts that begin with
        // "item_rnd_".
        const auto item = award.Type ? generator.GenerateItem(*award.Type, award.Rarity)
                                     : generator.GenerateItem(award.Rarity);
        // Name and rarity come from the finished item and not from the request, so the caller can
        // show exactly what was placed.
        given.push_back(ItemAward{item->Configuration().Name, item->Rarity().Get()});
        Give(item);
    }
    return given;
}

// One that the player owns already stays as it is.
Awards AwardGiver::Add(const HeroAward& award) {
    // Find may return null for a hero that the rules lack; the check in Give makes the dereference
    // possible. The award is returned even if the hero was owned before.
    Meta.Heroes().ReceiveHero(*Profile.Heroes->Find(RowKey(award.Hero)));
    return {award};
}

}  // namespace game
