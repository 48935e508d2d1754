#pragma once
#include <deque>
#include <map>
#include <set>

#include "Books.h"

class Session;

// A player who comes back every evening and touches whatever there is to touch. He never knows what he does;
// so what he has must agree with what he is shown, after each start of the game, too.
class Regular {
public:
    Regular(Session& session, std::uint64_t seed);

    // Throws GameError when something is wrong.
    void LiveEvening();

    // What he touched last, one a line.
    std::string LastTouches() const;
    // What he was and had at the end of the last evening, in a line.
    const std::string& Summary() const { return _summary; }
    // The names of all windows of the menu that he has seen.
    const std::set<std::string>& Windows() const { return _windows; }

private:
    bool Chance(int percent) { return _random.Range(0, 100) < percent; }
    void Open();
    void End(bool killed);
    void PassTime();
    void ChooseAnswers();

    void Step();
    void Fight(game::JourneyCtx& run);
    void Touch();
    bool TouchAnything();
    void ReachRest();
    std::string Describe();

    Session& _session;
    engine::Random _random;
    Books _books;
    std::map<std::string, int> _touches;
    std::deque<std::string> _lastTouches;
    std::set<std::string> _windows;
    std::string _summary;
    const game::JourneyCtx* _run = nullptr;  // only compared
    int _framesInRun = 0, _framesHelpless = 0;
    bool _weak = false, _runEnded = false;
    bool _storeIsSlow = false, _isOwed = false;  // the next start brings what he has paid for
    framework::Subscription _runEnds;
};
