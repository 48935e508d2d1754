// Runs the game by script: drive [FILE], see `drive help`.
#include <cstdio>
#include <fstream>
#include <iostream>

#include "Arguments.h"
#include "Command.h"
#include "Session.h"
#include "engine/core/NeutralMachine.h"

namespace {

// The order of the groups is the order of the help. Run takes the first match, so of two commands
// with one name the earlier would win.
std::vector<Command> AllCommands() {
    std::vector<Command> all;
    for (const auto& group : {StartCommands(), RulesCommands(), TimeCommands(), TouchCommands(),
                              ServiceCommands(), MetaCommands(), RunCommands(), SoakCommands(),
                              KillsCommands(), EveningsCommands(), WindowCommands(), LookCommands()}) {
        all.insert(all.end(), group.begin(), group.end());
    }
    return all;
}

void PrintHelp(const std::vector<Command>& commands) {
    std::printf(
        "drive [FILE]: plays the game by the commands in the file or from standard input, one a line.\n\n");
    for (const auto& command : commands) {
        const std::string usage = command.name + " " + command.arguments;
        // A usage of 34 characters or more fills its column, so the help moves to the next line,
        // under the other helps.
        const char* gap = usage.size() < 34 ? "" : "\n                                    ";
        std::printf("  %-34s%s%s\n", usage.c_str(), gap, command.help.c_str());
    }
    // Written by hand, because Script handles these two words itself and they aren't in the list
    // of commands.
    std::printf("  %-34s%s\n", "repeat COUNT … end", "the lines between them, so many times");
    std::printf("\nLines that begin with # are remarks. The first failure ends the run.\n");
}

// Plays one line. Empty lines and remarks do nothing; an unknown name or words left over after the
// command throw a GameError, which Play reports with the line's place.
void Run(const std::vector<Command>& commands, Session& session, const std::string& line) {
    Arguments words(line);
    if (words.IsEmpty()) return;
    const std::string name = words.Word();
    if (name.front() == '#') return;
    for (const auto& command : commands) {
        if (command.name != name) continue;
        words.Usage = name + " " + command.arguments;
        command.run(session, words);
        if (!words.IsEmpty()) throw engine::GameError("too much after " + words.Usage);
        // Asked after each command, so that an error is told with the line that was just played.
        session.Errors.Check();
        return;
    }
    throw engine::GameError("there is no command " + name);
}

// The lines of a script in the order in which they are played.
class Script {
public:
    // Only a reference is kept: the stream has to outlive the script.
    explicit Script(std::istream& text) : _text(text) {}

    // Null at the end.
    const std::string* Next() {
        // Reads a line only when it is needed, so commands can be typed one by one. Lines already
        // read are kept for further rounds.
        for (std::string line; _next < _lines.size() || std::getline(_text, line);) {
            if (_next == _lines.size()) _lines.push_back(line);
            // Points into _lines, so what Next returns is good only until the next call, which may
            // grow the vector.
            const std::string& next = _lines[_next++];
            Arguments words(next);
            const std::string name = words.IsEmpty() ? "" : words.Word();
            if (name == "repeat") {
                words.Usage = "repeat COUNT";
                // There is one set of counters, so a repeat inside another takes over the outer
                // one's.
                _rounds = words.Number<int>();
                _round = 1;
                _first = _next;
            } else if (name != "end") {
                // With "repeat 3" the round goes 1, 2, 3, and the third "end" lets the script go
                // on. The count is compared at "end", so the lines between are played at least
                // once.
                return &next;
            } else if (_round < _rounds) {
                ++_round;
                _next = _first;
            } else {
                _round = 0;
            }
        }
        return nullptr;
    }
    // Of the last line, from 1, and in which round it was played.
    std::string Place() const {
        // _next already points past the line that was played, which makes it that line's number
        // counted from 1.
        return std::to_string(_next) + (_round > 0 ? " in round " + std::to_string(_round) : "");
    }

private:
    std::istream& _text;
    std::vector<std::string> _lines;
    std::size_t _next = 0, _first = 0;
    int _round = 0, _rounds = 0;
};

// False when a line failed.
bool Play(const std::vector<Command>& commands, std::istream& text, const std::string& title) {
    // Outside the try block, so that the handler can still ask for the place.
    Script script(text);
    try {
        Session session;
        while (const auto* line = script.Next()) {
            Run(commands, session, *line);
            // Keeps the output up to date for a reader at the other end of a pipe, and ahead of a
            // failure's message.
            std::fflush(stdout);
        }
        // Closing is inside the try block too: a failure there also fails the script.
        session.Close();
        session.Errors.Settle();
        return true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s:%s: %s\n", title.c_str(), script.Place().c_str(), error.what());
        return false;
    }
}

}  // namespace

// Returns 0 when the script was played or help was asked for, 1 when it failed, and 2 for too many
// arguments or a file that can't be opened.
int main(int count, char** words) {
    engine::ForgetWhereWeAre();
    const auto commands = AllCommands();
    const std::string file = count > 1 ? words[1] : "";
    if (count > 2 || file == "help" || file == "--help") {
        PrintHelp(commands);
        return count > 2 ? 2 : 0;
    }
    if (file.empty()) return Play(commands, std::cin, "input") ? 0 : 1;
    std::ifstream script(file);
    if (!script) {
        std::fprintf(stderr, "There is no script %s\n", file.c_str());
        return 2;
    }
    return Play(commands, script, file) ? 0 : 1;
}
