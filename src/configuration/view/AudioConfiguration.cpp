/*
 * Finds sounds and music by name. Derive completes the lists from the folder and then builds the
 * two lookups that the getters search, so it has to run before the first question and again after
 * the lists change. Names pass through RowKey both when stored and when asked for, which is what
 * makes them meet.
 */
#include "configuration/view/AudioConfiguration.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "configuration/view/SpriteSet.h"
#include "engine/core/IRandom.h"
#include "engine/core/Numbers.h"
#include "engine/scene/Resources.h"

namespace configuration {
namespace {

// "hit" for "hit-2", else the name itself.
std::string_view ExtractNameVariant(std::string_view name) {
    // The number is parsed together with its dash: "hit-2" ends in "-2", a valid number, and gives
    // "hit", while "gun-shot" stays whole. A dash at the very start is left alone, as nothing
    // would remain before it.
    const auto dash = name.rfind('-');
    if (dash == 0 || dash == name.npos || !engine::ParseNumber<int32_t>(name.substr(dash))) return name;
    return name.substr(0, dash);
}

template <class Lookup>
const AudioClipBinding* Pick(const Lookup& lookup, std::string_view name, engine::IRandom& random) {
    // A list that is found is never empty, since MakeLookup puts a binding into each one it
    // creates.
    const auto* bindings = lookup.Find(RowKey(name));
    return bindings ? &random.Pick(*bindings) : nullptr;
}

}  // namespace

DESCRIPTION(AudioClipBinding, Clip, Volume)
DESCRIPTION(AudioConfiguration, Folder, Sounds, Music, NOTE(MusicMenu, "music"), NOTE(MusicCore, "music"),
            NOTE(MusicEvent, "music"), NOTE(MusicBoss, "music"), NOTE(HunterHouseMusic, "music"),
            NOTE(DefaultButton, "sound"), NOTE(DefaultDialogOpen, "sound"), NOTE(DefaultDialogClose, "sound"),
            NOTE(MainMenuToggle, "sound"), NOTE(TalentSelection, "sound"), NOTE(DefaultEnemyDead, "sound"),
            NOTE(CoinSpawned, "sound"), NOTE(CoinReceived, "sound"), NOTE(ItemSpawned, "sound"),
            NOTE(ItemReceived, "sound"), NOTE(PlayerWalk, "sound"), NOTE(Healing, "sound"),
            NOTE(LevelUp, "sound"), NOTE(GatesOpen, "sound"), NOTE(RoadLit, "sound"), NOTE(BossDead, "sound"),
            NOTE(Roulette, "sound"), NOTE(Critical, "sound"), NOTE(BossArrives, "sound"),
            NOTE(WaveArrives, "sound"), NOTE(Aimed, "sound"), NOTE(LowHealth, "sound"), NOTE(Dodge, "sound"),
            NOTE(Rush, "sound"), NOTE(AbilityGained, "sound"), NOTE(Refused, "sound"))

const AudioClipBinding* AudioConfiguration::GetAudioClip(std::string_view name,
                                                         engine::IRandom& random) const {
    return Pick(_sounds, name, random);
}

const AudioClipBinding* AudioConfiguration::GetMusicClip(std::string_view name,
                                                         engine::IRandom& random) const {
    return Pick(_music, name, random);
}

// Turns wrap around: with three clips, turn 4 gives the one at index 1. The pointer leads into the
// lookup and is good only until Derive replaces it.
const AudioClipBinding* AudioConfiguration::GetMusicClip(std::string_view name, std::size_t turn) const {
    const auto* bindings = _music.Find(RowKey(name));
    return bindings ? &bindings->at(turn % bindings->size()) : nullptr;
}

void AudioConfiguration::Derive() {
    // Has to come first, because the lookups hold copies of what is in the lists at that moment.
    if (!Folder.empty()) AddFolder();
    _sounds = MakeLookup(Sounds);
    _music = MakeLookup(Music);
}

void AudioConfiguration::AddFolder() {
    constexpr std::string_view Ending = ".xml";
    for (std::string path : engine::Resources::Current().Folder().List(Folder, Ending)) {
        path.resize(path.size() - Ending.size());
        const ClipAsset clip(path);
        auto& list = path.starts_with(Folder + "/music/") ? Music : Sounds;
        // Compares the clip without its volume, so a listed clip keeps the volume it was given,
        // and a second Derive adds nothing twice.
        if (std::ranges::find(list, clip, &AudioClipBinding::Clip) == list.end()) list.push_back({clip});
    }
}

AudioConfiguration::Lookup AudioConfiguration::MakeLookup(const std::vector<AudioClipBinding>& bindings) {
    Lookup lookup;
    for (const auto& binding : bindings) {
        const std::string name = RowKey(binding.Clip.Name());
        // "hit-2" is stored under "hit-2" and under "hit". For a plain "hit" both keys are the
        // same, and the search below keeps it from being added twice and picked more often.
        for (const std::string_view key : {std::string_view(name), ExtractNameVariant(name)}) {
            auto& named = lookup[key];
            if (std::ranges::find(named, binding) == named.end()) named.push_back(binding);
        }
    }
    return lookup;
}

}  // namespace configuration
