/*
 * Finds parts of the configuration by name: sprites and figures to show, and raids, events and
 * stages from the rules. The sprite getters share Find() and differ in the set they search and in
 * the default they fall back on. The searches for a raid, an event or an event's stages return
 * null if nothing fits, whereas StagesOf() and FirstRaid() throw.
 */
#include "configuration/ConfigurationExtensions.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/Text.h"

namespace configuration {
namespace {

engine::SpriteRef Find(const SpriteSet& set, std::string_view name, const SpriteAsset& fallback = {}) {
    const SpriteAsset* found = set.Find(name);
    // A caller that names no fallback gets an empty asset, which lives until the end of the call;
    // that is enough, as the result is returned by value.
    return (found ? *found : fallback).Get();
}

// The result refers into `figures` or is `fallback` itself, so neither may be a temporary that the
// caller's reference would outlive. If several names differ only in case, the first one wins.
const TemplateAsset& FindFigure(const std::vector<TemplateAsset>& figures, std::string_view name,
                                const TemplateAsset& fallback) {
    const auto found = std::ranges::find_if(
        figures, [name](const TemplateAsset& one) { return engine::SameIgnoringCase(one.Name(), name); });
    return found == figures.end() ? fallback : *found;
}

}  // namespace

engine::SpriteRef GetItemSprite(const UIViewConfiguration& ui, std::string_view item) {
    return Find(ui.Items, RowKey(item), ui.DefaultItem);
}
engine::SpriteRef GetMaterialSprite(const UIViewConfiguration& ui, std::string_view material) {
    return Find(ui.Materials, RowKey(material), ui.DefaultMaterial);
}
engine::SpriteRef GetHideSprite(const UIViewConfiguration& ui, std::string_view hide) {
    return Find(ui.Hides, RowKey(hide), ui.DefaultHide);
}
engine::SpriteRef GetPotionSprite(const UIViewConfiguration& ui, std::string_view potion) {
    return Find(ui.Potions, RowKey(potion), ui.DefaultPotion);
}
engine::SpriteRef GetRecipeSprite(const UIViewConfiguration& ui, std::string_view recipe) {
    return Find(ui.InnkeeperRecipes, RowKey(recipe), ui.DefaultInnkeeperRecipe);
}
engine::SpriteRef GetTalentIcon(const UIViewConfiguration& ui, std::string_view icon) {
    // Talent icons are looked up by the name as given, without making a RowKey of it.
    return Find(ui.Talents, icon, ui.DefaultTalent);
}
engine::SpriteRef GetAbilityIcon(const UIViewConfiguration& ui, std::string_view icon) {
    return Find(ui.Abilities, RowKey(icon), ui.DefaultAbility);
}
engine::SpriteRef GetAbilityIcon(const GameConfiguration& game, PlayerAbilityId ability) {
    // Goes from the ability's key to its row, and from the row's icon to the sprite. The default
    // covers an unknown icon only; the row itself has to exist.
    return GetAbilityIcon(game.View().UI,
                          game.Logic().Abilities.AbilitiesLookup.at(Constants::AbilityKey(ability))->Icon);
}
engine::SpriteRef GetPromotionIcon(const UIViewConfiguration& ui, std::string_view icon) {
    return Find(ui.Promotions, RowKey(icon), ui.DefaultPromotion);
}
engine::SpriteRef GetRaidImage(const UIViewConfiguration& ui, std::string_view image) {
    return Find(ui.Raids, RowKey(image), ui.DefaultRaid);
}
engine::SpriteRef GetEventRewardSprite(const UIViewConfiguration& ui, std::string_view reward) {
    // There is no default for these, so an unknown reward gives what an empty asset holds.
    return Find(ui.EventRewards, RowKey(reward));
}
engine::SpriteRef GetHeroPortrait(const UIViewConfiguration& ui, std::string_view portrait) {
    return Find(ui.HeroPortraits, RowKey(portrait), ui.DefaultHeroPortrait);
}
engine::SpriteRef GetHeroPortraitThumb(const UIViewConfiguration& ui, std::string_view thumb) {
    return Find(ui.HeroPortraitsThumbs, RowKey(thumb), ui.DefaultHeroPortraitThumb);
}
engine::SpriteRef GetEventBackground(const UIViewConfiguration& ui, std::string_view image) {
    return Find(ui.EventBackgrounds, RowKey(image), ui.DefaultEventBackground);
}
engine::SpriteRef GetLeagueSprite(const UIViewConfiguration& ui, std::string_view icon) {
    return Find(ui.Leagues, RowKey(icon), ui.DefaultLeagueIcon);
}

const TemplateAsset& GetPlayerView(const PlayerViewConfiguration& player, std::string_view heroView,
                                   std::string_view armorView) {
    // The armor counts only if the hero has no view of his own. A hero's view that isn't among the
    // figures leads to the default and not to the armor's.
    return FindFigure(player.PlayerViews, heroView.empty() ? armorView : heroView, player.DefaultPlayerView);
}

const TemplateAsset& GetPetView(const PetsViewConfiguration& pets, std::string_view petView) {
    return FindFigure(pets.Views, petView, pets.DefaultView);
}

// Any name that contains the word in any case will do: "Tutorial_1" becomes "tutorial_1", which
// has "tutor" in it.
bool IsTutorial(std::string_view raid) { return engine::ToLower(raid).find("tutor") != std::string::npos; }

const RaidsConfiguration::Raid* FindRaid(const LogicalConfiguration& rules, std::string_view name) {
    const auto* raid = rules.Raids.RaidsLookup.Find(RowKey(name));
    // The lookup holds pointers to the raids, so what it finds is a pointer to a pointer.
    return raid ? *raid : nullptr;
}

const EventsReworkTable::EventsRework* FindEvent(const LogicalConfiguration& rules, std::string_view name) {
    for (const auto& [known, event] : rules.EventsRework.EventsRework) {
        // Both names are turned into keys before they are compared, which is why this goes through
        // the entries instead of asking the map.
        if (RowKey(known) == RowKey(name)) return &event;
    }
    return nullptr;
}

const EventsReworkTable::EventsReworkStages* FindStages(const EventsReworkConfiguration& events,
                                                        const EventsReworkTable::EventsRework& event) {
    for (const auto& [name, stages] : events.EventsReworkStages) {
        // Stages are tied to their event by EventId, not by the name they are stored under, and
        // this comparison is exact.
        if (stages.EventId == event.Name) return &stages;
    }
    return nullptr;
}

const std::vector<RaidsTable::Stage>& StagesOf(const RaidsConfiguration::Raid& raid,
                                               GameDifficulty difficulty) {
    // The reference returned is to a list within the raid, so it is valid only while the raid is.
    switch (difficulty) {
        case GameDifficulty::Normal: return raid.StagesNormal;
        case GameDifficulty::Hard: return raid.StagesHard;
        default: throw engine::GameError("There are no stages on this difficulty");
    }
}

int32_t CountRooms(std::span<const RaidsTable::Stage> stages) {
    // Starting stages don't count as rooms: a raid with one of them and nine others has 9.
    return static_cast<int32_t>(std::ranges::count_if(
        stages, [](const auto& stage) { return !Constants::Level::IsStarting(stage.Type); }));
}

std::vector<std::string> AwardTextsOf(const RaidsConfiguration::StageReward& reward) {
    std::vector<std::string> texts{reward.LinkToReward1, reward.LinkToReward2, reward.LinkToReward3};
    // The texts after an erased one move up, so a position in the result needn't be the number of
    // the reward.
    std::erase(texts, "");
    return texts;
}

std::string FirstRaid(const GameConfiguration& game) {
    std::vector<const RaidsConfiguration::Raid*> raids;
    for (const auto& raid : game.Logic().Raids.Raids) {
        // A negative index keeps a raid out of the order altogether.
        if (raid.Index >= 0) raids.push_back(&raid);
    }
    // Stable, so raids with the same index keep the order of the table.
    std::ranges::stable_sort(raids, {}, [](const auto* raid) { return raid->Index; });
    // With the indices 2, -1, 0 and 1 and one raid to skip, the sorted list is 0, 1, 2 and the
    // raid with index 1 is taken. A negative setting has to become 0 before the cast, or it would
    // turn into a huge number.
    const auto first = static_cast<std::size_t>(std::max(0, game.Logic().Constants.ABWorkaroundSkipRaids));
    // This also catches an empty list, where even 0 is out of range.
    if (first >= raids.size()) throw engine::GameError("The rules have no first raid");
    return RowKey(raids[first]->Name);
}

}  // namespace configuration
