#pragma once
#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace engine {

// A web server on this machine that answers by script: each path sends exactly the bytes it was given,
// headers included, then hangs up or, when told to stall, falls silent. Unknown paths get a 404.
class TestServer {
public:
    TestServer();
    ~TestServer();

    enum class Ending { HangUp, Drip, Stall };

    void Answer(const std::string& path, std::string bytes, Ending ending = Ending::HangUp);
    // The usual case: status 200 and this body.
    void AnswerBody(const std::string& path, const std::string& body);

    std::string Url(const std::string& path = {}) const;
    std::vector<std::string> Requests() const;  // as they arrived, headers and body

private:
    struct Script {
        std::string bytes;
        Ending ending;
    };

    void Serve();
    void Reply(int connection);

    int _listener, _port;
    std::atomic<bool> _closing = false;
    mutable std::mutex _mutex;
    std::map<std::string, Script> _scripts;
    std::vector<std::string> _requests;
    std::vector<int> _stalled;
    std::thread _thread;
};

}  // namespace engine
