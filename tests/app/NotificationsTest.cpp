/*
 * Checks when the notification service plans its reminders, while the tests control the clock, the
 * rules and the player's state. Allow() adds a rule, Plan() builds and starts a fresh service, and
 * Reminders turns each Schedule() call into text such as "energy 01-05 11:05". The clock starts at
 * 10:00 UTC on 5 January, and the expected times are counted from there. Properties set after
 * Plan() reach the running service, so later steps look at pending, from which cancelled reminders
 * vanish, while plan records what was scheduled since it was last cleared. The last tests run in
 * four time zones.
 */
#include <gmock/gmock.h>

#include "app/QuietLog.h"
#include "app/Surroundings.h"
#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/SecondsPerDay.h"
#include "framework/services/ILocalizationService.h"
#include "services/NotificationSystemService.h"

namespace game {
namespace {

using framework::ReactiveProperty;
using namespace configuration::Constants::Notifications;
using testing::ElementsAre;
using testing::IsEmpty;

constexpr std::int64_t Hour = 3600, Day = engine::SecondsPerDay;

class Keys final : public framework::ILocalizationService {
public:
    // The interface hands out references, so the empty values have to be members and not
    // temporaries.
    const std::string& Current() const override { return _none; }
    const std::vector<std::string>& Supported() const override { return _all; }
    void LoadLanguage(std::string_view) override {}
    // The language stands before the key, so a title shows when it was made: "pt " and "spam" give
    // "pt spam".
    std::string Localize(std::string_view key) const override { return language + std::string(key); }

    std::string language;

private:
    std::string _none;
    std::vector<std::string> _all;
};

// Remembers when each reminder is due, in hours and minutes of the player's clock.
class Reminders final : public engine::INotifications {
public:
    void GrantConsent() override {}
    void Initialize() override {}
    void Schedule(const engine::Notification& content, std::int64_t delay,
                  engine::NotificationRepeat) override {
        auto& platform = engine::Platform::Current();
        const std::int64_t due = platform.Clock->UnixTime() + delay;
        // Skipping the year and its dash and taking 11 characters leaves the likes of "01-05
        // 21:59". Seconds are cut off, so 10:00:45 reads 10:00.
        plan.push_back(content.title + " " + platform.Calendar.ToText(due).substr(5, 11));
        // The id is the plan's length after the push, so ids begin again at 1 once the plan is
        // cleared.
        pending.push_back({std::to_string(plan.size()), content});
    }
    void ListPending(
        engine::Callback<void(const std::vector<engine::PendingNotification>&)> answer) override {
        // The answer gets a copy, so a caller may cancel reminders while it walks through the
        // list.
        answer(std::vector(pending));
    }
    void Cancel(const std::string& id) override {
        std::erase_if(pending, [&](auto& each) { return each.id == id; });
    }
    void ClearDelivered() override {}
    void SetBadge(int) override {}

    std::vector<std::string> plan;
    std::vector<engine::PendingNotification> pending;
};

class NotificationsTest : public testing::Test {
protected:
    explicit NotificationsTest(const char* zone = "UTC") : around(zone) {
        auto made = std::make_unique<Reminders>();
        // The platform owns the object; this pointer only watches it.
        reminders = made.get();
        around.Platform->Notifications = std::move(made);
        // Being optional, the service can be built here, once the recording object has its place
        // on the platform.
        push.emplace();
        push->InitializeWithConfiguration(rules);
    }

    // Rules with this one kind of reminder.
    void Allow(const char* kind, bool enabled = true) {
        // The row is made on first use and found again later, so a second call with false switches
        // off a kind that may already be planned.
        auto& row = rules.PushNotifications.PushNotifications[kind];
        row.Name = row.Title = kind;
        row.Enabled = enabled;
        // Half an hour after the night ends at 08:00, hence the many 08:30 below.
        row.DelayAfterNight = 1800;
    }
    std::vector<std::string> Plan() {
        // Only the record is emptied here; pending isn't touched.
        reminders->plan.clear();
        service = framework::Make<NotificationSystemService>(*push, rules, texts);
        service->RefreshSilverChest();  // too early: nothing is known yet
        // All three chests share one pair of properties, but only kinds with a row in the rules
        // are planned, so a test sees just what it allowed. The event is open on days whose number
        // since the epoch divides by three.
        service->Start({.maximumAvailableRaid = raid,
                        .eventsAvailable = ReactiveProperty(true),
                        .isEventOpen = [](std::int64_t time) { return time / Day % 3 == 0; },
                        .energy = energy,
                        .timeRewardRate = ReactiveProperty(1.0f),
                        .timeRewardDuration = rewardDuration,
                        .silver = {chestFree, chestLeft},
                        .golden = {chestFree, chestLeft},
                        .obsidian = {chestFree, chestLeft},
                        .battlePassAvailable = ReactiveProperty(true),
                        .battlePassEnd =
                            ReactiveProperty(static_cast<std::int32_t>(Surroundings::Start + daysLeft * Day)),
                        .isAway = isAway});
        return reminders->plan;
    }

