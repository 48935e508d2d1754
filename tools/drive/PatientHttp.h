#pragma once
#include <memory>
#include <vector>

#include "engine/net/IHttp.h"

// Web requests for a game whose clock a script moves: a frame waits for the answers to what was asked before
// it, so that a script runs the same however long a server takes. Offline, every request fails in the next
// frame.
class PatientHttp final : public engine::IHttp {
public:
    explicit PatientHttp(bool online);
    ~PatientHttp() override;

    void Get(const std::string& url, Answer answer) override;
    void PostJson(const std::string& url, std::string json, Answer answer) override;
    engine::HttpReply GetNow(const std::string& url) override;
    void Update() override;

private:
    Answer Counted(Answer answer);

    std::unique_ptr<engine::IHttp> _network;
    std::vector<Answer> _refused;
    int _asked = 0, _answered = 0;
};
