#pragma once
#include <filesystem>
#include <map>
#include <string>

using Counts = std::map<std::string, int>;  // by name, such as "coins"; none are 0

// What happened to a player, and what the profile must hold because of it. A file, which outlives a game that
// is killed.
class Diary {
public:
    explicit Diary(std::filesystem::path file) : _file(std::move(file)) {}

    // The profile holds this when the story begins.
    void Had(const Counts& things) { Write("had", things); }
    // In the room that is being played: lost with it until the run is saved.
    void Found(const Counts& things) { Write("found", things); }
    // Straight into the profile, with its next save.
    void Got(const Counts& things) { Write("got", things); }

    // These change what the lines before them mean.
    static constexpr const char *RunSaved = "run-saved", *ProfileSaved = "profile-saved", *Killed = "killed",
                                *RunEnds = "run-ends", *FightLost = "fight-lost";
    void Note(const std::string& what);

    struct Sum {
        Counts profile;
        bool runCounted = false;
    };
    Sum Read() const;

private:
    void Write(const std::string& verb, const Counts& things);

    std::filesystem::path _file;
};

// What `now` has more than `before`, or less.
Counts Difference(const Counts& now, const Counts& before);
void AddTo(Counts& sum, const Counts& things);
std::string ToText(const Counts& things);
