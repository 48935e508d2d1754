#pragma once
#include <map>
#include <memory>

#include "app/Program.h"
#include "configuration/rules/Raids.h"
#include "engine/core/Callback.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/core/Signal.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/Diary.h"
#include "meta/IMetaContext.h"

namespace game {

class IGameCtx;
class JourneyCtx;

// A player who plays, buys, equips, fuses, claims, brews and sends whenever he can, in the real game without
// a window. He closes it at any moment; films fail, and the store answers late. His runs bring what the game
// has planned for them, as far as he gets: that depends on how strong he has become.
class EagerPlayer {
public:
    // Curious: tries everything, and pays with money about once a week. Sensible: never pays, and keeps to
    // what makes him stronger.
    enum class Manner { Curious, Sensible };
    explicit EagerPlayer(std::uint64_t seed, Manner manner = Manner::Curious, int sessionsPerDay = 3);
    ~EagerPlayer();

    void LiveDay();

    // Plays a run through a new chapter from its first room to its end, by the frame. Without it, at events
    // and in chapters that he has won before, a formula says how far he gets.
    engine::Callback<void(JourneyCtx&)> Fight;
    // Fights for the chapter that comes next, whether he has the energy or not.
    void TryNextChapter() { Play(ChooseRoad(INT32_MAX)); }

    // The game that he plays, to be stepped by Step.
    Program& Running() { return *_game; }
    static constexpr float FrameTime = 1 / 60.0f;
    void Step(int frames = 1);

    // Like fork: true in the new process, which has a copy of all he owns, and luck of its own. His game is
    // closed there: Open it.
    bool Split(std::uint64_t seed);
    void Open();

    struct Calls {
        int done = 0;
        std::map<std::string, int> refused;  // by reason
    };
    std::map<std::string, Calls> Operations;
    std::vector<std::string> Faults;  // none is the aim
    Diary Notes;
    int Restarts = 0;
    int Runs = 0;

    bool HasFinished(configuration::GameDifficulty difficulty);  // all chapters
    // What he has achieved, in a line.
    std::string Describe();
    // 1 when he is as strong as the end of this road wants him.
    float Strength(const std::vector<configuration::RaidsTable::Stage>& stages);

private:
    struct Road {
        const configuration::RaidsConfiguration::Raid* chapter;
        configuration::GameDifficulty difficulty;
        bool isNew;      // he hasn't won it yet
        float progress;  // that he can expect; 1 is the whole road
    };

    void Close();
    IGameCtx& Game();
    IMetaContext& Meta();
    bool Chance(int percent) { return _random.Range(0, 100) < percent; }

    Road ChooseRoad(std::int32_t energy);
    void Play(const Road& road, const std::string& event = "");
    void PlayByHand(const Road& road);
    void PlayByFormula(const Road& road, const std::string& event);
    void PlayEvents();
    void PlayEvent(const std::string& event);

    void GrowStronger();
    void TidyBag();
    std::string WorstItem();
    void WearBest();
    void Act();
    void WaitForFilm();
    bool Try(const std::string& operation, const std::string& arguments = "");
    void CheckBalances(const std::string& after);

    std::unique_ptr<engine::TemporaryFolder> _folder = std::make_unique<engine::TemporaryFolder>();
    engine::ManualClock _clock;
    engine::Random _random;
    engine::NullRenderer _nothing;
    engine::Connection _errors;
    std::unique_ptr<Program> _game;
    Manner _manner;
    int _sessionsPerDay;
    int _doneToday = 0;
    int _today = 0;
};

}  // namespace game
