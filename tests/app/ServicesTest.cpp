#include <gmock/gmock.h>

#include "app/AdsSys.h"
#include "app/QuietLog.h"
#include "app/Surroundings.h"
#include "app/sdk/InsightIncidentSys.h"
#include "configuration/view/AudioConfiguration.h"
#include "engine/scene/Resources.h"
#include "framework/TestContext.h"
#include "framework/services/ILocalizationService.h"
#include "services/AudioSystem.h"
#include "services/ExternalLoggerService.h"
#include "services/ReferralCallbacks.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// ---- messages to the makers of the game ----

// Answers when it is told to.
class ScriptedHttp final : public engine::IHttp {
public:
    void Get(const std::string&, Answer) override {}
    void PostJson(const std::string&, std::string json, Answer answer) override {
        sent.push_back(json.substr(json.find("\"Message\"")));
        open = std::move(answer);
    }
    engine::HttpReply GetNow(const std::string&) override { return {}; }
    void Update() override {}

    std::vector<std::string> sent;
    Answer open;
};

TEST(ExternalLoggerTest, SendsOneAtATimeAndRepeatsWhatFailed) {
    Surroundings around;
    auto made = std::make_unique<ScriptedHttp>();
    auto& http = *made;
    around.Platform->Http = std::move(made);
    const configuration::ApplicationContext context("test", "1.0");
    const auto logger = framework::Make<ExternalLoggerService>(context, "http://log");
    for (const char* text : {"a", "b"}) logger->Log(text);
    const auto answer = [&](const char* error) {
        logger->Update();
        logger->Update();
        http.open({{}, error});
        logger->Update();
    };
    answer("no network");
    logger->Update();
    EXPECT_EQ(http.sent.size(), 1u) << "it didn't wait";
    around.Clock->Advance(2);
    answer("no network");
    around.Clock->Advance(3);
    logger->Update();
    EXPECT_EQ(http.sent.size(), 2u) << "it didn't wait longer";
    around.Clock->Advance(1);
    answer("");
    answer("");
    for (int i = 0; i < 5; ++i) logger->Update();
    EXPECT_THAT(http.sent, ElementsAre("\"Message\":\"a\"}", "\"Message\":\"b\"}", "\"Message\":\"a\"}",
                                       "\"Message\":\"b\"}"));

    const auto silent = framework::Make<ExternalLoggerService>(context, "");
    silent->Log("nobody listens");
    silent->Update();
    EXPECT_EQ(http.sent.size(), 4u);
}

// ---- films ----

class AdsSysTest : public testing::Test {
protected:
    // Answers when it is told to.
    struct Films final : engine::IAds {
        void Initialize(const std::string&, engine::Callback<void(const engine::AdError&)> done) override {
            if (answer) done({});
        }
        void Load(const std::string&, engine::Callback<void(const engine::AdError&)> done) override {
            if (answer) done({areThere ? "" : "NoFill", ""});
        }
        void Show(const std::string&,
                  engine::Callback<void(engine::AdShown, const std::string&)> done) override {
            shown = std::move(done);
        }
        bool areThere = true, answer = true;
        engine::Callback<void(engine::AdShown, const std::string&)> shown;
    };
    struct Texts final : framework::ILocalizationService {
        const std::string& Current() const override { return language; }
        const std::vector<std::string>& Supported() const override { return languages; }
        void LoadLanguage(std::string_view) override {}
        std::string Localize(std::string_view key) const override { return std::string(key); }
        std::string language;
        std::vector<std::string> languages;
    };

    AdsSysTest() {
        auto made = std::make_unique<Films>();
        films = made.get();
        around.Platform->Ads = std::move(made);
        ads = framework::Make<AdsSys>("app", "place", texts);
        ads->OnUpdate(0.1f);
    }
    void Show() {
        ads->Show([this](AdViewStatus status) { answers.push_back(status); });
    }

    Surroundings around;
    const QuietLog quiet;
    Films* films;
    Texts texts;
    std::shared_ptr<AdsSys> ads;
    std::vector<AdViewStatus> answers;
};

TEST_F(AdsSysTest, OneFilmFollowsAnotherFromTheFirstMinuteOn) {
    ASSERT_LT(around.Frame.RealTime(), 60);
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(ads->AdAvailable().Get()) << i;
        Show();
        films->shown(engine::AdShown::Completed, "");
    }
    EXPECT_THAT(answers, ElementsAre(AdViewStatus::Ok, AdViewStatus::Ok, AdViewStatus::Ok));
}