    Surroundings around;
    Reminders* reminders;
    const QuietLog quiet;  // kinds without a row are reported
    configuration::LogicalConfiguration rules;
    Keys texts;
    std::optional<PushNotificationService> push;
    // Declared after push, rules and texts, so it is released before them.
    std::shared_ptr<NotificationSystemService> service;
    int daysLeft = 5;  // of the season
    ReactiveProperty<std::int32_t> raid{1};
    ReactiveProperty<EnergyState> energy;
    ReactiveProperty<std::int64_t> rewardDuration, chestLeft;
    ReactiveProperty<bool> chestFree, isAway;
};

TEST_F(NotificationsTest, NobodyIsWokenAtNight) {
    Allow(SILVER_CHEST);
    // Counted from 10:00: 11 h 59 min gives 21:59, still in the evening. 12, 17 and 22 hours give
    // 22:00, 03:00 and 08:00, which all count as night and move to 08:30. A minute past 08:00
    // stays as it is. 45 seconds is too soon, so that one comes a day later.
    const std::pair<std::int64_t, const char*> cases[] = {
        {11 * Hour + 3540, "silver-chest 01-05 21:59"}, {12 * Hour, "silver-chest 01-06 08:30"},
        {17 * Hour, "silver-chest 01-06 08:30"},        {22 * Hour, "silver-chest 01-06 08:30"},
        {22 * Hour + 60, "silver-chest 01-06 08:01"},   {45, "silver-chest 01-06 10:00"},
    };
    for (const auto& [left, due] : cases) {
        chestLeft.Set(left);
        EXPECT_THAT(Plan(), ElementsAre(due)) << left;
    }
    // Twenty days ahead is too far away to be planned at all.
    chestLeft.Set(20 * Day);
    EXPECT_THAT(Plan(), IsEmpty());
}

TEST_F(NotificationsTest, EachKindHasOnlyItsLatestPlan) {
    Allow(SILVER_CHEST);
    Allow(ENERGY);
    chestLeft.Set(Hour);
    energy.Set({7, 20});
    // 20 - 7 = 13 points are missing, more than the five that are needed. At 300 seconds each they
    // take 3900 seconds, or 65 minutes: 10:00 becomes 11:05.
    rules.Constants.MissingEnergyForNotification = 5;
    rules.Constants.IdleEnergyTick = 300;
    EXPECT_THAT(Plan(), ElementsAre("silver-chest 01-05 11:00", "energy 01-05 11:05"));
    // Ten are still missing, so the new energy reminder replaces the old one: two are pending, not
    // three.
    energy.Set({10, 20});
    EXPECT_EQ(reminders->pending.size(), 2u);
    energy.Set({18, 20});
    EXPECT_EQ(reminders->pending.size(), 1u) << "nearly full: nothing to tell";
    // The energy reminder is gone by now, so switching off the chest must leave nothing.
    Allow(SILVER_CHEST, false);
    service->RefreshSilverChest();
    EXPECT_THAT(reminders->pending, IsEmpty());
}

TEST_F(NotificationsTest, OneToTryOutComesInAMinute) {
    Allow(SILVER_CHEST);
    chestLeft.Set(Hour);
    Plan();
    // It is 03:00 now. A reminder for trying out ignores the night and is due at 03:01; its name
    // is matched despite the space and the capitals.
    around.Clock->SetUnixTime(Surroundings::Start + 17 * Hour);
    reminders->plan.clear();
    service->QueueDebugNotification(" Silver-Chest");
    EXPECT_THAT(reminders->plan, ElementsAre("silver-chest 01-06 03:01"));
    EXPECT_EQ(reminders->pending.size(), 2u) << "the planned one stays";
}

TEST_F(NotificationsTest, ATimeRewardIsAnnouncedWhenItIsFull) {
    Allow(TIME_REWARD);
    // Of ten hours eight are collected, so two remain: 12:00. With nine and a half collected it
    // would be 10:30, which is too soon and moves to the next day.
    rules.Constants.TimeRewardMaxDuration = 10 * Hour;
    rewardDuration.Set(8 * Hour);
    EXPECT_THAT(Plan(), ElementsAre("time-reward 01-05 12:00"));
    rewardDuration.Set(9 * Hour + 1800);
    EXPECT_THAT(Plan(), ElementsAre("time-reward 01-06 10:30")) << "soon: a day later";
}

TEST_F(NotificationsTest, NobodyIsMissedWhoHasLookedInMeanwhile) {
    Allow(L_5_DAYS);
    EXPECT_THAT(Plan(), ElementsAre("left-5-days 01-10 11:30"));
    isAway.Set(true);
    // Coming back on 9 January starts the five days afresh, which gives 14 January, and the
    // reminder for the 10th is withdrawn.
    around.Clock->SetUnixTime(Surroundings::Start + 4 * Day);
    isAway.Set(false);
    EXPECT_EQ(reminders->plan.back(), "left-5-days 01-14 11:30");
    EXPECT_EQ(reminders->pending.size(), 1u);
}

TEST_F(NotificationsTest, AnEventIsAnnouncedOnItsOwnDays) {
    Allow(EVENT);
    EXPECT_THAT(Plan(), ElementsAre("event 01-07 08:30", "event 01-10 08:30"));
}

TEST_F(NotificationsTest, SpeakTheLanguageThatWasChosenLast) {
    Allow(SPAM);
    Plan();
    texts.language = "pt ";
    // Both reminders are planned again in the new language and the old ones withdrawn, so there
    // are two and not four.
    texts.LanguageChanged.Raise();
    ASSERT_EQ(reminders->pending.size(), 2u);
    EXPECT_EQ(reminders->pending.front().content.title, "pt spam");
}

TEST_F(NotificationsTest, AReminderWhoseHourHasPassedIsNoMistake) {
    std::string log;
    // The log is declared before the connection, so it outlives the handler that writes to it.
    const auto reading = engine::Log::Captured().Connect([&](auto& entry) { log += entry.text; });
    Allow(END_BATTLEPASS_2);
    // The season ends on 7 January, so two days before is today at 08:30, and it is already 10:00.
    daysLeft = 2;
    EXPECT_THAT(Plan(), IsEmpty());
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("end-battlepass-2")));
}

