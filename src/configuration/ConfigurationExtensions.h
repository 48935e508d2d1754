#pragma once
#include <span>
#include <string>
#include <string_view>

#include "configuration/rules/EventsRework.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "configuration/rules/Raids.h"
#include "configuration/view/Asset.h"
#include "engine/ui/Sprite.h"

namespace configuration {

class GameConfiguration;
struct LogicalConfiguration;
struct PetsViewConfiguration;
struct PlayerViewConfiguration;
struct UIViewConfiguration;

// The pictures of things by the names that stand in the rules; blanks and letter case don't matter, and what
// has no picture gets the default one of its kind.
engine::SpriteRef GetItemSprite(const UIViewConfiguration& ui, std::string_view item);
engine::SpriteRef GetMaterialSprite(const UIViewConfiguration& ui, std::string_view material);
engine::SpriteRef GetHideSprite(const UIViewConfiguration& ui, std::string_view hide);
engine::SpriteRef GetPotionSprite(const UIViewConfiguration& ui, std::string_view potion);
engine::SpriteRef GetRecipeSprite(const UIViewConfiguration& ui, std::string_view recipe);
engine::SpriteRef GetTalentIcon(const UIViewConfiguration& ui, std::string_view icon);  // exact name
engine::SpriteRef GetAbilityIcon(const UIViewConfiguration& ui, std::string_view icon);
engine::SpriteRef GetAbilityIcon(const GameConfiguration& game, PlayerAbilityId ability);
engine::SpriteRef GetPromotionIcon(const UIViewConfiguration& ui, std::string_view icon);
engine::SpriteRef GetRaidImage(const UIViewConfiguration& ui, std::string_view image);
// Null without one.
engine::SpriteRef GetEventRewardSprite(const UIViewConfiguration& ui, std::string_view reward);
engine::SpriteRef GetHeroPortrait(const UIViewConfiguration& ui, std::string_view portrait);
engine::SpriteRef GetHeroPortraitThumb(const UIViewConfiguration& ui, std::string_view thumb);
engine::SpriteRef GetEventBackground(const UIViewConfiguration& ui, std::string_view image);
engine::SpriteRef GetLeagueSprite(const UIViewConfiguration& ui, std::string_view icon);

// The hero's figure: the hero's own, else that of the armour worn, else the default one. Names may be empty.
const TemplateAsset& GetPlayerView(const PlayerViewConfiguration& player, std::string_view heroView,
                                   std::string_view armorView);
// A pet's figure, else the default one.
const TemplateAsset& GetPetView(const PetsViewConfiguration& pets, std::string_view petView);

bool IsTutorial(std::string_view raid);
// Null when there is none of this name.
const RaidsConfiguration::Raid* FindRaid(const LogicalConfiguration& rules, std::string_view name);
const EventsReworkTable::EventsRework* FindEvent(const LogicalConfiguration& rules, std::string_view name);
// How the event's tile sets follow each other. Null when the rules don't say.
const EventsReworkTable::EventsReworkStages* FindStages(const EventsReworkConfiguration& events,
                                                        const EventsReworkTable::EventsRework& event);
// There are none for the nightmare.
const std::vector<RaidsTable::Stage>& StagesOf(const RaidsConfiguration::Raid& raid,
                                               GameDifficulty difficulty);
// Without the rooms that only offer abilities at the start.
int32_t CountRooms(std::span<const RaidsTable::Stage> stages);
// What reaching the stage brings, as award texts.
std::vector<std::string> AwardTextsOf(const RaidsConfiguration::StageReward& reward);
// The raid that a new player starts with, in lower case.
std::string FirstRaid(const GameConfiguration& game);

}  // namespace configuration
