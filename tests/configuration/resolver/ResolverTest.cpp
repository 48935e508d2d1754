/*
 * Rules and texts reach the game from a local test server, from a cached copy in the player's
 * folder or from a copy embedded in the content, and these tests fix which one wins and what is
 * cached afterwards. The fixture plants numbered rules in those places, so the number that comes
 * out tells the source. The login tests feed replies to the service that names the addresses and
 * hashes, and the last tests pin down the scrambling, packing and hashing which saved files rely
 * on. Nearly every test must prepare its server and files before it asks.
 */
#include <gmock/gmock.h>

#include "configuration/RunningGame.h"
#include "configuration/resolver/ConfigurationResolverService.h"
#include "configuration/resolver/LocalizationResolverService.h"
#include "configuration/resolver/LogInResolverService.h"
#include "configuration/resolver/SecurityUtilities.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/Json.h"
#include "engine/core/Packing.h"
#include "engine/core/Text.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/TestServer.h"
#include "engine/storage/FailingDisk.h"
#include "engine/storage/Files.h"
#include "framework/TestContext.h"

namespace configuration {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// None and Broken share their fields with the numbers of real rules, so real rules must be
// numbered from 1.
constexpr int None = 0;
constexpr int Broken = -1;

// Rules that can be told apart by a number.
std::string Rules(int number) {
    // JSON that stops after a key: it can be packed, sent and stored like good rules, and fails
    // when it is parsed.
    if (number == Broken) return "{\"Constants\":";
    // The number ends up in PlayerSpeed, so two sets differ in their text, and hence in their
    // hash, as well as in a value that can be read back.
    return R"({"Abilities":{"Abilities":[{"AbilityKey":"a"}]},"Raids":{"Raids":[{"Name":"a"}]},)"
           R"("AbilitiesPresets":{"AbilitiesPresets":{}},"DailyPacks":{"DailyPacks":{}},)"
           R"("DailyPacksNew":{"DailyPacksNew":{},"Ladders":{}},"WanderingVendor":{"Slots":{}},)"
           R"("Heroes":{"Heroes":{"a":{"Name":"a"}}},"Constants":{"PlayerLevels":[{}],"PlayerSpeed":)" +
           std::to_string(number) + "}}";
}

class ResolverTest : public testing::Test {
protected:
    void Embed(int rules) {
        if (rules != None)
            _game.WriteContent("Configuration/fbase.txt", StoredDocument::Encrypt(Rules(rules)));
    }
    void Cache(int rules) {
        if (rules != None) engine::ReplaceFile(Cached(), StoredDocument::Encrypt(Rules(rules)));
    }
    // The cached copy lies in the player's folder and ends in .info, the embedded one in the
    // content folder and ends in .txt, so a test can plant or spoil either by itself.
    std::filesystem::path Cached() const { return _game.Player.Path() / "Configuration/fbase.info"; }
    int CachedRules() const {
        const auto file = engine::ReadFile(Cached());
        if (!file) return None;
        const auto text = StoredDocument::Decrypt(*file);
        // Compares whole texts, so a file that is damaged in any way counts as Broken. The cases
        // use numbers up to 4; a higher one would need a higher bound here.
        for (int number = 1; number < 5; ++number) {
            if (text == Rules(number)) return number;
        }
        return Broken;
    }
    // The number of the rules, or the message of the failure.
    std::string Await(const framework::Promise<ConfigurationResolverService::Rules>& promise) {
        _game.Await(promise);
        // Remains if the promise never settles, so the test fails with a readable word instead of
        // hanging.
        std::string result = "pending";
        promise
            .Then([&](const ConfigurationResolverService::Rules& rules) {
                // A promise may succeed with a null pointer, which means that there are no rules
                // and is not a failure.
                result = rules ? engine::ToText(rules->Constants.PlayerSpeed) : "none";
            })
            .Catch([&](std::exception_ptr error) {
                try {
                    std::rethrow_exception(error);
                } catch (const std::exception& failure) {
                    result = failure.what();
                }
                return framework::Unit();
            });
        return result;
    }

