// The real rules and texts: what a designer adds is checked here without a line of code.
#include <gmock/gmock.h>

#include <cmath>

#include "abilities/TestAbilities.h"
#include "configuration/constants/Constants.h"
#include "configuration/resolver/StoredDocument.h"
#include "configuration/rules/CellText.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"

namespace game {
namespace {

using configuration::PlayerAbilityId;
using testing::AllOf;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// Reads the built content, not its sources, so the content has to be built before these tests run.
std::string Made(const char* document) {
    const auto file = engine::ReadFile(std::string(PROJECT_FOLDER "/build/content/") + document);
    return configuration::StoredDocument::Decrypt(file.value()).value();
}

struct AbilitiesContent : testing::Test {
    TestAbilities abilities{
        std::move(
            engine::ReadJson<configuration::LogicalConfiguration>(Made("Configuration/fbase.txt")).Abilities),
        Made("Localization/nunit.txt")};
    // Taken from the enum and not from the rules, so an ability that was added to the code but has
    // no row is noticed too.
    const std::span<const engine::Enumerator> ids =
        engine::TypeOf<PlayerAbilityId>().As<engine::EnumInfo>().values;

    // check(ability, level) for each level of each ability.
    template <class F>
    void ForEachLevel(F check) {
        for (const auto& id : ids) {
            const auto ability = static_cast<PlayerAbilityId>(id.value);
            const int32_t levels = abilities->GetAbilityMaximumLevel(ability);
            // Without this an ability with no levels would skip the loop below and pass unseen.
            EXPECT_GT(levels, 0) << id.name;
            for (int32_t level = 1; level <= levels; ++level) {
                SCOPED_TRACE(std::string(id.name) + ", level " + std::to_string(level));
                check(ability, level);
            }
        }
    }
};

// Making the fixture already parses the rules, and a parameter that is missing there gets logged.
// So there is nothing to call first.
TEST_F(AbilitiesContent, HasAllValuesOfAllAbilities) { EXPECT_THAT(abilities.Log.lines, IsEmpty()); }

TEST_F(AbilitiesContent, ReadsWellInEveryLanguage) {
    // A brace that is left over is a placeholder that no parameter has filled.
    const auto text = AllOf(Not(IsEmpty()), Not(HasSubstr("{")), Not(HasSubstr("*")));
    for (const std::string& language : abilities.Localization.Supported()) {
        abilities.Localization.LoadLanguage(language);
        SCOPED_TRACE(language);
        ForEachLevel([&](PlayerAbilityId ability, int32_t level) {
            EXPECT_THAT(abilities->GetAbilityLocalizedName(ability), text);
            EXPECT_THAT(abilities->GetAbilityLocalizedDescription(ability, level), text);
            for (const auto& shown : abilities->GetParametersDescription(ability)) {
                EXPECT_THAT(abilities.Localization.Localize(shown.Description), text);
                EXPECT_THAT(
                    abilities->InjectAbilityDescriptionParameters(ability, shown.ValueTemplate, level),
                    Not(HasSubstr("{")));
            }
        });
    }
    // Looked at after all languages: a placeholder with an unknown name is logged when a text is
    // filled, and it may be wrong in one translation only.
    EXPECT_THAT(abilities.Log.lines, IsEmpty());
}

TEST_F(AbilitiesContent, OffersNothingThatSpoilsWhatIsHeld) {
    using enum PlayerAbilityId;
    // The first is held, the second must not be offered then. Two that spoil each other stand here
    // in both orders, as each entry checks one direction.
    const std::pair<PlayerAbilityId, PlayerAbilityId> pairs[] = {
        {BoomerangPenetration, Penetration},  // the crook's shots go through everybody, and lose nothing
        {EnemyRicochet, Penetration},         // shots that jump on never fly through
        {Penetration, EnemyRicochet},        {EnemyRicochet, ProjectileHoming},
        {ProjectileHoming, EnemyRicochet},
    };
    for (const auto& [own, spoiling] : pairs) {
        PlayerAbilitiesComp held;
        held.IncreaseAbility(own, 1);
        // Offers are drawn at random, so a single one could miss the spoiling ability by luck.
        for (int i = 0; i < 1000; ++i) {
            EXPECT_THAT(abilities->PickLevelUpAbilities(held, 3, 0), Not(testing::Contains(spoiling)));
        }
    }
}

// A sheet's 0.07 is no exact float; players must read 7% nevertheless.
TEST_F(AbilitiesContent, ShowsThePercentagesThatDesignersWrote) {
    int shown = 0;
    ForEachLevel([&](PlayerAbilityId ability, int32_t level) {
        const auto& row = *abilities.Rules.AbilitiesLookup.at(configuration::Constants::AbilityKey(ability));
        // The description and the value templates together are all the places where a parameter of
        // this ability can be shown.
        std::string texts = abilities.Localization.Localize(row.Description);
        for (const auto& parameter : row.ParametersDescription) texts += parameter.ValueTemplate;
        // Levels count from 1, the texts from 0.
        const std::string& written = row.Parameters[static_cast<std::size_t>(level - 1)];
        for (const auto piece : configuration::Pieces(written, ";")) {
            const auto parts = configuration::Pieces(piece, ":");
            // The place and the texts both go through RowKey, so that they are compared in the
            // same form.
            const std::string place = configuration::RowKey("{" + std::string(parts[0]) + "%}");
            // Parameters that no text shows as a percentage have nothing to compare.
            if (configuration::RowKey(texts).find(place) == texts.npos) continue;
            // Worked out from the written text and not from the parsed parameters, so the two ways
            // check each other: "0.07" gives 7 after rounding.
            const double percents = engine::ParseNumber<double>(parts[1]).value() * 100;
            EXPECT_EQ(abilities->InjectAbilityDescriptionParameters(ability, place, level),
                      std::to_string(std::lround(percents)))
                << place;
            ++shown;
        }
    });
    // If the search above stopped finding places, the loop would compare nothing and still pass;
    // this bound prevents that.
    EXPECT_GT(shown, 100);
}

}  // namespace
}  // namespace game
