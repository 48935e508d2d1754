#pragma once
#include <optional>
#include <vector>

#include "MortalDisk.h"
#include "Witness.h"
#include "app/Program.h"

class Session;

// How far a run has come: somewhere in it, nobody left to fight in the last room, in the profile.
enum class Phase { Run, End, Counted };

// The game is killed after so many frames of a phase, or before so many calls to the disk.
struct Death {
    Phase phase = Phase::Run;
    enum Of { Frame, DiskCall } of = Frame;
    int after = 0;
};
using Deaths = std::vector<Death>;

// One start of the game. Plays a run, or goes on with it, until its rewards are taken and the menu is at
// rest, unless death comes first.
class Life {
public:
    Life(Session& session, Diary& diary, Deaths deaths);

    // A weak hero falls sooner or later.
    void Play(const game::JourneyStart& start, bool weak);

private:
    void ComeNearer(Death::Of what);
    void OnReplaced(const std::filesystem::path& file);
    void Help(game::JourneyCtx& run, bool weak);

    Session& _session;
    Diary& _diary;
    Deaths _deaths;
    bool _counted;  // the run is in the profile
    int _framesInRoom = 0;
    std::int32_t _room = -1;
    std::optional<Witness> _witness;
    MortalDisk _disk{[this] {
                         if (_witness) _witness->Look();
                         ComeNearer(Death::DiskCall);
                     },
                     [this](const auto& file) { OnReplaced(file); }};
};

// Takes a run's rewards, closes the windows of the menu and goes on with an interrupted run. Fingers only.
void AnswerWindow(game::Program& program);
