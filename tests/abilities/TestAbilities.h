/*
 * Builds an abilities service with its own rules, texts and temporary folder, so that a test can
 * question it through the arrow without starting a game. Members come to life in the order they
 * are declared, and the service stands last because it is handed several of those above it. A test
 * may change CompletedRaid or HasPet and ask again.
 */
#pragma once
#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "abilities/PlayerAbilitiesComp.h"
#include "engine/core/IRandom.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/TestContext.h"
#include "framework/services/LocalizationService.h"

namespace game {

// The abilities service in small surroundings, and what was logged since.
class TestAbilities {
public:
    using Ability = configuration::AbilitiesConfiguration::Ability;

    explicit TestAbilities(configuration::AbilitiesConfiguration rules,
                           const std::string& texts = "key,en\nburn-desc,Burns {Duration} s\n")
        : Rules(std::move(rules)), _texts(texts) {}
    // Runs before the members are destroyed, so the folder is given up while it still exists.
    ~TestAbilities() { engine::AppFolder::Choose({}); }

    // A row that is offered with this weight, whatever the offer.
    static Ability Row(const char* key, std::vector<std::string> levels = {"damage:1"}, float weight = 1) {
        Ability row;
        row.AbilityKey = key;
        row.Parameters = std::move(levels);
        row.WeightStart = row.WeightLevelUp = row.WeightAngel = row.WeightDevil = row.WeightRoulette = weight;
        return row;
    }

    const AbilitiesService* operator->() const { return &Service; }

private:
    engine::TemporaryFolder _folder;
    // The comma expression chooses the folder while the members are being built, after _folder and
    // before the service; the value itself is just true.
    const bool _chosen = (engine::AppFolder::Choose(_folder.Path()), true);

public:
    framework::CapturedLog Log;
    const configuration::AbilitiesConfiguration Rules;
    framework::ReactiveProperty<int32_t> CompletedRaid;
    PlayerAbilitiesComp Held;

private:
    const std::string _texts;

public:
    framework::LocalizationService Localization{_texts, "en"};
    engine::Random Random{7};
    bool HasPet = true;
    // HasPet is read through this at each call, so a change made later by the test counts.
    AbilitiesService Service{Rules, Localization, CompletedRaid, Random, [this] { return HasPet; }};
};

}  // namespace game