TEST_F(NotificationsTest, WhoComesBackInANewSeasonWillHearOfTheOneAfterIt) {
    Allow(NEW_BATTLEPASS);
    // The season known to the player ended on 3 January and "new" began on the 4th. Only "next"
    // still lies ahead: 5 + 20 gives the 25th.
    daysLeft = -2;
    auto& seasons = rules.BattlePass.BattlePass;
    seasons["new"].DateStart = Surroundings::Start - Day;
    seasons["next"].DateStart = Surroundings::Start + 20 * Day;
    EXPECT_THAT(Plan(), ElementsAre("new-battlepass 01-25 10:00"));
}

// The daily hours are those of the player's clock, wherever they live.
class NotificationsAbroad : public NotificationsTest, public testing::WithParamInterface<const char*> {
protected:
    // The zone has to go through the base constructor, because the surroundings take it when they
    // are built.
    NotificationsAbroad() : NotificationsTest(GetParam()) {}
};

TEST_P(NotificationsAbroad, ComeAtTheSameHours) {
    Allow(SPAM);
    Allow(L_5_DAYS);
    // Noon by the local clock on the starting date, so that each zone begins at the same hour of
    // its day.
    const std::int64_t noon =
        around.Platform->Calendar.TimeOf(around.Platform->Calendar.DateOf(Surroundings::Start), 12 * Hour);
    around.Clock->SetUnixTime(noon);
    const auto plan = Plan();
    // Two come from SPAM and one from L_5_DAYS.
    ASSERT_EQ(plan.size(), 3u);
    EXPECT_THAT(plan[0], testing::EndsWith("11:30"));
    EXPECT_THAT(plan[1], testing::EndsWith("18:30"));
    EXPECT_THAT(plan[2], testing::EndsWith("11:30"));
}

TEST_P(NotificationsAbroad, TheLastThreeDaysOfASeasonAreAnnounced) {
    // The season ends on 10 January, and each kind counts its days back from there: three days
    // before is the 7th. They are planned by date, not in the order in which they are allowed
    // here.
    for (const char* kind : {END_BATTLEPASS_1, END_BATTLEPASS_2, END_BATTLEPASS_3}) Allow(kind);
    EXPECT_THAT(Plan(), ElementsAre("end-battlepass-3 01-07 08:30", "end-battlepass-2 01-08 08:30",
                                    "end-battlepass-1 01-09 08:30"));
}

INSTANTIATE_TEST_SUITE_P(Zones, NotificationsAbroad,
                         testing::Values("UTC", "Europe/Moscow", "America/Los_Angeles", "Pacific/Auckland"));

}  // namespace
}  // namespace game
