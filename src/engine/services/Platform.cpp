#include "engine/services/Platform.h"

#include <SDL.h>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/net/CurlHttp.h"
#include "engine/net/Url.h"
#include "engine/scene/Frame.h"
#include "engine/services/DesktopAds.h"
#include "engine/services/DesktopNotifications.h"
#include "engine/services/DesktopReports.h"
#include "engine/services/DesktopStore.h"
#include "engine/storage/AppFolder.h"

namespace engine {
namespace {

// Keeps a run that fails over and over from growing the list without end; the earliest errors are
// the ones kept.
constexpr std::size_t MostUnreported = 100;

Platform* current = nullptr;

}  // namespace

// Members are made in the order the header declares them, whatever this list says. Memory must
// precede Device, which is read from it, and Desktop the services that get it.
Platform::Platform(Frame& frame, std::unique_ptr<IAudioDevice> audio)
    : Memory(AppFolder::Path() / "settings.json"),
      Device(engine::Device::Read(Memory)),
      Audio(std::move(audio)),
      Clock(std::make_unique<DeviceClock>()),
      Random(std::make_unique<engine::Random>(engine::Random::NewSeed())),
      Http(std::make_unique<CurlHttp>()),
      Store(std::make_unique<DesktopStore>(Desktop, Memory)),
      Ads(std::make_unique<DesktopAds>(Desktop)),
      Notifications(std::make_unique<DesktopNotifications>(Desktop)),
      Analytics(std::make_unique<DesktopAnalytics>(Desktop, "analytics")),
      EngineAnalytics(std::make_unique<DesktopAnalytics>(Desktop, "engine-analytics")),
      Attribution(std::make_unique<DesktopAnalytics>(Desktop, "attribution")),
      CrashReports(std::make_unique<DesktopCrashReports>(Desktop)),
      Social(std::make_unique<DesktopSocial>(Desktop)),
      OnlineServices(std::make_unique<DesktopOnlineServices>(Desktop)),
      Reviews(std::make_unique<DesktopReviews>(Desktop)) {
    // Holds `frame` by reference, so the frame must outlive this connection.
    _updating = frame.Finished.Connect([this, &frame] {
        Http->Update();
        Desktop.Update(frame.RealDeltaTime());
    });
    _listening = Log::Written().Connect([this](const LogEntry& entry) {
        const bool isError = entry.level == LogLevel::Error || entry.level == LogLevel::Exception;
        if (isError && Unreported.size() < MostUnreported) Unreported.push_back(entry);
    });
    current = this;
}

Platform::~Platform() { current = nullptr; }

Platform& Platform::Current() {
    if (!current) throw GameError("The game isn't running");
    return *current;
}

bool Platform::IsNetworkReachable() const {
    // A value set in Desktop wins. Without one the answer is yes when there is no player,
    // otherwise the system's own.
    return Desktop.Network.value_or(!Desktop.HasPlayer() || engine::IsNetworkReachable());
}

void Platform::OpenWebPage(const std::string& url) {
    if (!IsWebAddress(url)) {
        Log::Error("Not a web address: " + url);
        return;
    }
    // Noted before the conditions below, so the request is on record even when no browser opens.
    Desktop.Note("web " + url);
    if (Desktop.HasPlayer() && Desktop.OpensPages && SDL_OpenURL(url.c_str()) != 0)
        Log::Error(SDL_GetError());
}

void Platform::ShowAlert(const std::string& title, const std::string& text, const std::string& button,
                         Action closed) {
    Desktop.Ask({title, text, {button}}, [closed](int) {
        if (closed) closed();
    });
}

}  // namespace engine
