#pragma once
#include <string>
#include <vector>

class Arguments;
class Session;

// A line that a script may have. A failure is thrown as GameError.
struct Command {
    std::string name, arguments, help;
    void (*run)(Session&, Arguments&);
};

std::vector<Command> StartCommands();
std::vector<Command> TimeCommands();
std::vector<Command> TouchCommands();
std::vector<Command> ServiceCommands();
std::vector<Command> MetaCommands();
std::vector<Command> RulesCommands();
std::vector<Command> WindowCommands();
std::vector<Command> RunCommands();
std::vector<Command> SoakCommands();
std::vector<Command> KillsCommands();
std::vector<Command> EveningsCommands();
std::vector<Command> LookCommands();
