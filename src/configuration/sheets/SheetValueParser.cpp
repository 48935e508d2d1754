/*
 * Turns the text of a cell into a value whose type is known only at run time. Parse first searches
 * the table of syntaxes, whose entries cast the untyped pointer back and call the matching
 * ParseInto; a type not found there is handled by its kind, and optionals and lists lead back into
 * Parse for their elements. Partial results are joined with std::min, which gives the worst one
 * only because CellResult runs from Unreadable over Guessed to Read. CanParse and Allowed make the
 * same choice, table before kind, so the three have to change together.
 */
#include "configuration/sheets/SheetValueParser.h"

#include <algorithm>

#include "configuration/rules/Abilities.h"
#include "configuration/rules/Achievements.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/Enemies.h"
#include "configuration/rules/GoalKinds.h"
#include "configuration/rules/Promotions.h"
#include "configuration/rules/Raids.h"
#include "configuration/rules/RowKey.h"
#include "configuration/rules/Tavern.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace configuration {
namespace {

using engine::Kind;
using engine::Trim;
using engine::TypeInfo;
using enum CellResult;

// Puts a number that was read in its place, or the usual one with a guess.
template <class T>
CellResult Take(const std::optional<T>& read, T& value, std::type_identity_t<T> usual) {
    // The result is Read or Guessed, so a part taken this way can't make the whole cell
    // Unreadable.
    value = read.value_or(usual);
    return read ? Read : Guessed;
}

// An empty cell counts as 0 and as Read. Text that is no number leaves the value as it was.
CellResult ParseInto(std::string_view text, float& value) {
    const auto number = text.empty() ? 0 : ParseDecimal(text);
    if (number) value = *number;
    return number ? Read : Unreadable;
}

CellResult ParseInto(std::string_view text, int32_t& value) {
    const auto number = text.empty() ? 0 : ParseWhole(text);
    if (number) value = *number;
    return number ? Read : Unreadable;
}

// The same rules as for int32_t: empty is 0, and a failure leaves the value alone.
CellResult ParseInto(std::string_view text, int64_t& value) {
    const auto number = text.empty() ? 0 : engine::ParseNumber<int64_t>(Trim(text));
    if (number) value = *number;
    return number ? Read : Unreadable;
}

// An empty cell is a plain false. Any other unknown word, such as "yes", also gives false, but as
// Guessed, so that it can be told apart.
CellResult ParseInto(std::string_view text, bool& value) {
    const std::string word = engine::ToLower(text);
    value = word == "true" || word == "истина" || word == "1";
    return value || word.empty() || word == "false" || word == "ложь" || word == "0" ? Read : Guessed;
}

// "2:5" gives From 2 and To 5. For "5" the index `ends.size() > 1` is 0, so the one piece is read
// twice and both ends become 5. Empty text leaves the default interval and counts as Read.
template <class T>
CellResult ParseInto(std::string_view text, Interval<T>& interval) {
    interval = {};
    if (text.empty()) return Read;
    const auto ends = Pieces(text, ":");
    if (ends.empty()) return Unreadable;
    return std::min(ParseInto(ends[0], interval.From), ParseInto(ends[ends.size() > 1], interval.To));
}

// "wolf:3" has the weight 3, and "wolf" alone the weight 1.
CellResult ParseInto(std::string_view text, StringsWithWeight::Entry& entry) {
    const auto parts = Pieces(text, ":");
    if (parts.empty()) return Unreadable;
    entry.Value = Trim(parts[0]);
    entry.Weight = 1;
    return parts.size() > 1 ? ParseInto(Trim(parts[1]), entry.Weight) : Read;
}

// All or nothing: in "wolf:1;bear:x" the second weight can't be read, so the first entry goes too.
// The list is then empty and the result Guessed, which keeps half a set of weights from being
// used.
CellResult ParseInto(std::string_view text, StringsWithWeight& value) {
    if (SheetValueParser::Parse(text, &value.Entries, engine::TypeOf<decltype(value.Entries)>()) == Read) {
        return Read;
    }
    value.Entries.clear();
    return Guessed;
}

// "3:0.5" gives 3 hits and the probability 0.5. With "3" alone the probability is 0 and the cell
// still counts as Read.
CellResult ParseInto(std::string_view text, DevilProbability& value) {
    const auto parts = Pieces(text, ":");
    if (parts.empty()) return Unreadable;
    value.Probability = 0;
    return std::min(ParseInto(Trim(parts[0]), value.Hits),
                    parts.size() > 1 ? ParseInto(Trim(parts[1]), value.Probability) : Read);
}

// Both parts have to be there: "1:3,2" gives enemies from 1 to 3 and a count from 2 to 2. A part
// that is there but can't be read becomes a default interval, and the result Guessed.
CellResult ParseInto(std::string_view text, MaterialDropSettings& value) {
    const auto parts = Pieces(text, ",");
    if (parts.size() < 2) return Unreadable;
    const auto enemies = SheetValueParser::Parse<IntegerInterval>(Trim(parts[0]));
    const auto count = SheetValueParser::Parse<IntegerInterval>(Trim(parts[1]));
    return std::min(Take(enemies, value.EnemiesRange, {}), Take(count, value.CountRange, {}));
}

// Just the item is required; without more it is Common and of level 1. A rarity or level that
// can't be read falls back to the same values, but as Guessed.
CellResult ParseInto(std::string_view text, DebugItemConfig& value) {
    const auto parts = Pieces(text, ":");
    if (parts.empty()) return Unreadable;
    value = {std::string(parts[0]), ItemRarity::Common, 1};
    CellResult result = Read;
    if (parts.size() > 1) {
        result = Take(engine::ParseEnum<ItemRarity>(parts[1]), value.Rarity, ItemRarity::Common);
    }
    if (parts.size() > 2) result = std::min(result, Take(ParseInteger(parts[2]), value.Level, 1));
    return result;
}

// Makes strings of their own, since the pieces are just views of text that belongs to the caller.
std::vector<std::string> Trimmed(const std::vector<std::string_view>& pieces) {
    std::vector<std::string> texts;
    for (const std::string_view piece : pieces) texts.emplace_back(Trim(piece));
    return texts;
}

// "wolf;bear|bat" makes two groups, the first of wolf and bear, the second of bat. The constraint
// holds the template to the two group types, which are both built from a list of names.
template <class Group>
requires std::same_as<Group, RaidsTable::Level::Spawn> || std::same_as<Group, RaidsTable::Level::WaveSpawn>
    CellResult ParseInto(std::string_view text, std::vector<Group>& groups) {
    groups.clear();
    for (const std::string_view group : Pieces(text, "|")) groups.push_back({Trimmed(Pieces(group, ";"))});
    return Read;
}

// A raid without a difficulty means Normal and is Read; an unknown difficulty also becomes Normal,
// but is Guessed.
CellResult ParseInto(std::string_view text, RaidsTable::Raid::ModeCondition& value) {
    const auto parts = Pieces(text, ":");
    if (parts.empty()) return Unreadable;
    value = {std::string(parts[0]), GameDifficulty::Normal};
    if (parts.size() == 1) return Read;
    value.Raid = RowKey(parts[0]);
    return Take(engine::ParseEnum<GameDifficulty>(parts[1]), value.Mode, GameDifficulty::Normal);
}

// The description is only trimmed, while the template goes through RowKey like other names of
// rows. A missing template is left empty.
CellResult ParseInto(std::string_view text,
                     std::vector<AbilitiesTable::Ability::ParameterDescription>& value) {
    value.clear();
    for (const std::string_view element : Pieces(text, ";")) {
        const auto parts = Pieces(element, ",");
        if (parts.empty()) return Unreadable;
        value.push_back({std::string(Trim(parts[0])), parts.size() > 1 ? RowKey(parts[1]) : ""});
    }
    return Read;
}

// "0.5;1:3" is a probability of 0.5 and a count from 1 to 3. The count of 1 is set only after the
// check for an empty cell, so it applies when a chance stands alone, and an empty cell keeps the
// defaults of the type.
CellResult ParseInto(std::string_view text, EnemiesTable::HeartsRewardSettings& value) {
    value = {};
    const auto parts = Pieces(text, ";");
    if (parts.empty()) return Read;
    value.Count = {1, 1};
    return std::min(ParseInto(parts[0], value.Probability),
                    parts.size() > 1 ? ParseInto(parts[1], value.Count) : Read);
}

// For "50;wolf,bear" HP comes from 50 and two spawns are added. The names are taken as they stand,
// so the result depends on the health alone.
CellResult ParseInto(std::string_view text, EnemiesTable::SpawnOnHPSettings& value) {
    value = {};
    const auto parts = Pieces(text, ";");
    if (parts.empty()) return Read;
    if (parts.size() > 1) {
        for (const std::string_view enemy : Pieces(parts[1], ",")) value.Spawns.emplace_back(enemy);
    }
    return ParseInto(parts[0], value.HP);
}

// Pieces that are empty after trimming, such as what follows the closing bracket, are erased, so
// that exactly the type and its arguments have to remain. "Type()" leaves one piece and is
// therefore Unreadable. Empty arguments between commas are skipped.
CellResult ParseInto(std::string_view text, PromotionsTable::GameplayConditionDefinition& value) {
    auto parts = Trimmed(Pieces(text, "()"));
    std::erase(parts, "");
    if (parts.size() != 2) return Unreadable;
    value = {std::move(parts[0]), {}};
    for (const std::string_view argument : Pieces(parts[1], ",")) {
        if (std::string key = RowKey(argument); !key.empty()) value.Arguments.push_back(std::move(key));
    }
    return Read;
}

// An element without exactly two parts still adds an entry, with default values, so the list keeps
// one entry for each element and later ones don't move up.
CellResult ParseInto(std::string_view text, std::vector<RaidsTable::SpecialScaleParameters>& value) {
    value.clear();
    CellResult result = Read;
    for (const std::string_view element : Pieces(text, ";")) {
        const auto parts = Pieces(element, ",");
        auto& parameters = value.emplace_back();
        if (parts.size() != 2) {
            result = Guessed;
            continue;
        }
        result = std::min({result, Take(ParseInteger(parts[0]), parameters.Try, 0),
                           Take(ParseInteger(parts[1]), parameters.Modifier, 0)});
    }
    return result;
}

// Unlike the scale parameters above, a bad element is dropped here. A count that can't be read
// becomes 0 and so fails the same test as a count of 0 or less: "wolf,2;bear,0" keeps only the
// first cost and is Guessed.
CellResult ParseInto(std::string_view text, std::vector<TavernTable::HideCost>& value) {
    value.clear();
    CellResult result = Read;
    for (const std::string_view element : Pieces(text, ";")) {
        const auto parts = Pieces(element, ",");
        TavernTable::HideCost cost;
        if (parts.size() == 2) cost = {RowKey(parts[0]), ParseInteger(parts[1]).value_or(0)};
        if (cost.Hide.empty() || cost.Count <= 0) {
            result = Guessed;
        } else {
            value.push_back(std::move(cost));
        }
    }
    return result;
}

// Missing parts get their usual text, which for the second is "hard_404". An empty cell is filled
// in the same way but reported as Unreadable.
CellResult ParseInto(std::string_view text, AchievementsTable::EntryStep& value) {
    const auto parts = Pieces(text, ";");
    const auto part = [&](std::size_t i, const char* usual) {
        return i < parts.size() ? RowKey(parts[i]) : usual;
    };
    value = {part(0, ""), part(1, "hard_404"), part(2, "")};
    return text.empty() ? Unreadable : Read;
}

// The types with a syntax of their own.
struct Syntax {
    engine::TypeGetter type;
    const char* allowed;
    // The pointer must lead to a living object of exactly the type that the entry's getter
    // describes; nothing checks it.
    CellResult (*parse)(std::string_view text, void* value);
};

// The lambda captures nothing and so fits a plain function pointer. A type without a ParseInto of
// its own fails to compile here.
template <class T>
constexpr Syntax SyntaxOf(const char* allowed) {
    return {&engine::TypeOf<T>, allowed,
            [](std::string_view text, void* value) { return ParseInto(text, *static_cast<T*>(value)); }};
}

// An entry here goes before the general rules, which is how a vector such as that of HideCost gets
// its own syntax instead of the one for lists. The texts are written by hand and have to be
// changed along with the ParseInto they describe.
constexpr Syntax syntaxes[] = {
    SyntaxOf<int32_t>("a whole number"),
    SyntaxOf<int64_t>("a whole number"),
    SyntaxOf<float>("a number"),
    SyntaxOf<bool>("true or false"),
    SyntaxOf<FloatInterval>("a number, or two as from:to"),
    SyntaxOf<IntegerInterval>("a whole number, or two as from:to"),
    SyntaxOf<StringsWithWeight>("names with weights: name:weight;name:weight"),
    SyntaxOf<StringsWithWeight::Entry>("name:weight"),
    SyntaxOf<DevilProbability>("hits:chance"),
    SyntaxOf<MaterialDropSettings>("enemies,count; each a whole number or from:to"),
    SyntaxOf<DebugItemConfig>("item:rarity:level"),
    SyntaxOf<std::vector<RaidsTable::Level::Spawn>>("groups of enemies: enemy;enemy|enemy"),
    SyntaxOf<std::vector<RaidsTable::Level::WaveSpawn>>("groups of enemies: enemy;enemy|enemy"),
    SyntaxOf<RaidsTable::Raid::ModeCondition>("raid:difficulty"),
    SyntaxOf<std::vector<AbilitiesTable::Ability::ParameterDescription>>(
        "description,template;description,template"),
    SyntaxOf<EnemiesTable::HeartsRewardSettings>("chance;count, the count a whole number or from:to"),
    SyntaxOf<EnemiesTable::SpawnOnHPSettings>("health;enemy,enemy"),
    SyntaxOf<PromotionsTable::GameplayConditionDefinition>("Type(argument,argument)"),
    SyntaxOf<std::vector<RaidsTable::SpecialScaleParameters>>("try,percent;try,percent"),
    SyntaxOf<std::vector<TavernTable::HideCost>>("hide,count;hide,count, each count above 0"),
    SyntaxOf<AchievementsTable::EntryStep>("parameter;award;description"),
};

// Types are compared by the address of their description, not by name or kind. Null sends the
// caller on to the rules by kind.
const Syntax* FindSyntax(const TypeInfo& type) {
    for (const Syntax& syntax : syntaxes) {
        if (&syntax.type() == &type) return &syntax;
    }
    return nullptr;
}

// Lists in a list are cut at "|" first, so that the ";" inside each stays for the inner call:
// "a;b|c" is the lists a, b and c. A bad piece doesn't stop the reading, and its place, made by
// add before parsing, isn't taken out again.
CellResult ParseList(std::string_view text, void* value, const engine::ListInfo& type) {
    type.reset(value);
    const TypeInfo& element = type.element();
    CellResult result = Read;
    for (const std::string_view piece : Pieces(text, element.kind == Kind::List ? "|" : ";")) {
        result = std::min(result, SheetValueParser::Parse(Trim(piece), type.add(value), element));
    }
    return result;
}

}  // namespace