TEST_F(AdsSysTest, OneSilentAnswerIsNoLastingLackOfFilms) {
    const auto wait = [this] {
        for (int second = 0; second < 125; ++second) {
            around.Run(1, 1);
            ads->OnUpdate(1);
        }
    };
    films->answer = false;
    ads = framework::Make<AdsSys>("app", "place", texts);
    films->answer = true;
    wait();
    EXPECT_TRUE(ads->AdAvailable().Get()) << "the service said nothing when it was started";
    Show();
    films->answer = false;
    films->shown(engine::AdShown::Completed, "");
    films->answer = true;
    wait();
    EXPECT_TRUE(ads->AdAvailable().Get()) << "nor whether there is a film";
}

TEST_F(AdsSysTest, APlayerMayReadTheNoticeThatThereIsNoneForAsLongAsTheyLike) {
    Show();
    films->areThere = false;
    films->shown(engine::AdShown::Completed, "");
    ASSERT_FALSE(ads->AdAvailable().Get());
    Show();
    for (int second = 0; second < 100; ++second) ads->OnUpdate(1);
    EXPECT_THAT(answers, ElementsAre(AdViewStatus::Ok));
    around.Run();
    EXPECT_THAT(answers, ElementsAre(AdViewStatus::Ok, AdViewStatus::NotReady));
}

// ---- sounds ----

TEST(AudioSystemTest, StartsAtMostFiveOfAKindAtOnce) {
    struct Counter final : IAudioController {
        Volume& VolumeMusic() override { return volume; }
        Volume& VolumeSounds() override { return volume; }
        Flag& MuteSounds() override { return mute; }
        Flag& MuteMusic() override { return mute; }
        void PlaySound(const configuration::AudioClipBinding&, float) override { ++played; }
        void StopSound(const configuration::AudioClipBinding&) override {}
        void PlayMusic(const configuration::AudioClipBinding&) override {}
        std::shared_ptr<framework::IDisposable> PlaySoundLooped(const configuration::AudioClipBinding&,
                                                                float) override {
            return nullptr;
        }
        Volume volume;
        Flag mute;
        int played = 0;
    } speaker;
    Surroundings around;
    const engine::Resources resources{engine::ContentFolder("content")};
    configuration::AudioConfiguration configuration;
    configuration.Sounds = {{configuration::ClipAsset("sounds/button"), 1},
                            {configuration::ClipAsset("sounds/gates"), 1}};
    configuration.Derive();
    const auto audio = framework::Make<AudioSystem>(speaker, configuration, engine::Random(1));

    for (int i = 0; i < 7; ++i) audio->PlaySound(" Button");
    audio->PlaySound("gates");
    audio->PlaySound("gates", 0.1f);
    audio->PlaySound("gates", 0, 0);
    EXPECT_EQ(speaker.played, 0);
    audio->OnUpdate(0.05f);
    EXPECT_EQ(speaker.played, 6);
    audio->OnUpdate(0.05f);
    EXPECT_EQ(speaker.played, 7);
}

// ---- errors ----

class IncidentReports final : public engine::ICrashReports {
public:
    void Start(engine::Callback<void(const std::string&)> done) override { done("Available"); }
    void Report(const std::string& message, const std::string& trace, const std::string& source) override {
        reports.push_back(source + ": " + message + "\n" + trace);
    }

    std::vector<std::string> reports;
};

}  // namespace

// Has a name outside of this file, as most functions of the game do.
[[gnu::noinline]] int LoseTheMap() {
    engine::Log::Error("The map is lost");
    return 1;
}

namespace {

TEST(Incidents, AReportSaysWhereTheErrorWasNoticed) {
    Surroundings around;
    auto made = std::make_unique<IncidentReports>();
    const auto& reports = made->reports;
    around.Platform->CrashReports = std::move(made);
    engine::Log::Error("Nobody listens yet");
    const auto incidents = framework::Make<InsightIncidentSys>();
    engine::Log::Warning("The map is old");
    LoseTheMap();
    engine::Guard("drawing", [] { throw engine::GameError("No ink"); });
    ASSERT_EQ(reports.size(), 3u);
    EXPECT_THAT(reports[0], testing::StartsWith("InsightLog: Nobody listens yet\n"));
    EXPECT_THAT(reports[1], testing::StartsWith("InsightLog: The map is lost\n"));
    EXPECT_THAT(reports[1], HasSubstr("\ngame::LoseTheMap() ("));
    EXPECT_THAT(reports[1], testing::Not(HasSubstr("StackTrace")));
    EXPECT_THAT(reports[2], testing::StartsWith("InsightLog: drawing: No ink\n"));
}

// ---- analytics ----

class AnalyticsTest : public testing::Test {
protected:
    AnalyticsTest() { Make(); }
    void Make() {
        analytics = framework::Make<WrapperAnalyticsService>(" Test", "1.0", true, "key", *callbacks);
    }
    std::vector<std::string> Sent() {
        around.Run(1);
        std::vector<std::string> sent;
        const auto& calls = around.Platform->Desktop.Calls();
        for (; _read < calls.size(); ++_read) {
            if (calls[_read].find(" property ") == std::string::npos) sent.push_back(calls[_read]);
        }
        return sent;
    }

