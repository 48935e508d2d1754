/*
 * Appends what a player gains to a text file, a line each, and replays the lines to tell what the
 * profile must hold. Read keeps gains apart by how they would be lost: those of the room, of the
 * run, and those made at once. The marker lines move them on or drop them, so the order of the
 * lines decides the sum.
 */
#include "Diary.h"

#include <fstream>
#include <sstream>
#include <utility>

void AddTo(Counts& sum, const Counts& things) {
    for (const auto& [thing, count] : things) {
        if ((sum[thing] += count) == 0) sum.erase(thing);
    }
}

Counts Difference(const Counts& now, const Counts& before) {
    Counts difference = now;
    for (const auto& [thing, count] : before) difference[thing] -= count;
    std::erase_if(difference, [](const auto& entry) { return entry.second == 0; });
    return difference;
}

std::string ToText(const Counts& things) {
    std::string text;
    // Read splits this at spaces, so a name must not contain one.
    for (const auto& [thing, count] : things) text += " " + std::to_string(count) + " " + thing;
    return text;
}

// Opened and flushed for each line, so that what is noted outlives a kill of the process right
// after it.
void Diary::Note(const std::string& what) { std::ofstream(_file, std::ios::app) << what << std::endl; }

void Diary::Write(const std::string& verb, const Counts& things) {
    if (!things.empty()) Note(verb + ToText(things));
}

Diary::Sum Diary::Read() const {
    Sum sum;
    Counts run, room;
    // What changes the profile at once: now, by the run's own file, by the profile's. Who goes on with a run
    // has what its file says.
    Counts atOnce, inRun, inProfile;
    bool isRunSaved = false, ends = false;
    std::ifstream file(_file);
    for (std::string line; std::getline(file, line);) {
        std::istringstream words(line);
        std::string what;
        words >> what;
        Counts things;
        std::string thing;
        for (int count = 0; words >> count >> thing;) things[thing] = count;
        if (what == "had") AddTo(sum.profile, things);
        if (what == "found") AddTo(room, things);
        if (what == "got") AddTo(atOnce, things);
        if (what == FightLost) room.erase("kills");
        if (what == RunEnds) ends = true;
        if (what == RunSaved) {
            AddTo(run, std::exchange(room, {}));
            inRun = atOnce;
            isRunSaved = true;
        }
        if (what == ProfileSaved) {
            inProfile = atOnce;
            // Only a save of the profile after the run's end brings in the run and its last room.
            if (!std::exchange(ends, false)) continue;
            for (Counts* part : {&run, &room, &atOnce}) AddTo(sum.profile, std::exchange(*part, {}));
            inProfile.clear();
            isRunSaved = false;
            sum.runCounted = true;
        }
        if (what == Killed) {
            room.clear();
            // With 5 coins got before the run was saved and 2 after it, a kill leaves 5.
            atOnce = isRunSaved ? inRun : inProfile;
            ends = false;
        }
    }
    AddTo(sum.profile, atOnce);
    return sum;
}
