/*
 * Goes through the sheets and reports names that lead nowhere. Two tables say which column, or
 * which row names, hold names and what those must name. CheckCell cuts a cell into single names,
 * Fault looks each one up among texts, awards, things or the rows of a sheet, and whatever isn't
 * found goes to Content as a fault with its sheet, row and heading. The row names of a sheet are
 * gathered when first asked for and kept for the rest of the run, so the sheets must not change
 * meanwhile.
 */
#include "References.h"

#include <map>
#include <set>

#include "Awards.h"
#include "Things.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Text.h"

using configuration::Sheet;

namespace {

// What the names in a column mean. `Names` is a sheet, whose rows they name, or one of the words below.
struct Reference {
    // A sheet that the content doesn't have is passed over without a fault.
    const char* Sheet;
    // Compared with the headings ignoring case. The entries of RowReferences leave it empty, and
    // there it isn't read.
    const char* Column;  // empty: each
    // Fault tries the words first and takes all else for the name of a sheet. A misspelled word
    // thus finds no rows, and each name in the column becomes a fault.
    const char* Names;
    // Without separators the cell is meant to hold a single name. A column that mixes two levels
    // of lists gives both characters, as ";|" for the waves of Levels.
    const char* Separators = "";  // between several names in a cell; numbers among them are skipped
};

// Fault compares these by their characters, not by address, so no two of them may be equal, and
// none may equal a sheet that is to be looked up by its rows.
constexpr const char* Text = "text";
constexpr const char* Award = "award";
// Kept apart from Award because Awards judges these cells with DropFault instead of Fault.
constexpr const char* Drop = "award that falls in a room";

// A new column with names needs just a row here, unless it names a new kind of thing. A heading
// that no column of the sheet bears checks nothing and isn't reported, so a renamed column has to
// be renamed here as well.
const Reference Columns[] = {
    {"Abilities", "AppearVisualEffect", "effect"},
    {"Abilities", "LocalizationKey", Text},
    {"Abilities", "Description", Text},
    {"Abilities", "Excludes", "Abilities", ";"},
    {"Abilities", "Icon", "ability icon"},
    {"AbilitiesPresets", "Ability", "Abilities"},
    {"Achievements", "Description", Text},
    {"AttackPostEffects", "NextPostEffect", "AttackPostEffects"},
    {"AttackPostEffects", "Projectile", "ProjectileBehaviours"},
    {"AttackPostEffects", "ProjectileView", "shot"},
    {"AttackPostEffects", "Sound", "sound"},
    {"AttackPostEffects", "SpawnEnemy", "Enemies"},
    {"AttackPostEffects", "VFX", "effect"},
    {"BattlePass", "DescLocKey", Text},
    {"BattlePass", "InfiniteStepReward", Award},
    {"BattlePass", "InnAppForAdvanced", "InAppPurchases"},
    {"BattlePass", "InnAppForNextSeasons", "InAppPurchases"},
    {"BattlePass", "InnAppForOpen", "InAppPurchases"},
    {"BattlePass", "InnAppForUpgrade", "InAppPurchases"},
    {"BattlePass", "NameLocKey", Text},
    {"BattlePassReward", "BattlePass", "BattlePass"},
    {"BattlePassReward", "FreeReward", Award},
    {"BattlePassReward", "PaidReward", Award},
    {"DailyPacks", "InAppName", "InAppPurchases"},
    {"DailyPacks", "LocKey", Text},
    {"DailyPacks", "PackTitle", Text},
    {"DailyPacks", "Reward", Award, ","},
    {"DailyPacksNew", "InAppName", "InAppPurchases"},
    {"DailyPacksNew", "Ladder", "Ladders"},
    {"DailyPacksNew", "LocKey", Text},
    {"DailyPacksNew", "Reward", Award, ","},
    {"DailyQuestSteps", "Description", Text},
    {"DailyQuestSteps", "Group", "DailyQuests"},
    {"DailyQuestSteps", "Reward", Award},
    {"DailyQuestsRewards", "Group", "DailyQuests"},
    {"DailyQuestsRewards", "Reward", Award},
    {"DebugPresets", "Armor", "Items"},
    {"DebugPresets", "Hero", "Heroes"},
    {"DebugPresets", "Pet1", "Items"},
    {"DebugPresets", "Ring1", "Items"},
    {"DebugPresets", "Weapon", "Items"},
    {"Enemies", "Attack", "Attacks", ";"},
    {"Enemies", "AttackPostEffect", "AttackPostEffects", ";"},
    {"Enemies", "Movement", "Movements", ";"},
    {"Enemies", "OnDeadPostEffects", "AttackPostEffects", ","},
    {"Enemies", "ProjectileBehaviour", "ProjectileBehaviours", ";"},
    {"Enemies", "ProjectileView", "shot", ";"},
    {"Enemies", "SpawnAfterDeath", "Enemies", ";"},
    {"Enemies", "SpawnAfterSuicide", "Enemies"},
    {"Enemies", "SpawnOnHP", "Enemies", ";,"},
    {"Enemies", "TrajectoryTelegraphVFX", "effect"},
    {"Enemies", "View", "enemy"},
    {"EventsRework", "Background", "event background"},
    {"EventsRework", "DescriptionLocKey", Text},
    {"EventsRework", "EventSplashBackground", "event splash"},
    {"EventsRework", "EventSplashDescLocKey", Text},
    {"EventsRework", "NameLocKey", Text},
    {"EventsRework", "Raid", "Raids"},
    {"EventsRework", "Rewards", "event reward", ";"},
    {"EventsRework", "Tilesets", "tile set", ","},
    {"EventsReworkStages", "EventId", "EventsRework"},
    {"EventsReworkStages", "Rewards", Drop, ",|"},
    {"Heroes", "Ability", "Abilities"},
    {"Heroes", "AvailableAbilities", "Abilities", ";"},
    {"Heroes", "DescKey", Text},
    {"Heroes", "LotInAppName", "InAppPurchases"},
    {"Heroes", "NameKey", Text},
    {"Heroes", "Portrait", "portrait"},
    {"Heroes", "PortraitThumb", "portrait thumb"},
    {"Heroes", "View", "hero"},
    {"HeroesExpeditions", "HeroName", "Heroes"},
    {"Hides", "NameKey", Text},
    {"Hides", "Sprite", "hide sprite"},
    {"HidesDrop", "Enemy", "Enemies"},
    {"HidesDrop", "Hide", "Hides"},
    {"InAppsByCohorts", "", "InAppPurchases"},
    {"InnkeeperOrders", "Awards", Award, ";"},
    {"InnkeeperOrders", "Cost", "Hides", ";,"},
    {"InnkeeperOrders", "NameKey", Text},
    {"InnkeeperOrders", "Sprite", "recipe sprite"},
    {"Items", "Abilities", "Abilities", ";"},
    {"Items", "ArmorView", "hero"},
    {"Items", "BoltProjectile", "shot"},
    {"Items", "DefaultProjectile", "shot"},
    {"Items", "DescriptionKey", Text},
    {"Items", "FireProjectile", "shot"},
    {"Items", "IceProjectile", "shot"},
    {"Items", "LvlUpMaterial", "Materials"},
    {"Items", "NameKey", Text},
    {"Items", "PetConfiguration", "Pets"},
    {"Items", "PoisonProjectile", "shot"},
    {"Items", "Sprite", "item sprite"},
    {"Items", "WeaponView", "weapon"},
    {"LeaderboardBots", "League", "Leaderboards"},
    {"Leaderboards", "CurrentLeagueAwards", Award, ";"},
    {"Leaderboards", "Icon", "league icon"},
    {"Leaderboards", "NameKey", Text},
    {"Leaderboards", "NextLeagueAwards", Award, ";"},
    {"Levels", "GateOpenedEffectName", "effect"},
    {"Levels", "LevelObjectsConfig", "room"},
    {"Levels", "Spawns", "Enemies", ";|"},
    {"Levels", "WaveSpawns", "Enemies", ";|"},
    {"LevelExp", "Rewards", Award, ","},
    {"Materials", "DescriptionKey", Text},
    {"Materials", "NameKey", Text},
    {"Materials", "Sprite", "material sprite"},
    {"Pets", "AttackPostEffect", "AttackPostEffects"},
    {"Pets", "ProjectileBehaviour", "ProjectileBehaviours"},
    {"Pets", "ProjectileView", "shot"},
    {"Pets", "View", "pet"},
    {"Potions", "Ability", "Abilities"},
    {"Potions", "DescriptionKey", Text},
    {"Potions", "NameKey", Text},
    {"Potions", "Sprite", "potion sprite"},
    {"ProjectileBehaviours", "ChildView", "shot"},
    {"Promotions", "CostInApp", "InAppPurchases"},
    {"Promotions", "Dialog", "offer layout"},
    {"Promotions", "Icon", "promotion icon"},
    {"Promotions", "Rewards", Award, ";"},
    {"PushNotifications", "Body", Text},
    {"PushNotifications", "Dialog", "window"},
    {"PushNotifications", "SubTitle", Text},
    {"PushNotifications", "Title", Text},
    {"RaidExtraReward", "RaidName", "Raids"},
    {"RaidExtraReward", "Reward", Drop},
    {"RaidRewards", "LinkToReward1", Award},
    {"RaidRewards", "LinkToReward2", Award},
    {"RaidRewards", "LinkToReward3", Award},
    {"RaidRouletteRewards", "RaidName", "Raids"},
    {"RaidStages", "Levels", "Levels", ";"},
    {"Raids", "HardConditions", "Raids", ";"},
    {"Raids", "Image", "raid image"},
    {"Raids", "Localization", Text},
    {"Raids", "LocalizationDescription", Text},
    {"Raids", "NightmareConditions", "Raids", ";"},
    {"ShopHardCurrency", "Image", "picture"},
    {"ShopHardCurrency", "LocalizationKey", Text},
    {"ShopHardCurrency", "ProductId", "InAppPurchases"},
    {"ShopOffers", "Condition", "Raids"},
    {"ShopOffers", "DisableCondition", "Raids"},
    {"ShopOffers", "ProductId", "InAppPurchases"},
    {"ShopOffers", "Rewards", Award, ","},
    {"ShopPotions", "CostInApp", "InAppPurchases"},
    {"ShopPotions", "Potion", "Potions"},
    {"ShopSoftCurrency", "Image", "picture"},
    {"ShopSoftCurrency", "LocalizationKey", Text},
    {"StartDrop", "Pool", "Items or Materials", ";"},
    {"TalentDefinition", "Ability", "Abilities"},
    {"TalentDefinition", "Icon", "talent icon"},
    {"TalentSequence", "Talent", "TalentDefinition"},
    {"WishRewards", "Reward", Award, ","},
    {"WitchRecipes", "Awards", Award, ";"},
    {"WitchRecipes", "Cost", "Hides", ";,"},
    {"WitchRecipes", "NameKey", Text},
    {"WitchRecipes", "SpriteRecipe", "recipe sprite"},
    {"WonderingRacks", "RackLot", "InAppPurchases"},
    {"WonderingRacks", "RackLotWithoutSale", "InAppPurchases"},
    {"WonderingSlots", "RackName", "WonderingRacks"},
};

// Sheets whose row names are names of something else, too.
const Reference RowReferences[] = {
    {"ChestsDrop", "", "Items"},
    {"InAppsByCohorts", "", "InAppPurchases"},
    {"RaidsDrop", "", "Items"},
    {"ShopOffers", "", Text},
};

// Collects the row names of one sheet, or of two joined by " or ", into one set. A name that
// occurs in both is found whichever of them was meant. If no sheet matches, the set is empty.
std::set<std::string> NamesOf(const Content& content, std::string_view sheets) {
    std::set<std::string> names;
    for (const auto& [name, sheet] : content.Sheets) {
        // For "Items or Materials", Items passes because the text begins with "Items or ", and
        // Materials because it ends with " or Materials". Only the first and the last sheet can
        // match this way: the middle one of three would be left out.
        if (name != sheets && sheets.find(name + " or ") != 0 && !sheets.ends_with(" or " + name)) continue;
        // Names are taken as they stand in the sheet, while CheckCell looks for what RowKey makes
        // of a piece. A match needs both in the same form.
        for (const Sheet::Row& row : sheet.Rows) names.insert(row.Name);
    }
    return names;
}

// Holds what the lookups share during one run: the awards, the things and the row names found so
// far.
class ReferenceCheck {
public:
    explicit ReferenceCheck(Content& content) : _content(content), _awards(content), _things(content) {}

