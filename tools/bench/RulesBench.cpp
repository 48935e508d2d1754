// From the stored copy of the rules to typed tables with their lookups, against a general JSON library that
// only makes its own document of the same text; and both again with the text already unpacked.
#include <benchmark/benchmark.h>
#include <rapidjson/document.h>

#include <string>

#include "configuration/builders/LogicalConfigurationBuilder.h"
#include "configuration/resolver/SecurityUtilities.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/core/Json.h"

namespace {

using namespace configuration;

std::string Name(const char* kind, int number) { return std::string(kind) + "_" + std::to_string(number); }

// As many rows as a grown game has: 1.6 MB of text.
LogicalTable GrownTables() {
    LogicalTable tables;
    // No rules are read without these.
    tables.Heroes.Heroes.emplace_back().Name = "hero";
    tables.Constants.PlayerLevels.emplace_back();
    for (int i = 0; i < 150; ++i) {
        auto& ability = tables.Abilities.Abilities.emplace_back();
        ability.AbilityId = Name("ability", i);
        ability.L1 = ability.L2 = ability.L3 = "flameDamageFactor:0.35;flameDuration:2.5";
        ability.WeightStart = 0.1f * static_cast<float>(i);
    }
    for (int i = 0; i < 140; ++i) {
        auto& enemy = tables.Enemies.Enemies.emplace_back();
        enemy.Name = enemy.View = Name("enemy", i);
        enemy.Attack.Entries = {{"bite", 0.7f}, {"charge", 0.3f}};
        enemy.AttackDamage = {{0.8f, 1.2f}, {1.7f, 2.1f}};
        tables.Enemies.Attacks.emplace_back().Name = Name("attack", i);
    }
    for (int i = 0; i < 60; ++i) {
        auto& item = tables.Items.Items.emplace_back();
        item.Name = item.Sprite = Name("item", i);
        item.MainStatValue = {120, 180, 260, 400};
        item.MainStatIncrease = {7, 9, 12};
    }
    for (int raid = 0; raid < 34; ++raid) {
        auto& chapter = tables.Raids.Chapters.emplace_back();
        chapter.Name = Name("raid", raid);
        chapter.DropItems = {{1, 20}, {20, 40}};
        for (int i = 0; i < 30; ++i) {
            auto& stage = tables.Raids.Stages.emplace_back();
            stage.Name = Name("stage", raid * 100 + i);
            stage.Raid = chapter.Name;
            stage.Levels = {Name("level", raid * 30 + i), Name("level", i)};
            stage.HPBonus = 0.137f * static_cast<float>(i);
            auto& level = tables.Raids.Levels.emplace_back();
            level.Name = stage.Levels[0];
            for (int group = 0; group < 4; ++group)
                level.Spawns.push_back({{"enemy_12", "enemy_7", "_", "enemy_101"}});
        }
    }
    return tables;
}

const std::string& RulesText() {
    static const std::string text = engine::WriteJson(LogicalConfigurationBuilder::Build(GrownTables()));
    return text;
}

const std::string& StoredRules() {
    static const std::string file = StoredDocument::Encrypt(RulesText());
    return file;
}

void LoadRules(benchmark::State& state) {
    const std::string& file = StoredRules();
    for (auto _ : state) {
        benchmark::DoNotOptimize(engine::ReadJson<LogicalConfiguration>(*StoredDocument::Decrypt(file)));
    }
}
BENCHMARK(LoadRules)->Unit(benchmark::kMillisecond);

void LoadRulesWithGeneralLibrary(benchmark::State& state) {
    const std::string& file = StoredRules();
    for (auto _ : state) {
        const std::string json = SecurityUtilities::Decompress(SecurityUtilities::XOR(file));
        rapidjson::Document envelope, document;
        envelope.Parse(json.data(), json.size());
        const auto& content = envelope["Content"];
        document.Parse(content.GetString(), content.GetStringLength());
        benchmark::DoNotOptimize(document);
    }
}
BENCHMARK(LoadRulesWithGeneralLibrary)->Unit(benchmark::kMillisecond);

void ReadRules(benchmark::State& state) {
    const std::string& text = RulesText();
    for (auto _ : state) benchmark::DoNotOptimize(engine::ReadJson<LogicalConfiguration>(text));
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * text.size()));
    state.counters["text"] = static_cast<double>(text.size());
}
BENCHMARK(ReadRules)->Unit(benchmark::kMillisecond);

void ParseRulesWithGeneralLibrary(benchmark::State& state) {
    const std::string& text = RulesText();
    for (auto _ : state) {
        rapidjson::Document document;
        document.Parse(text.data(), text.size());
        benchmark::DoNotOptimize(document);
    }
    state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * text.size()));
}
BENCHMARK(ParseRulesWithGeneralLibrary)->Unit(benchmark::kMillisecond);

}  // namespace