    // Members are destroyed in reverse order, so the log and the server go while the game's
    // platform still exists.
    RunningGame _game;
    engine::TestServer _server;
    framework::CapturedLog _log;
};

// For Refuses the test sets up no answer at all; the others each prepare their own reply.
enum class Server { Answers, AddsALineBreak, SendsRubbish, SendsBrokenRules, Refuses, BreaksOff, Stalls };

struct Case {
    const char* name;
    int cached, embedded, wanted;  // `wanted` is the one whose hash the login names
    Server server;                 // would send 3
    const char* result;
    int cachedAfterwards;
    // False where a copy at hand already has the wanted hash, so that no request may reach the
    // server.
    bool asks = true;
};

// Lets the test framework print a case by its name instead of its raw bytes.
std::ostream& operator<<(std::ostream& out, const Case& c) { return out << c.name; }

class RulesTest : public ResolverTest, public testing::WithParamInterface<Case> {};

TEST_P(RulesTest, ComeFromTheBestSource) {
    const Case& c = GetParam();
    Cache(c.cached);
    Embed(c.embedded);
    // The server sends packed text, while the hash below is taken from the plain text.
    const std::string body =
        SecurityUtilities::Compress(Rules(c.server == Server::SendsBrokenRules ? Broken : 3));
    if (c.server == Server::SendsRubbish) _server.AnswerBody("/rules", "<html>Log in to the hotel</html>");
    if (c.server == Server::AddsALineBreak) _server.AnswerBody("/rules", body + "\n");
    if (c.server == Server::Answers || c.server == Server::SendsBrokenRules)
        _server.AnswerBody("/rules", body);
    // The stricter client must be in place before the download starts. It gives up after a second
    // of silence, well within the time Await allows.
    if (c.server == Server::Stalls)
        _game.Platform->Http = std::make_unique<engine::CurlHttp>(engine::HttpLimits{.stallSeconds = 1});
    if (c.server == Server::BreaksOff || c.server == Server::Stalls) {
        // The header promises 1000 bytes but half a body follows, so the client can tell that the
        // reply is incomplete. The two endings differ in whether the connection is closed or left
        // open in silence.
        _server.Answer("/rules",
                       "HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\n" + body.substr(0, body.size() / 2),
                       c.server == Server::Stalls ? engine::TestServer::Ending::Stall
                                                  : engine::TestServer::Ending::HangUp);
    }

    // Number 4 is held by nobody: the server sends 3, and the case expects 3 to be accepted
    // although its hash doesn't match.
    const std::string hash = HashExtractor::ComputeHash(Rules(c.wanted));
    EXPECT_EQ(Await(ConfigurationResolverService().DownloadByUrl(_server.Url("/rules"), hash)), c.result);
    // An embedded copy with the right hash is also written to the cache (1 becomes 2), but one
    // used as a last resort is not: with nothing cached and the server refusing, the result is "2"
    // and the cache stays empty.
    EXPECT_EQ(CachedRules(), c.cachedAfterwards);
    // One request at most: a failed download is not repeated before falling back.
    EXPECT_EQ(_server.Requests().size(), c.asks ? 1u : 0u);
}

constexpr const char* Nowhere = "Could not download configuration and offline was not found";

// The numbers in a case are cached, embedded and wanted, then the result and what is cached
// afterwards. With 1, 2, 3 and a server that fails, the cached 1 wins over the embedded 2. The
// lambda at the end turns each name into part of a test's name, so names must be unique and made
// of letters and digits.
INSTANTIATE_TEST_SUITE_P(
    , RulesTest,
    testing::Values(Case{"TheCachedCopyIsTheRightOne", 1, 2, 1, Server::Answers, "1", 1, false},
                    Case{"TheEmbeddedCopyIsTheRightOne", 1, 2, 2, Server::Answers, "2", 2, false},
                    Case{"NeitherCopyIs", 1, 2, 3, Server::Answers, "3", 3},
                    Case{"TheHashOfAnotherTextIsNoFault", 1, 2, 4, Server::Answers, "3", 3},
                    Case{"TheServerRefuses", 1, 2, 3, Server::Refuses, "1", 1},
                    Case{"TheServerRefusesAndNothingIsCached", None, 2, 3, Server::Refuses, "2", None},
                    Case{"TheServerRefusesAndNothingIsThere", None, None, 3, Server::Refuses, Nowhere, None},
                    Case{"TheDownloadBreaksOff", 1, 2, 3, Server::BreaksOff, "1", 1},
                    Case{"TheDownloadStalls", 1, 2, 3, Server::Stalls, "1", 1},
                    Case{"TheRulesAreBroken", 1, 2, 3, Server::SendsBrokenRules, "1", 1},
                    Case{"TheDownloadIsRubbish", 1, 2, 3, Server::SendsRubbish, "1", 1},
                    Case{"TheDownloadEndsWithALineBreak", 1, 2, 3, Server::AddsALineBreak, "3", 3},
                    Case{"TheCachedCopyIsBroken", Broken, 2, 3, Server::Refuses, "2", Broken}),
    [](const auto& info) { return info.param.name; });

TEST_F(ResolverTest, RulesComeFromACopyWhenOffline) {
    const ConfigurationResolverService service;
    EXPECT_EQ(Await(service.LoadOfflineConfiguration()), "none");
    Embed(2);
    EXPECT_EQ(Await(service.LoadOfflineConfiguration()), "2");
    // The first 40 characters of a good file stand for a write that was cut short. The damaged
    // copy must be passed over in favour of the embedded one.
    engine::ReplaceFile(Cached(), StoredDocument::Encrypt(Rules(1)).substr(0, 40));
    EXPECT_EQ(Await(service.LoadOfflineConfiguration()), "2");
    Cache(1);
    EXPECT_EQ(Await(service.LoadOfflineConfiguration()), "1");
}

TEST_F(ResolverTest, RulesThatCannotBePlayedGiveWayToTheOnesBefore) {
    const ConfigurationResolverService service;
    Embed(2);
    Cache(1);
    _server.AnswerBody("/rules", SecurityUtilities::Compress(Rules(3)));
    EXPECT_EQ(Await(service.DownloadByUrl(_server.Url("/rules"), "another")), "3");
    // Each call steps back to an older source: first the copy cached before the download, 1, then
    // the embedded 2. There the chain ends, and further calls keep giving 2.
    EXPECT_EQ(service.FallBack()->Constants.PlayerSpeed, 1);
    EXPECT_EQ(service.FallBack()->Constants.PlayerSpeed, 2);
    EXPECT_EQ(service.FallBack()->Constants.PlayerSpeed, 2);
}

TEST_F(ResolverTest, AFullDiskDoesNotStopTheGame) {
    Cache(1);
    _server.AnswerBody("/rules", SecurityUtilities::Compress(Rules(3)));
    // Created after Cache, whose own write has to succeed. The disk fails from here to the end of
    // the test.
    const engine::FailingDisk disk(engine::FailingDisk::Failure::Full, 10);
    EXPECT_EQ(Await(ConfigurationResolverService().DownloadByUrl(_server.Url("/rules"), "another")), "3");
    // The failed write must leave the old copy whole, not half replaced.
    EXPECT_EQ(CachedRules(), 1);
    EXPECT_THAT(_log.lines, Contains(HasSubstr("fbase.info")));
}

TEST_F(ResolverTest, TextsWithoutLanguagesAreNotCached) {
    const LocalizationResolverService service;
    const auto get = [&] {
        // "another" is no text's hash, so a cached copy never spares the download and each call
        // really asks the server.
        const auto promise = service.DownloadByUrl(_server.Url("/texts"), "another");
        _game.Await(promise);
        return *promise.Result();
    };
    _server.AnswerBody("/texts", SecurityUtilities::Compress("key,en\nplay,Play\n"));
    EXPECT_EQ(get(), "key,en\nplay,Play\n");
    // The first page contains a comma, so a comma alone doesn't make a text a table. Both pages
    // are refused, and the copy cached by the good download is returned instead.
    for (const char* page : {"Try again later, please", "<html>"}) {
        _server.AnswerBody("/texts", SecurityUtilities::Compress(page));
        EXPECT_EQ(get(), "key,en\nplay,Play\n");
    }
    EXPECT_EQ(*service.LoadOfflineLocalization().Result(), "key,en\nplay,Play\n");
}

// ---- login ----

class LogInTest : public ResolverTest {
protected:
    // What the resolution is, as text.
    std::string LogIn(const std::string& reply) {
        // The service is a temporary that is gone after this statement, so a login under way must
        // not depend on it.
        const auto promise = AnsweredWith(reply).LogIn();
        _game.Await(promise);
        return promise.IsRejected() ? "failed" : promise.Result() ? engine::WriteJson(*promise.Result()) : "";
    }
    LogInResolverService AnsweredWith(const std::string& reply) {
        _server.AnswerBody("/login", reply);
        ConfigurationResolverSettings settings;
        settings.LogInAddress = _server.Url("/login");
        // The ampersand would start a new parameter if it were not escaped; the requests must
        // carry it as %26.
        settings.Localization = "main&more";
        return LogInResolverService({"production", "1.2"}, settings);
    }
    static std::string Envelope(const std::string& body) {
        // The body is JSON written as a string inside JSON. It isn't in Base64 although the flag
        // says so, and must still be read as it is.
        return R"({"StatusCode":200,"IsBase64Encoded":true,"Body":)" + engine::WriteJson(body) + "}";
    }
};

TEST_F(LogInTest, NamesRulesAndTexts) {
    // The status loses its spaces, and the hash of the compressed configuration, "C1", takes
    // precedence over the plain "no".
    EXPECT_EQ(
        LogIn(Envelope(R"({"UpdateStatus":" Available ","ABVersion":"blue","Configuration":"main",)"
                       R"("ConfigurationHash":"no","CompressedConfigurationHash":"C1",)"
                       R"("CompressedConfigurationAddress":"http://c","CompressedLocalizationHash":"L1",)"
                       R"("CompressedLocalizationAddress":"http://l"})")),
        R"({"Succeeded":true,"UpdateStatus":"Available","ABKey":"blue","Configuration":"main",)"
        R"("ConfigurationHash":"C1","LocalizationHash":"L1","ConfigurationUrl":"http://c",)"
        R"("LocalizationUrl":"http://l"})");
    // An unknown status counts as "Ok", and a missing hash stays null instead of becoming an empty
    // text.
    EXPECT_THAT(
        LogIn(Envelope(R"({"UpdateStatus":"availableX"})")),
        AllOf(HasSubstr(R"("UpdateStatus":"Ok","ABKey":"")"), HasSubstr(R"("ConfigurationHash":null)")));

    const auto requests = _server.Requests();
    const std::string start =
        "GET /login?stage=production&version=1.2&platform=Editor&localization=main%26more";
    EXPECT_THAT(requests[0], testing::StartsWith(start + "&ab=&key="));
    // The group "blue" from the first reply was remembered and is sent along with the second
    // request.
    EXPECT_THAT(requests[1], testing::StartsWith(start + "&ab=blue&key="));
    // 41 characters are the five of "&key=" and 36 of the key itself, which must be new for each
    // request.
    const auto key = [](const std::string& request) { return request.substr(request.find("&key="), 41); };
    EXPECT_NE(key(requests[0]), key(requests[1]));
}

TEST_F(LogInTest, AnEndlessGroupCutsNobodyOff) {
    LogIn(Envelope(R"({"ABVersion":")" + std::string(20000, 'a') + "\"}"));
    // Asks again just to see which group is sent: the 20000 letters must not have been kept.
    LogIn(Envelope("{}"));
    EXPECT_THAT(_server.Requests().back(), HasSubstr("&ab=&key=")) << "no server takes endless addresses";
}

TEST_F(LogInTest, GoesOfflineWhenTheServerFails) {
    // Stored as if by an earlier login: going offline must keep the player's group.
    _game.Platform->Memory.SetText("AB_KEY", "red");
    // Each reply is paired with the start of the log line it must cause; an empty message leaves
    // the log unchecked. The log is not cleared between rows, so the messages have to differ for a
    // row to prove anything.
    const std::pair<const char*, const char*> cases[] = {
        {"", "API call failed - http://"},
        {"null", "API call transport error - http://"},
        {R"({"StatusCode":500,"Body":"boom"})", "API call server error - boom"},
        {"<html>", "API call exception - "},
        {R"({"StatusCode":200,"Body":null})", ""},
    };
    for (const auto& [reply, message] : cases) {
        EXPECT_THAT(LogIn(reply),
                    testing::StartsWith(R"({"Succeeded":false,"UpdateStatus":"Offline","ABKey":"red",)"))
            << reply;
        if (*message) {
            EXPECT_THAT(_log.lines, Contains(testing::StartsWith(message)));
        }
    }
    EXPECT_THAT(LogIn(Envelope("no record")), HasSubstr(R"("Succeeded":false)"));
}

TEST_F(LogInTest, NeedsNoServer) {
    const auto promise = LogInResolverService({"", ""}, ConfigurationResolverSettings()).LogIn();
    // No frame has run, so without an address the login must be settled at once. The check also
    // guards the dereference below.
    ASSERT_TRUE(promise.Result());
    EXPECT_EQ(promise.Result()->UpdateStatus, ConfigurationUpdateStatus::Offline);
    EXPECT_FALSE(
        LogInResolverService({"", ""}, ConfigurationResolverSettings()).LogInSynchronous().Succeeded);
    EXPECT_THAT(_log.lines, IsEmpty());
}

TEST_F(LogInTest, ToolsGetTheSameWithoutFrames) {
    for (const std::string& reply :
         {Envelope(R"({"UpdateStatus":"required","ABVersion":"blue"})"), std::string("<html>")}) {
        const std::string atOnce = engine::WriteJson(AnsweredWith(reply).LogInSynchronous());
        // Both ways share the memory of one game, so "blue" from the first reply is still the
        // group when the second one fails.
        EXPECT_EQ(atOnce, LogIn(reply));
    }
}

TEST_F(ResolverTest, ToolsGetRulesByName) {
    ConfigurationResolverSettings settings;
    settings.ResolverAddress = _server.Url("/names");
    settings.GrabberAddress = _server.Url("/drafts");
    const auto envelope = [](const std::string& body) {
        return R"({"StatusCode":200,"Body":)" + engine::WriteJson(body) + "}";
    };
    _server.AnswerBody("/names", envelope(R"({"CompressedUrl":")" + _server.Url("/rules") + "\"}"));
    // A name takes two steps: "/names" gives the address, and the rules are fetched from there.
    // The address is already known here but "/rules" has no answer yet, so the second step fails.
    EXPECT_THROW(ConfigurationResolverService::DownloadByName(settings, "next"), engine::GameError);
    _server.AnswerBody("/rules", SecurityUtilities::Compress(Rules(2)));
    EXPECT_EQ(ConfigurationResolverService::DownloadByName(settings, "next")->Constants.PlayerSpeed, 2);
    EXPECT_THROW(ConfigurationResolverService::Grab(settings, "next"), engine::GameError);
    // Drafts come in a single step, with the plain rules inside the envelope rather than packed
    // behind an address.
    _server.AnswerBody("/drafts", envelope(Rules(3)));
    EXPECT_EQ(ConfigurationResolverService::Grab(settings, "next")->Constants.PlayerSpeed, 3);
}

TEST_F(ResolverTest, ToolsGetRulesAndTextsByAddressAndEmbedTexts) {
    const std::string url = _server.Url("/file"), table = "key,en\nplay,Play\n";
    EXPECT_THROW(ConfigurationResolverService::DownloadByUrlSynchronous(url), engine::GameError);
    _server.AnswerBody("/file", SecurityUtilities::Compress(Rules(2)) + "\n");
    const auto rules = ConfigurationResolverService::DownloadByUrlSynchronous(url);
    ASSERT_TRUE(rules);
    EXPECT_EQ(rules->Constants.PlayerSpeed, 2);
    // Rules fetched for tools must not touch the player's cache.
    EXPECT_EQ(CachedRules(), None);

    const LocalizationResolverService texts;
    _server.AnswerBody("/file", SecurityUtilities::Compress(table));
    // A page that arrives but holds no rules gives null, unlike the missing page above, which
    // throws.
    EXPECT_FALSE(ConfigurationResolverService::DownloadByUrlSynchronous(url));
    EXPECT_EQ(texts.DownloadByUrlSynchronous(url), table);
    // The download has stored nothing, so there is no offline text until Embed writes it into the
    // content folder.
    EXPECT_EQ(*texts.LoadOfflineLocalization().Result(), "");
    texts.Embed(table, _game.Content.Path());
    EXPECT_EQ(texts.EmbeddedLocalization(), table);
}

}  // namespace

// ---- the format of saved texts ----

TEST(SecurityUtilities, ScrambleTextsBothWays) {
    // Covers an empty text, a character of two UTF-16 units, one from the private range and
    // control characters, since scrambling may turn a unit into nearly anything.
    for (const std::string text : {"", "plain", "Нет связи \xF0\x9F\x8F\xB9 \xEE\x80\x80", "\x01\x7F"}) {
        const std::string scrambled = SecurityUtilities::XOR(text);
        EXPECT_EQ(SecurityUtilities::XOR(scrambled), text);
        EXPECT_EQ(engine::ToUtf16(scrambled).size(), engine::ToUtf16(text).size());
    }
    // Every 30th unit meets the same character of the key, whatever stands between.
    const std::string long_(31, 'a');
    EXPECT_EQ(SecurityUtilities::XOR(long_)[30], SecurityUtilities::XOR(long_)[0]);
    // The first character takes four bytes but two UTF-16 units, so with 29 letters after it the
    // last one is unit 30. Counting bytes or whole characters would meet another place in the key.
    EXPECT_EQ(engine::ToUtf16(SecurityUtilities::XOR("\xF0\x9F\x8F\xB9" + std::string(29, 'a')))[30],
              SecurityUtilities::XOR(long_)[0]);
}

TEST(SecurityUtilities, PackWithAMarkThatReadersDontNeed) {
    const std::string packed = SecurityUtilities::Compress("text");
    // Packing puts the three-byte UTF-8 mark in front; unpacking removes it and also accepts texts
    // without one.
    EXPECT_EQ(engine::UnGZip(engine::FromBase64(packed)), "\xEF\xBB\xBFtext");
    EXPECT_EQ(SecurityUtilities::Decompress(packed), "text");
    EXPECT_EQ(SecurityUtilities::Decompress(engine::ToBase64(engine::GZip("text"))), "text");
    // "text" happens to be valid Base64, so it is the unpacking of its three bytes that must fail
    // here.
    EXPECT_THROW(SecurityUtilities::Decompress("text"), engine::GameError);
    EXPECT_THROW(SecurityUtilities::Decompress(engine::ToBase64("text")), engine::GameError);
}

TEST(StoredDocument, ReadsEveryEnvelope) {
    // The last text looks like the end of the envelope itself, and must not close it early.
    for (const std::string text : {"", "Ещё\n\"раз\" \\ \t\r\x01", "\\", "\"}"}) {
        EXPECT_EQ(StoredDocument::Decrypt(StoredDocument::Encrypt(text)), text);
    }
    const std::pair<const char*, std::optional<std::string>> cases[] = {
        {R"({ "Content" : "a\u0041\/" })", "aA/"}, {R"({"Content":"a","Hash":"b"})", "a"},
        {R"({"Content":null})", std::nullopt},     {R"({"Content":"a)", std::nullopt},
        {R"({"Content":"a\"})", std::nullopt},     {R"({"Content":"})", std::nullopt},
    };
    for (const auto& [json, content] : cases) {
        // Builds the file by hand, packed first and then scrambled, because Encrypt could not
        // produce the broken envelopes.
        EXPECT_EQ(StoredDocument::Decrypt(SecurityUtilities::XOR(SecurityUtilities::Compress(json))), content)
            << json;
    }
}

TEST(HashExtractor, GivesNothingForNothing) {
    // Empty text gives an empty hash, not the SHA-256 digest of zero bytes. Other digests are in
    // upper-case hex, which matters wherever hashes are compared as text.
    EXPECT_EQ(HashExtractor::ComputeHash(""), "");
    EXPECT_EQ(HashExtractor::ComputeHash("abc"),
              "BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD");
}

}  // namespace configuration
