/*
 * Hands web requests to curl and lets Update wait for the answers, or, without a network, keeps
 * the callbacks and fails them at the next Update. Counted links asking and waiting: it counts a
 * request when it is made and its answer when it comes.
 */
#include "PatientHttp.h"

#include <chrono>
#include <thread>

#include "engine/net/CurlHttp.h"

namespace {

const engine::HttpReply Offline{{}, "There is no network"};

}  // namespace

PatientHttp::PatientHttp(bool online) {
    if (online) _network = std::make_unique<engine::CurlHttp>();
}

PatientHttp::~PatientHttp() = default;

void PatientHttp::Get(const std::string& url, Answer answer) {
    if (_network) {
        _network->Get(url, Counted(std::move(answer)));
    } else {
        _refused.push_back(std::move(answer));
    }
}

void PatientHttp::PostJson(const std::string& url, std::string json, Answer answer) {
    if (_network) {
        _network->PostJson(url, std::move(json), Counted(std::move(answer)));
    } else {
        _refused.push_back(std::move(answer));
    }
}

engine::HttpReply PatientHttp::GetNow(const std::string& url) {
    return _network ? _network->GetNow(url) : Offline;
}

void PatientHttp::Update() {
    // The list is emptied first, so an answer that asks again is refused in the next Update and
    // doesn't change the list being walked.
    for (const auto& answer : std::exchange(_refused, {})) {
        if (answer) answer(Offline);
    }
    // The goal is fixed on entry, so requests made by the answers don't raise it. Offline both
    // counts stay 0 and the null _network isn't touched.
    for (const int asked = _asked; _answered < asked;) {
        _network->Update();
        if (_answered < asked) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

PatientHttp::Answer PatientHttp::Counted(Answer answer) {
    ++_asked;
    return [this, answer](const engine::HttpReply& reply) {
        ++_answered;
        if (answer) answer(reply);
    };
}
