// Abilities as the game offers them, with the real rules: run from the project's folder.
#include <benchmark/benchmark.h>

#include "abilities/AbilitiesService.h"
#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/resolver/StoredDocument.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/IRandom.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "framework/services/ILocalizationService.h"

namespace {

using namespace game;

struct NoTexts final : framework::ILocalizationService {
    const std::string& Current() const override { return _current; }
    const std::vector<std::string>& Supported() const override { return _supported; }
    void LoadLanguage(std::string_view) override {}
    std::string Localize(std::string_view) const override { return {}; }

private:
    std::string _current;
    std::vector<std::string> _supported;
};

// The three abilities of a level-up, late in a run; the argument is the weight modifier.
void OfferAbilities(benchmark::State& state) {
    const auto file = engine::ReadFile("build/content/Configuration/fbase.txt");
    const auto rules = engine::ReadJson<configuration::LogicalConfiguration>(
        configuration::StoredDocument::Decrypt(file.value()).value());
    const NoTexts texts;
    engine::Random random(7);
    const AbilitiesService service(rules.Abilities, texts, framework::ReactiveProperty<int32_t>(9), random);
    PlayerAbilitiesComp held;
    for (int i = 0; i < 30; ++i) held.IncreaseAbility(service.PickLevelUpAbilities(held, 3, 0).front(), 1);
    const auto modifier = static_cast<int32_t>(state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(service.PickLevelUpAbilities(held, 3, modifier));
}
BENCHMARK(OfferAbilities)->Arg(0)->Arg(10);

}  // namespace
