/*
 * Makes web requests with libcurl, either blocking in GetNow or side by side through the multi
 * handle. Get and PostJson set up a Transfer and put it into `_open`; nothing moves until Update
 * is called, again and again. Update drives the transfers, takes out the finished ones and then
 * calls their answers on the calling thread.
 */
#include "engine/net/CurlHttp.h"

#include <curl/curl.h>

#include <algorithm>

#include "engine/core/GameError.h"
#include "engine/core/Guard.h"

namespace engine {

// One request with all that curl points into while it runs: the error buffer, the body sent and
// the object itself as the target of Receive. It must therefore stay at one address, which is why
// it can't be copied and `_open` holds it by pointer.
class CurlHttp::Transfer {
public:
    Transfer(const std::string& url, const HttpLimits& limits)
        : easy(curl_easy_init()), _limit(limits.bodyBytes) {
        if (!easy) throw GameError("No memory for a web request");
        curl_easy_setopt(easy, CURLOPT_URL, url.c_str());
        curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 8L);
        // Makes a status of 400 or above an error, so that an error page never arrives as a body.
        curl_easy_setopt(easy, CURLOPT_FAILONERROR, 1L);
        // Keeps curl from using signals for timeouts, which don't go with several threads.
        curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, limits.connectSeconds);
        // Less than one byte per second for `stallSeconds` ends the transfer, so a slow one may go
        // on until `totalSeconds`.
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
        curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, limits.stallSeconds);
        curl_easy_setopt(easy, CURLOPT_TIMEOUT, limits.totalSeconds);
        curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, _error);
        curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
        curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::Receive);
    }
    ~Transfer() {
        curl_easy_cleanup(easy);
        curl_slist_free_all(_headers);
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    void Post(std::string json) {
        // Curl doesn't copy POSTFIELDS, so the text must be in its final place before its address
        // is handed over.
        _sent = std::move(json);
        _headers = curl_slist_append(nullptr, "Content-Type: application/json");
        curl_easy_setopt(easy, CURLOPT_HTTPHEADER, _headers);
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_sent.size()));
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, _sent.c_str());
    }

    // Moves the body out, so it is good for one call. `_tooLong` is asked first, because curl
    // itself reports only a failed write.
    HttpReply Finish(CURLcode result) {
        if (result == CURLE_OK) return {std::move(_body), {}};
        if (_tooLong) return {{}, "The reply is too long"};
        if (result == CURLE_PARTIAL_FILE) return {{}, "The reply has broken off"};
        return {{}, _error[0] ? _error : curl_easy_strerror(result)};
    }

    CURL* const easy;
    Answer answer;

private:
    static std::size_t Receive(const char* bytes, std::size_t, std::size_t count, Transfer* self) {
        // The body never exceeds the limit, so the subtraction can't wrap. With a limit of 100 and
        // 90 received, 10 more bytes fit; 11 return 0, which makes curl abort.
        self->_tooLong = count > self->_limit - self->_body.size();
        if (self->_tooLong) return 0;
        self->_body.append(bytes, count);
        return count;
    }

    curl_slist* _headers = nullptr;
    std::size_t _limit;
    bool _tooLong = false;
    std::string _sent, _body;
    char _error[CURL_ERROR_SIZE] = "";
};

CurlHttp::CurlHttp(HttpLimits limits) : _limits(limits) {
    // Being static, the global setup runs once, however many objects are made.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    _multi = curl_multi_init();
    if (ready != CURLE_OK || !_multi) throw GameError("Web requests are not available");
}

CurlHttp::~CurlHttp() {
    // Handles leave the multi handle before they are cleaned up. Answers of unfinished requests
    // are never called.
    for (const auto& transfer : _open) curl_multi_remove_handle(_multi, transfer->easy);
    _open.clear();
    curl_multi_cleanup(_multi);
}

void CurlHttp::Get(const std::string& url, Answer answer) {
    auto transfer = std::make_unique<Transfer>(url, _limits);
    transfer->answer = std::move(answer);
    Start(std::move(transfer));
}

void CurlHttp::PostJson(const std::string& url, std::string json, Answer answer) {
    auto transfer = std::make_unique<Transfer>(url, _limits);
    transfer->Post(std::move(json));
    transfer->answer = std::move(answer);
    Start(std::move(transfer));
}

HttpReply CurlHttp::GetNow(const std::string& url) {
    Transfer transfer(url, _limits);
    return transfer.Finish(curl_easy_perform(transfer.easy));
}

void CurlHttp::Start(std::unique_ptr<Transfer> transfer) {
    curl_multi_add_handle(_multi, transfer->easy);
    _open.push_back(std::move(transfer));
}

void CurlHttp::Update() {
    if (_open.empty()) return;
    int running = 0, waiting = 0;
    curl_multi_perform(_multi, &running);

    // Answers wait until the loop is over, because one may start a new request and so change
    // `_open`.
    std::vector<std::pair<std::unique_ptr<Transfer>, CURLcode>> finished;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &waiting)) {
        if (message->msg != CURLMSG_DONE) continue;
        CURL* const easy = message->easy_handle;
        const CURLcode result = message->data.result;  // the message goes with the handle
        curl_multi_remove_handle(_multi, easy);
        const auto done = std::ranges::find(_open, easy, [](auto& transfer) { return transfer->easy; });
        // Ownership moves here, so the transfer outlives its entry in `_open` until its answer has
        // run.
        finished.emplace_back(std::move(*done), result);
        _open.erase(done);
    }
    for (auto& [transfer, result] : finished) {
        if (!transfer->answer) continue;
        Guard("web request",
              [&transfer = transfer, result = result] { transfer->answer(transfer->Finish(result)); });
    }
}

}  // namespace engine
