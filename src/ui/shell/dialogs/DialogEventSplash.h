/*
 * Declares the splash that announces one event. The window keeps only the event's name, and
 * everything shown is looked up by it on opening.
 */
#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "framework/ui/AUIView.h"
#include "ui/shell/AMainWindow.h"

namespace game {

class DialogEventSplashUIView final : public framework::AUIView {
public:
    engine::Handle<engine::Button> ButtonTakeReward;
    engine::Handle<engine::Label> RewardAmount, Description;
    engine::Handle<engine::Picture> Background;
};
DESCRIBE(DialogEventSplashUIView, ButtonTakeReward, RewardAmount, Description, Background)

// Announces an event that has just opened, and leads to it.
class DialogEventSplash final : public AMainWindow<DialogEventSplashUIView> {
public:
    // The name is a key of the events' configuration and has to exist there.
    DialogEventSplash(IMainScreenCtx& main, std::string eventName)
        : AWindow(main, "views/event-splash"), _eventName(std::move(eventName)) {}

private:
    void OnOpen(engine::Handle<DialogEventSplashUIView> view, framework::IDisposeProvider& scope) override;
    // Moves the menu to the events tab, so opening this window also changes the tab afterwards.
    void OnClosed() override;

    std::string _eventName;
};

}  // namespace game