    Surroundings around;
    engine::Handle<ReferralCallbacks> callbacks =
        &engine::SceneObject::Create("Root")->AddComponent<ReferralCallbacks>();
    std::shared_ptr<WrapperAnalyticsService> analytics;

private:
    std::size_t _read = 0;
};

TEST_F(AnalyticsTest, AnInstallationIsReportedOnce) {
    EXPECT_THAT(Sent(), ElementsAre(R"(engine-analytics install {"app_type":"test"})", "analytics install {}",
                                    "analytics custom_session_started {}", "attribution app_opened {}"));
    Make();
    EXPECT_THAT(Sent(), ElementsAre("analytics custom_session_started {}", "attribution app_opened {}"));
}

TEST_F(AnalyticsTest, EventsCarryTheirFacts) {
    Sent();
    analytics->TrackAd(AdViewStatus::Ok, "REVIVE");
    EXPECT_THAT(Sent(), ElementsAre(R"(analytics ad {"status":"Ok","placement":"REVIVE"})",
                                    R"(attribution ad_view {"status":"Ok","placement":"REVIVE"})",
                                    R"(analytics c_ad {"value":1})"));
    analytics->TrackHidesReceived("fur", 0, 5, "RAID", "");
    analytics->TrackBattlePassReward("spring", true, 2, 3, 2 / 3.0f, false);
    const auto step = Sent();
    ASSERT_EQ(step.size(), 1u);
    EXPECT_THAT(step[0], HasSubstr(R"("bought":1,"level_taken":2,"level_max":3,"progress":0.66)"));
    analytics->TrackEventRefill(2, 30);
    EXPECT_THAT(Sent(), ElementsAre(R"(analytics custom_event_refill {"event":2,"hard":30})"));

    LevelReport level;
    level.index = 102;
    level.completions = 1;
    level.hpStarted = 1;
    level.abilities = {configuration::PlayerAbilityId(4), configuration::PlayerAbilityId(17)};
    analytics->TrackLevelClean(level, true, 30);
    EXPECT_THAT(Sent(), ElementsAre(testing::AllOf(HasSubstr(R"("hp_delta":2,"was_killed":1,"duration":30)"),
                                                   HasSubstr(R"("abilities":"4,17")"))));
    analytics->TrackRunEnded(level, 10, false, true);
    EXPECT_THAT(Sent(), ElementsAre(HasSubstr("raid_ended"), R"(analytics c_raid {"value":103})"));
    level.isEvent = true;
    analytics->TrackRunEnded(level, 10, false, true);
    EXPECT_THAT(Sent(),
                ElementsAre(testing::AllOf(HasSubstr("event_run_ended"), testing::Not(HasSubstr("starts")))));
}

TEST_F(AnalyticsTest, APropertyThatIsRefusedDoesNotStopTheStart) {
    struct Refusing final : engine::IAnalytics {
        void SetUserId(const std::string&) override {}
        void SetProperty(const std::string&, const std::string&) override { throw engine::GameError("no"); }
        void Send(const std::string&, std::span<const engine::AnalyticsParameter>) override {}
    };
    around.Platform->Analytics = std::make_unique<Refusing>();
    const framework::CapturedLog log;
    EXPECT_NO_THROW(Make());
    EXPECT_FALSE(log.lines.empty());
}

TEST_F(AnalyticsTest, AUserIdThatOneServiceRefusesReachesTheOthers) {
    struct Refusing final : engine::IAnalytics {
        void SetUserId(const std::string&) override { throw engine::GameError("no"); }
        void SetProperty(const std::string&, const std::string&) override {}
        void Send(const std::string&, std::span<const engine::AnalyticsParameter>) override {}
    };
    around.Platform->Analytics = std::make_unique<Refusing>();
    const framework::CapturedLog log;
    EXPECT_NO_THROW(analytics->SetUserId("somebody"));
    EXPECT_THAT(around.Platform->Desktop.Calls(), testing::Contains(HasSubstr("somebody")));
}

TEST_F(AnalyticsTest, TheCampaignIsReportedWhenItIsKnown) {
    Sent();
    const auto listener = callbacks->Listener();
    listener.conversionData({{"campaign", "spring"}});
    listener.conversionData({{"campaign", "late"}});
    EXPECT_THAT(
        Sent(),
        ElementsAre(HasSubstr(
            R"("campaign":"spring","campaign_id":"","media_source":"","adgroup_id":"","organic":1)")));
}

}  // namespace
}  // namespace game