CellResult SheetValueParser::Parse(std::string_view text, void* value, const TypeInfo& type) {
    if (const Syntax* syntax = FindSyntax(type)) return syntax->parse(text, value);
    switch (type.kind) {
        case Kind::String: static_cast<std::string*>(value)->assign(text); return Read;
        case Kind::Enum: {
            const auto& enumeration = type.As<engine::EnumInfo>();
            const auto number = enumeration.Parse(text);
            // An unknown name leaves the old value in place.
            if (number) enumeration.set(value, *number);
            return number ? Read : Unreadable;
        }
        case Kind::Optional: {
            const auto& optional = type.As<engine::OptionalInfo>();
            // The optional is filled before its element is parsed, so it is not emptied again when
            // that fails.
            return Parse(text, optional.emplace(value), optional.element());
        }
        case Kind::List:
            // Asked before ParseList, which would reset the list even if its elements could never
            // be read.
            return CanParse(type) ? ParseList(text, value, type.As<engine::ListInfo>()) : Unreadable;
        default: return Unreadable;
    }
}

// Goes by the type alone and follows it inwards: a list of optional int32_t passes, as int32_t has
// a syntax.
bool SheetValueParser::CanParse(const TypeInfo& type) {
    if (type.kind == Kind::String || type.kind == Kind::Enum || FindSyntax(type)) return true;
    if (type.kind == Kind::List) return CanParse(type.As<engine::ListInfo>().element());
    return type.kind == Kind::Optional && CanParse(type.As<engine::OptionalInfo>().element());
}

// Built from the inside out: a list of int32_t gives "a list separated by ;, each: a whole
// number". Types that CanParse refuses also end at "a text", so ask it first.
std::string SheetValueParser::Allowed(const TypeInfo& type) {
    if (const Syntax* syntax = FindSyntax(type)) return syntax->allowed;
    switch (type.kind) {
        case Kind::Enum: {
            std::string names;
            for (const auto& value : type.As<engine::EnumInfo>().values) {
                names += (names.empty() ? "" : ", ") + std::string(value.name);
            }
            return "one of " + names;
        }
        case Kind::Optional: return Allowed(type.As<engine::OptionalInfo>().element());
        case Kind::List: {
            const TypeInfo& element = type.As<engine::ListInfo>().element();
            return "a list separated by " + std::string(element.kind == Kind::List ? "|" : ";") +
                   ", each: " + Allowed(element);
        }
        default: return "a text";
    }
}

}  // namespace configuration
