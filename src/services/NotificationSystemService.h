#pragma once
#include <optional>
#include <string>

#include "configuration/rules/ItemKinds.h"
#include "engine/services/INotifications.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/promises/Promise.h"
#include "services/NotificationFacts.h"
#include "services/PushNotificationService.h"

namespace framework {
class ILocalizationService;
}

namespace game {

// Plans the reminders to come back: free chests, full energy, events, the end of a season. They come by day,
// and each plan of a kind replaces the one before. The game context owns it.
class NotificationSystemService final : public framework::ADisposable {
public:
    using Row = PushNotificationService::Notification;
    using Rules = configuration::LogicalConfiguration;

    // All of them must outlive it.
    NotificationSystemService(PushNotificationService& service, const Rules& configuration,
                              framework::ILocalizationService& localization);

    // Once the profile has been loaded.
    void Start(NotificationFacts facts);

    // After a change that Start doesn't follow. Before Start they do nothing.
    void RefreshSilverChest();
    void RefreshGoldenChest();
    void RefreshObsidianChest();
    void RefreshTimeReward();

    // For trying one out: it comes in a minute, by night, too, and beside those that are planned.
    void QueueDebugNotification(const std::string& trigger);

    framework::Promise<> CancelNotifications(const std::string& triggerToCancel);

private:
    using Repeat = engine::NotificationRepeat;
    using Rule = framework::Callback<void(const Row&)>;

    const Row& FindRow(const std::string& kind) const;
    // Cancels what is planned of this kind, then lets the rule plan anew.
    void Plan(const std::string& kind, Rule rule);
    // The same for the kinds that the rules may switch off.
    void PlanIfEnabled(const std::string& kind, Rule rule);
    void QueueNotification(const Row& row, std::int64_t time, Repeat repeat);
    std::int64_t OutOfNight(std::int64_t time, std::int64_t delayAfterNight) const;

    void PlanAll();
    void PlanRewards();
    void PlanDaily();
    void PlanAbsence(const std::string& kind, int days);
    void PlanChest(const std::string& kind, NotificationFacts::Chest NotificationFacts::*which,
                   Repeat repeat);
    void PlanEnergy();
    void PlanEvent();
    void PlanNewBattlePass();
    void PlanEndOfBattlePass();

    PushNotificationService& _service;
    const Rules& _configuration;
    framework::ILocalizationService& _localization;
    std::optional<NotificationFacts> _facts;  // once started
};

}  // namespace game
