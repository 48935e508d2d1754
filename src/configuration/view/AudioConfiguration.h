#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace engine {
class IRandom;
}

namespace configuration {

struct AudioClipBinding {
    ClipAsset Clip;
    float Volume = 1;
};

// All sounds and pieces of music, and the names of those that the program itself asks for.
struct AudioConfiguration {
    // All that stands in this folder belongs to them by itself, music in its folder "music". What is listed
    // may have a volume of its own.
    std::string Folder;
    std::vector<AudioClipBinding> Sounds, Music;

    std::string MusicMenu = "menu";
    std::string MusicCore = "gameplay";
    std::string MusicEvent = "event";
    std::string MusicBoss = "boss";
    std::string HunterHouseMusic = "hunters";
    std::string DefaultButton = "button";
    std::string DefaultDialogOpen = "dialog_open";
    std::string DefaultDialogClose = "dialog_close";
    std::string MainMenuToggle = "dialog_close";
    std::string TalentSelection = "talent";
    std::string DefaultEnemyDead = "enemy_dead";
    std::string CoinSpawned = "coin_spawn";
    std::string CoinReceived = "coin_received";
    std::string ItemSpawned = "item_spawn";
    std::string ItemReceived = "item_received";
    std::string PlayerWalk = "running";
    std::string Healing = "healing";
    std::string LevelUp = "level_up";
    std::string GatesOpen = "gates";
    std::string RoadLit = "road_lit";
    std::string BossDead = "boss_dead";
    std::string Roulette = "roulette";
    std::string Critical = "bloody_punch";
    std::string BossArrives = "boss_arrives";
    std::string WaveArrives = "wave_arrives";
    std::string Aimed = "aimed";
    std::string LowHealth = "low_health";
    std::string Dodge = "dodge";
    std::string Rush = "rush";
    std::string AbilityGained = "ability";
    std::string Refused = "refused";

    // By name, in any letter case. "hit" is one of "hit", "hit-1", "hit-2" … at random. Null when there is
    // none.
    const AudioClipBinding* GetAudioClip(std::string_view name, engine::IRandom& random) const;
    const AudioClipBinding* GetMusicClip(std::string_view name, engine::IRandom& random) const;
    // Those that answer to a name by turns, from 0.
    const AudioClipBinding* GetMusicClip(std::string_view name, std::size_t turn) const;

    void Derive();

private:
    void AddFolder();

    using Lookup = engine::OrderedMap<std::string, std::vector<AudioClipBinding>>;
    static Lookup MakeLookup(const std::vector<AudioClipBinding>& bindings);

    Lookup _sounds, _music;
};

DESCRIBED(AudioClipBinding)
DESCRIBED(AudioConfiguration)

}  // namespace configuration
