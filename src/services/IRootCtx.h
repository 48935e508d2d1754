#pragma once
#include "configuration/application/ApplicationContext.h"
#include "configuration/application/PauseService.h"
#include "framework/lifetime/Event.h"
#include "framework/promises/Promise.h"
#include "services/IWindowContext.h"
#include "services/MenuMemory.h"

namespace game {

class ExternalLoggerService;
class IAudioController;
class PushNotificationService;
class ReferralCallbacks;
class RootView;

// What the whole program shares from its first frame to its last: see RootCtx.
class IRootCtx : public virtual IWindowContext {
public:
    // Seconds of the frame. Not raised while the game is paused.
    framework::Event<float> OnUpdateEvent;
    // The same, after the scope switches at the end of the frame; also while paused.
    framework::Event<float> OnLateUpdateEvent;
    // Real seconds since the last frame, also while paused.
    framework::Event<float> OnRealtimeUpdateEvent;

    game::MenuMemory MenuMemory;

    // Whether rules and texts are the device's own copies, because the login failed.
    virtual bool OfflineConfiguration() const = 0;
    // Seconds from the program's start to this context, and to the rules and texts.
    virtual float ApplicationLoadedTime() const = 0;
    virtual float ConfigurationLoadedTime() const = 0;

    virtual RootView& View() const = 0;
    virtual game::ReferralCallbacks& ReferralCallbacks() const = 0;
    virtual const configuration::ApplicationContext& ApplicationContext() const = 0;
    virtual configuration::PauseService& PauseService() const = 0;
    virtual game::PushNotificationService& PushNotificationService() const = 0;
    virtual ExternalLoggerService& ExternalLogger() const = 0;
    virtual IAudioController& Audio() const = 0;

    // A sign that the game is busy.
    virtual void ShowSpinner() = 0;
    virtual void HideSpinner() = 0;
    // The picture that covers the start.
    virtual void HideSplash() = 0;
    // Resolved when this many frames have ended.
    virtual framework::Promise<> SkipFrames(int frames) = 0;
    // A screen that covers the change of scenes; resolved when the fade has ended.
    virtual framework::Promise<> ShowLoader() = 0;
    virtual framework::Promise<> HideLoader() = 0;
};

}  // namespace game
