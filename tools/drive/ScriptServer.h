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

    std::string Url() const { return _server.Url("/login"); }

private:
    void AnswerLogin(const std::string& status, const std::string& rulesHash, const std::string& textsHash);

    engine::TestServer _server;
    std::size_t _version = 0;
};
