#include <gmock/gmock.h>

#include <chrono>
#include <thread>

#include "engine/core/GameError.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/TestServer.h"
#include "engine/net/Url.h"

namespace engine {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

class HttpTest : public testing::Test {
protected:
    // Runs frames until all requests sent through Ask are answered.
    void Finish() {
        while (_waiting > 0) {
            _http.Update();
            _impatient.Update();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    IHttp::Answer Ask(HttpReply& into) {
        ++_waiting;
        return [this, &into](const HttpReply& reply) {
            into = reply;
            --_waiting;
        };
    }

    TestServer _server;
    CurlHttp _http{{.bodyBytes = 1000}};
    CurlHttp _impatient{{.stallSeconds = 1}};  // for what never answers
    int _waiting = 0;
};

TEST_F(HttpTest, AServerThatOnlyDripsIsLeft) {
    _server.Answer("/drip", "HTTP/1.1 200 OK\r\nContent-Length: 100000\r\n\r\n", TestServer::Ending::Drip);
    CurlHttp http({.totalSeconds = 1});
    EXPECT_FALSE(http.GetNow(_server.Url("/drip")));
}

TEST_F(HttpTest, EveryRequestEndsInItsBodyOrAnError) {
    using Ending = TestServer::Ending;
    struct Case {
        std::string name, script, body;  // no body: an error
        Ending ending = Ending::HangUp;
        HttpReply reply = {};
    } cases[] = {
        {"ok", "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi", "hi"},
        {"moved", "HTTP/1.1 302 Found\r\nLocation: /ok\r\nContent-Length: 0\r\n\r\n", "hi"},
        {"error", "HTTP/1.1 500 Oh\r\nContent-Length: 2\r\n\r\nno", ""},
        {"dead", "", ""},
        {"half", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhi", ""},
        {"stalled", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhi", "", Ending::Stall},
        {"silent", "", "", Ending::Stall},
        {"long", "HTTP/1.1 200 OK\r\n\r\n" + std::string(1001, 'x'), ""},
        {"file", "HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n", ""},
        {"endless", "HTTP/1.1 302 Found\r\nLocation: /endless\r\n\r\n", ""},
    };
    for (const auto& each : cases) _server.Answer("/" + each.name, each.script, each.ending);
    for (auto& each : cases) {
        auto& http = each.ending == Ending::Stall ? _impatient : _http;
        http.Get(_server.Url("/" + each.name), Ask(each.reply));
    }
    Finish();
    for (const auto& each : cases) {
        EXPECT_EQ(each.reply.body, each.body) << each.name;
        EXPECT_EQ(each.reply.error.empty(), !each.body.empty()) << each.name << ": " << each.reply.error;
    }

    for (const std::string& url : {_server.Url("/nowhere"), std::string("file:///etc/hostname"),
                                   std::string(), std::string("http://127.0.0.1:1/")}) {
        HttpReply reply;
        _http.Get(url, Ask(reply));
        Finish();
        EXPECT_NE(reply.error, "") << url;
        EXPECT_NE(_http.GetNow(url).error, "") << url;
    }
    EXPECT_EQ(_http.GetNow(_server.Url("/ok")).body, "hi");
}

TEST_F(HttpTest, RequestsRunSideBySideAndMayStartOthers) {
    _server.AnswerBody("/log", "");
    _server.AnswerBody("/next", "next");
    HttpReply posted, next;
    _http.PostJson(_server.Url("/log"), R"({"a":"ü"})", [&, answer = Ask(posted)](const HttpReply& reply) {
        _http.Get(_server.Url("/next"), Ask(next));
        answer(reply);
    });
    _http.Get(_server.Url("/next"), [](const HttpReply&) { throw GameError("a faulty listener"); });
    EXPECT_EQ(_server.Requests().size(), 0u);
    Finish();
    EXPECT_TRUE(posted);
    EXPECT_EQ(next.body, "next");
    std::string post;
    for (const auto& request : _server.Requests()) {
        if (request.starts_with("POST /log ")) post = request;
    }
    EXPECT_THAT(post, HasSubstr("Content-Type: application/json\r\n"));
    EXPECT_THAT(post, EndsWith("\r\n\r\n{\"a\":\"ü\"}"));
}

TEST(UrlTest, OutsideTextCannotChangeAnAddress) {
    EXPECT_EQ(WithQuery("https://a/login", {{"stage", "a b&c=d#ü"}, {"ab", ""}}),
              "https://a/login?stage=a%20b%26c%3Dd%23%C3%BC&ab=");
    EXPECT_EQ(WithQuery("https://a/?x=1", {{"y", "2"}}), "https://a/?x=1&y=2");
    EXPECT_TRUE(IsWebAddress("HTTPS://a/b?c"));
    for (const char* url :
         {"", "https://", "file:///etc/passwd", "javascript:x", "https://a b", "https://a\n"}) {
        EXPECT_FALSE(IsWebAddress(url)) << url;
    }
}

}  // namespace
}  // namespace engine
