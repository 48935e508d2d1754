#pragma once
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>

#include "app/Program.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/IMetaContext.h"

namespace game {

// A player who plays, buys, equips, fuses, claims, brews and sends whenever he can, in the real game without
// a window. He closes it at any moment; films fail, and the store answers late. Analytics are his ledger:
// what they were told adds up to what he owns.
class EagerPlayer {
public:
    explicit EagerPlayer(std::uint64_t seed);
    ~EagerPlayer();

    void LiveDay();

    struct Calls {
        int done = 0;
        std::map<std::string, int> refused;  // by reason
    };
    std::map<std::string, Calls> Operations;
    std::map<std::string, int> Events;  // told to analytics, by name
    std::vector<std::string> Faults;    // none is the aim
    int Restarts = 0;
    int Runs = 0;

    // What he has achieved, in a line.
    std::string Describe();

private:
    class Ledger;

    void Open();
    void Close();
    void Step(int frames = 1);
    IMetaContext& Meta();
    bool Chance(int percent) { return _random.Range(0, 100) < percent; }

    void Play();
    void Act();
    void WaitForFilm();
    void Try(const std::string& operation, const std::string& arguments);
    void CheckBalances(const std::string& after);

    engine::TemporaryFolder _folder;
    engine::ManualClock _clock;
    engine::Random _random;
    engine::NullRenderer _nothing;
    std::map<std::string, std::int64_t> _balances;  // by the ledger
    std::unique_ptr<Program> _game;
    int _doneToday = 0;
    int _today = 0;
};

}  // namespace game