    // Checks the cells first and the row names after. A fault doesn't stop it, so one run reports
    // all it finds.
    void Check() {
        for (const Reference& reference : Columns) {
            const Sheet* sheet = _content.Sheets.Find(reference.Sheet);
            if (!sheet) continue;
            // The index of a heading is also the index of its cell, so each row must have a cell
            // for every heading of its sheet.
            for (std::size_t column = 0; column < sheet->Columns.size(); ++column) {
                const std::string& heading = sheet->Columns[column];
                // An empty Column lets every heading through, as for InAppsByCohorts, where all
                // the cells name purchases. The loop goes on after a match, so headings that
                // differ only in case are all checked.
                if (*reference.Column && !engine::SameIgnoringCase(heading, reference.Column)) continue;
                for (const Sheet::Row& row : sheet->Rows)
                    CheckCell(*sheet, row, reference, heading, row.Cells[column]);
            }
        }
        for (const Reference& reference : RowReferences) {
            if (const Sheet* sheet = _content.Sheets.Find(reference.Sheet)) {
                // The row name is treated like a cell, with an empty heading, so the fault points
                // at the row and not at a column.
                for (const Sheet::Row& row : sheet->Rows) CheckCell(*sheet, row, reference, "", row.Name);
            }
        }
    }

private:
    // Takes each piece up to its first colon, brings it into the form of a row key and looks it
    // up. Each bad name in a cell gets a fault of its own.
    void CheckCell(const Sheet& sheet, const Sheet::Row& row, const Reference& reference,
                   std::string_view heading, std::string_view cell) {
        // A piece without a colon stays whole, since find then gives npos and substr takes
        // everything up to the end.
        for (const std::string_view piece : configuration::Pieces(cell, reference.Separators)) {
            // "bite:2" has a weight, "forest:Hard" a difficulty.
            const std::string name = configuration::RowKey(piece.substr(0, piece.find(':')));
            // Blank pieces, "_" and numbers name nothing. The numbers are amounts that stand
            // between the names, so a row whose own name is a number can't be checked here.
            if (name.empty() || name == "_" || configuration::ParseDecimal(name)) continue;
            // An empty answer means the name was found. Otherwise the answer is the end of a
            // sentence that begins with the quoted name.
            const std::string fault = Fault(reference.Names, name);
            if (!fault.empty()) _content.Fault(sheet, row, heading, "\"" + name + "\" " + fault);
        }
    }

