#pragma once
#include <string>

#include "engine/net/TestServer.h"

// The configuration server of a script, on this machine. What it says may change while the game runs.
class ScriptServer {
public:
    // "current": the game has all that it needs. "new": there are newer rules and texts. "available" and
    // "required": so is the game itself. "dying": downloads break off half-way. "garbled": they are rubbish.
    // "faulty": the newer rules can be read, but what they offer doesn't exist.
    void Answer(const std::string& what);

    // "/login", and for tools "/names" and "/drafts": rules that anybody may ask for by any name, with room
    // for 30 energy in the published ones and for 40 in the drafts.
    std::string Url(const std::string& path) const { return _server.Url(path); }

private:
    void AnswerLogin(const std::string& status, const std::string& rulesHash, const std::string& textsHash);

    void AnswerTools(const std::string& rules);

    engine::TestServer _server;
    std::size_t _version = 0;
};
