#pragma once
#include <optional>
#include <string>

#include "MortalDisk.h"
#include "Witness.h"

class Session;

// What a player owns by the last save, from one start of the game to the next. Whatever doesn't agree throws
// a GameError.
class Books {
public:
    explicit Books(Session& session) : _session(session) {}

    // After each start. `isOwed`: it may bring what was paid for.
    void Open(bool isOwed);
    // While the game is still there: what the books must say when it has been closed.
    Counts Owned() const;
    void Close(const Counts& owned);
    void CloseAfterKill() { _disk.reset(); }

    // The balances that the menu shows are those of the profile.
    void CompareWithShown() const;

private:
    Session& _session;
    std::optional<MortalDisk> _disk;
    std::optional<Counts> _saved;
    std::string _season;      // of the last save; what was left in it comes with the next one
    bool _lootWaits = false;  // of a run or of a level; the next start brings it
};