    // Picks the lookup by kind. The order matters: the fixed words and the kinds of Things must be
    // sorted out before the rest is taken for a sheet, or a picture would be sought among row
    // names.
    std::string Fault(std::string_view kind, const std::string& name) {
        if (kind == Text)
            return _content.TextKeys.contains(name) ? "" : "is no text; allowed: a key of content/text";
        if (kind == Award) return _awards.Fault(name);
        if (kind == Drop) return _awards.DropFault(name);
        if (Things::IsKind(kind)) return _things.Fault(kind, name);
        // The whole kind is the key, so "Items or Materials" has a set of its own beside that of
        // Items.
        auto& names = _names[std::string(kind)];
        // Gathers the rows at the first name of this kind. A kind without rows stays empty and is
        // gathered again for the next name, with the same result.
        if (names.empty()) names = NamesOf(_content, kind);
        return names.contains(name) ? "" : "isn't there; allowed: the name of a row of " + std::string(kind);
    }

    // Not const, because faults are added to it while its sheets are read.
    Content& _content;
    Awards _awards;
    Things _things;
    // By kind, as written in Reference::Names.
    std::map<std::string, std::set<std::string>> _names;
};

}  // namespace

// The checker lives for this call only, so a later call gathers its row names anew.
void CheckReferences(Content& content) { ReferenceCheck(content).Check(); }
