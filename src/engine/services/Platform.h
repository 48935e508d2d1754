#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/core/LocalCalendar.h"
#include "engine/core/Log.h"
#include "engine/core/Signal.h"
#include "engine/net/IHttp.h"
#include "engine/services/Desktop.h"
#include "engine/services/Device.h"
#include "engine/services/IAds.h"
#include "engine/services/IAttribution.h"
#include "engine/services/ICrashReports.h"
#include "engine/services/INotifications.h"
#include "engine/services/IOnlineServices.h"
#include "engine/services/IReviews.h"
#include "engine/services/ISocial.h"
#include "engine/services/IStore.h"
#include "engine/storage/KeyValueStore.h"

namespace engine {

class Frame;

// Everything the game has from outside itself, in one place. One exists while the game runs, made after
// AppFolder::Choose by whoever starts the game. A test may put its own service in place of any of these.
class Platform {
public:
    // Answers arrive in the frame's turn of asynchronous work.
    Platform(Frame& frame, std::unique_ptr<IAudioDevice> audio);
    Platform(const Platform&) = delete;
    Platform& operator=(const Platform&) = delete;
    ~Platform();
    // Throws GameError when the game isn't running.
    static Platform& Current();

    KeyValueStore Memory;  // the settings that outlive the program
    engine::Device Device;
    engine::Desktop Desktop;  // who answers for the stand-ins below, and what they were asked
    engine::Audio Audio;

    std::unique_ptr<IClock> Clock;
    LocalCalendar Calendar;
    std::unique_ptr<IRandom> Random;
    static IRandom& Chance() { return *Current().Random; }

    std::unique_ptr<IHttp> Http;
    std::unique_ptr<IStore> Store;
    std::unique_ptr<IAds> Ads;
    std::unique_ptr<INotifications> Notifications;
    std::unique_ptr<IAnalytics> Analytics, EngineAnalytics;
    std::unique_ptr<IAttribution> Attribution;
    std::unique_ptr<ICrashReports> CrashReports;
    std::vector<LogEntry> Unreported;  // errors, also from before anybody could report them
    std::unique_ptr<ISocial> Social;
    std::unique_ptr<IOnlineServices> OnlineServices;
    std::unique_ptr<IReviews> Reviews;

    bool IsNetworkReachable() const;
    // Opens the player's browser. Anything but a web address is refused with an error in the log.
    void OpenWebPage(const std::string& url);
    // The system's plain alert with one button.
    void ShowAlert(const std::string& title, const std::string& text, const std::string& button,
                   Action closed = {});

private:
    Connection _updating, _listening;
};

}  // namespace engine
