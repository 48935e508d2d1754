#include "services/NotificationSystemService.h"

#include <algorithm>
#include <cstdio>
#include <vector>

#include "configuration/constants/Constants.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/SecondsPerDay.h"
#include "engine/services/Platform.h"
#include "framework/services/ILocalizationService.h"
#include "framework/time/DateTimeExtensions.h"

namespace game {
namespace {

using configuration::RowKey;
using engine::SecondsPerDay;
using namespace configuration::Constants::Notifications;

constexpr std::int32_t MORNING = 8 * 3600, NIGHT = 22 * 3600;  // seconds of the day
constexpr std::int32_t Noon = 41400, Evening = 66600;  // 11:30 and 18:30, the hours of the daily reminders

const engine::LocalCalendar& Calendar() { return engine::Platform::Current().Calendar; }
std::int64_t Now() { return engine::Platform::Current().Clock->UnixTime(); }

// "-1.02:30:00" is a day, two hours and a half ago.
std::string FormatSpan(std::int64_t seconds) {
    const std::int64_t all = std::abs(seconds), days = all / SecondsPerDay;
    char clock[16];
    std::snprintf(clock, sizeof clock, "%02d:%02d:%02d", int(all / 3600 % 24), int(all / 60 % 60),
                  int(all % 60));
    return (seconds < 0 ? "-" : "") + (days > 0 ? std::to_string(days) + "." : "") + clock;
}

}  // namespace

NotificationSystemService::NotificationSystemService(PushNotificationService& service,
                                                     const Rules& configuration,
                                                     framework::ILocalizationService& localization)
    : _service(service), _configuration(configuration), _localization(localization) {}

void NotificationSystemService::Start(NotificationFacts facts) {
    _facts = std::move(facts);
    if (_configuration.PushNotifications.PushNotifications.empty()) return;
    PlanAll();
    _facts->maximumAvailableRaid.SubscribeChanges(*this, [this](std::int32_t) {
        PlanRewards();
        PlanEvent();
    });
    _facts->energy.SubscribeChanges(*this, [this](const auto&) { PlanEnergy(); });
    _facts->eventsAvailable.SubscribeChanges(*this, [this](bool) { PlanEvent(); });
    _facts->battlePassAvailable.SubscribeChanges(*this, [this](bool) {
        PlanNewBattlePass();
        PlanEndOfBattlePass();
    });
    _localization.LanguageChanged.Subscribe(*this, [this] { PlanAll(); });
    // The game may run on for days between two visits.
    _facts->isAway.SubscribeChanges(*this, [this](bool isAway) {
        if (!isAway) PlanAll();
    });
}

void NotificationSystemService::PlanAll() {
    PlanDaily();
    PlanRewards();
    PlanEnergy();
    PlanAbsence(L_5_DAYS, 5);
    PlanAbsence(L_7_DAYS, 7);
    PlanEvent();
    PlanNewBattlePass();
    PlanEndOfBattlePass();
}

void NotificationSystemService::PlanRewards() {
    RefreshSilverChest();
    RefreshGoldenChest();
    RefreshObsidianChest();
    RefreshTimeReward();
}

void NotificationSystemService::RefreshSilverChest() {
    PlanChest(SILVER_CHEST, &NotificationFacts::silver, Repeat::Day);
}
void NotificationSystemService::RefreshGoldenChest() {
    PlanChest(GOLDEN_CHEST, &NotificationFacts::golden, Repeat::Day);
}
void NotificationSystemService::RefreshObsidianChest() {
    PlanChest(OBSIDIAN_CHEST, &NotificationFacts::obsidian, Repeat::Week);
}

// ---- one reminder ----

const NotificationSystemService::Row& NotificationSystemService::FindRow(const std::string& kind) const {
    return _configuration.PushNotifications.PushNotifications.at(kind);
}

void NotificationSystemService::Plan(const std::string& kind, Rule rule) {
    if (!_facts) return;  // Start will plan it
    CancelNotifications(kind).Then(*this, [this, kind, rule](framework::Unit) {
        try {
            rule(FindRow(kind));
        } catch (const std::exception& error) {
            engine::Log::Error("Failed " + kind + " notification - " + error.what());
        }
    });
}

void NotificationSystemService::PlanIfEnabled(const std::string& kind, Rule rule) {
    Plan(kind, [rule](const Row& row) {
        if (row.Enabled) rule(row);
    });
}

framework::Promise<> NotificationSystemService::CancelNotifications(const std::string& triggerToCancel) {
    framework::Pending<> done;
    auto& notifications = *engine::Platform::Current().Notifications;
    notifications.ListPending([done, &notifications, kind = RowKey(triggerToCancel)](const auto& pending) {
        try {
            for (const auto& [id, content] : pending) {
                if (!kind.empty() && PushNotificationService::TriggerOf(content) == kind) {
                    notifications.Cancel(id);
                }
            }
        } catch (const std::exception& error) {
            engine::Log::Error(std::string("Exception while removing notifications - ") + error.what());
        }
        done.Resolve();
    });
    return done;
}

void NotificationSystemService::QueueNotification(const Row& row, std::int64_t time, Repeat repeat) {
    _service.AskForPermission();
    const std::int64_t delay = OutOfNight(time, row.DelayAfterNight) - Now();
    if (delay <= 0) {
        engine::Log::Error("Bad notification due time - " + FormatSpan(delay) + " - " + row.Name);
        return;
    }
    engine::Platform::Current().Notifications->Schedule(
        PushNotificationService::MakeContent(row, _localization), delay, repeat);
}

void NotificationSystemService::QueueDebugNotification(const std::string& trigger) {
    constexpr std::int64_t Delay = 60;
    const Row& row = FindRow(RowKey(trigger));
    _service.AskForPermission();
    engine::Platform::Current().Notifications->Schedule(
        PushNotificationService::MakeContent(row, _localization), Delay, Repeat::None);
}

std::int64_t NotificationSystemService::OutOfNight(std::int64_t time, std::int64_t delayAfterNight) const {
    const std::int64_t date = Calendar().DateOf(time);
    const std::int32_t second = Calendar().SecondOfDay(time);
    if (second <= MORNING) return Calendar().TimeOf(date, MORNING) + delayAfterNight;
    if (second >= NIGHT) return Calendar().TimeOf(date + 1, MORNING) + delayAfterNight;
    return time;
}

// ---- the kinds ----

void NotificationSystemService::PlanDaily() {
    Plan(SPAM, [this](const Row& row) {
        const std::int64_t today = Calendar().DateOf(Now());
        for (const std::int32_t hour : {Noon, Evening}) {
            const std::int64_t first = Calendar().TimeOf(today, hour);
            QueueNotification(row, Now() < first ? first : Calendar().TimeOf(today + 1, hour), Repeat::Day);
        }
    });
}

void NotificationSystemService::PlanAbsence(const std::string& kind, int days) {
    PlanIfEnabled(kind, [this, days](const Row& row) {
        QueueNotification(row, Calendar().TimeOf(Calendar().DateOf(Now()) + days, Noon), Repeat::Week);
    });
}

void NotificationSystemService::PlanChest(const std::string& kind,
                                          NotificationFacts::Chest NotificationFacts::*which, Repeat repeat) {
    constexpr std::int64_t TooFar = 16 * SecondsPerDay;
    PlanIfEnabled(kind, [this, which, repeat](const Row& row) {
        const auto& chest = (*_facts).*which;
        if (_facts->maximumAvailableRaid.Get() < 1) return;
        const std::int64_t left = chest.secondsLeftToFree.Get();
        const std::int64_t delay = chest.free.Get() || left <= 60 ? SecondsPerDay : left;
        if (delay <= TooFar) QueueNotification(row, Now() + delay, repeat);
    });
}

void NotificationSystemService::PlanEnergy() {
    PlanIfEnabled(ENERGY, [this](const Row& row) {
        const auto& constants = _configuration.Constants;
        const std::int64_t missing = _facts->energy.Get().Maximum - _facts->energy.Get().Current;
        if (missing < constants.MissingEnergyForNotification) return;
        QueueNotification(row, Now() + missing * constants.IdleEnergyTick, Repeat::Day);
    });
}

void NotificationSystemService::RefreshTimeReward() {
    PlanIfEnabled(TIME_REWARD, [this](const Row& row) {
        const auto& constants = _configuration.Constants;
        if (_facts->timeRewardRate.Get() <= 0 ||
            _facts->maximumAvailableRaid.Get() < constants.TimeRewardUnlocksWithRaid - 1) {
            return;
        }
        const std::int64_t missing = constants.TimeRewardMaxDuration - _facts->timeRewardDuration.Get();
        std::int64_t left = engine::Truncate(std::max(1.0f, static_cast<float>(missing)));
        if (left < 3600) left += SecondsPerDay;
        QueueNotification(row, Now() + left, Repeat::Day);
    });
}

// For a week, one on each day that has an event.
void NotificationSystemService::PlanEvent() {
    Plan(EVENT, [this](const Row& row) {
        if (!_facts->eventsAvailable.Get()) return;
        for (int days = 1; days <= 7; ++days) {
            const std::int64_t time = framework::GetDateTimestamp(Now()) + days * SecondsPerDay;
            if (_facts->isEventOpen(OutOfNight(time, row.DelayAfterNight)))
                QueueNotification(row, time, Repeat::None);
        }
    });
}

void NotificationSystemService::PlanNewBattlePass() {
    Plan(NEW_BATTLEPASS, [this](const Row& row) {
        if (!_facts->battlePassAvailable.Get()) return;
        // Whoever comes back in another season finds the end of the old one here, for a moment.
        const auto end = std::max<std::int64_t>(_facts->battlePassEnd.Get(), Now());
        const configuration::BattlePassesTable::BattlePass* next = nullptr;
        for (const auto& [name, pass] : _configuration.BattlePass.BattlePass) {
            if (pass.DateStart > end && (!next || pass.DateStart < next->DateStart)) next = &pass;
        }
        if (next) QueueNotification(row, next->DateStart, Repeat::Week);
    });
}

void NotificationSystemService::PlanEndOfBattlePass() {
    const char* const kinds[] = {END_BATTLEPASS_1, END_BATTLEPASS_2, END_BATTLEPASS_3};
    for (int days = 3; days >= 1; --days) {
        Plan(kinds[days - 1], [this, days](const Row& row) {
            if (!_facts->battlePassAvailable.Get()) return;
            const std::int64_t day = Calendar().DateOf(_facts->battlePassEnd.Get()) - days;
            const std::int64_t time = Calendar().TimeOf(day);
            const bool isLate = OutOfNight(time, row.DelayAfterNight) <= Now();
            if (!isLate) QueueNotification(row, time, Repeat::None);
        });
    }
}

}  // namespace game
