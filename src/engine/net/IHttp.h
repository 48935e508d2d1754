#pragma once
#include <string>
#include <string_view>

#include "engine/core/Callback.h"

namespace engine {

// What came of a request: the whole body, or why there is none. A status of 400 or above is an error.
struct HttpReply {
    std::string body;
    std::string error;  // empty when the request succeeded

    explicit operator bool() const { return error.empty(); }
};

// Requests to web servers. Answers arrive during the frame's turn of asynchronous work, each exactly once,
// and never from within the call that asked; requests still open when the game ends are dropped.
class IHttp {
public:
    using Answer = Callback<void(const HttpReply&)>;

    virtual ~IHttp() = default;
    virtual void Get(const std::string& url, Answer answer) = 0;
    virtual void PostJson(const std::string& url, std::string json, Answer answer) = 0;

    // Stops everything until the answer is there: for tools, not for a running game.
    virtual HttpReply GetNow(const std::string& url) = 0;

    // Moves the open requests on and hands out the answers that are complete. Called once per frame.
    virtual void Update() = 0;
};

}  // namespace engine
