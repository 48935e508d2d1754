#pragma once
#include <deque>
#include <mutex>
#include <optional>

#include "engine/services/IModalPresenter.h"

namespace engine {

// Late: after a minute. Twice: it repeats itself a second later.
enum class AdAnswer { Watched, Skipped, Failed, Late, Twice, Never };
// Pending: the money arrives when the player has left, and the next start delivers.
enum class StoreAnswer { Ok, Refused, Pending, Late, Twice, Never };

// What a desktop has in place of a phone's services: someone to ask, and a list of what was asked for. All
// stand-ins share one. Nobody is there to answer until a presenter is set; questions are then answered with
// their first button, and waits simply end.
class Desktop {
public:
    // Answers given without asking: a script's choices.
    std::optional<AdAnswer> Ad;
    std::optional<StoreAnswer> Store;
    std::optional<bool> Network;  // reachable; always so while nobody is there

    bool OpensPages = true;  // web pages; otherwise they are only noted

    void SetPresenter(IModalPresenter* presenter) { _presenter = presenter; }
    bool HasPlayer() const { return _presenter != nullptr; }
    void Ask(const Modal& modal, Callback<void(int)> closed);

    // Runs the action in a later frame, in the game's thread: no service answers from within the call that
    // asked. May be called from any thread.
    void Later(Action action, double seconds = 0);
    void Update(float seconds);
    static constexpr double LateSeconds = 60;

    // The latest calls, one a line: "ads show main".
    void Note(std::string call);
    const std::deque<std::string>& Calls() const { return _calls; }

private:
    struct Waiting {
        double due;
        Action action;
    };

    IModalPresenter* _presenter = nullptr;
    std::deque<std::string> _calls;
    std::mutex _mutex;  // of the two below
    std::vector<Waiting> _waiting;
    double _time = 0;
};

}  // namespace engine
