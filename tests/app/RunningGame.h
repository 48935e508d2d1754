#pragma once
#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <optional>

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/SharedClock.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/Files.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/IMetaContext.h"
#include "meta/tutorial/TutorialController.h"
#include "profile/progress/TutorialState.h"

namespace game {

// The whole game, in its main menu.
class RunningGame : public testing::Test {
protected:
    RunningGame() {
        engine::AppFolder::Choose(_folder.Path());
        Open();
    }
    ~RunningGame() override {
        _program.reset();
        engine::AppFolder::Choose({});
    }

    void Open() {
        _program.emplace(_nothing, std::make_unique<engine::SilentAudioDevice>());
        _program->Platform.Random = std::make_unique<engine::Random>(1);  // what fails, fails again
        _program->Platform.Clock = std::make_unique<engine::SharedClock>(_clock);
        _program->Servers.EmulateConnectionFail = ConnectionFails;
        if (Surround) Surround(_program->Platform);
        _program->Start();
        _program->Platform.Desktop.SetPresenter(nullptr);  // nobody has to be asked
        for (int i = 0; i < 100 && !(Root().Game() && IsIn(GameNodeFactory::StateId::MainMenu)); ++i) {
            Run(1);
            if (Root().Game()) Game().MetaContext().Tutorial().Reach(TutorialStep::CoreTutorialCompleted);
        }
        Run(5);
    }
    void Close() { _program.reset(); }
    // As if the program had been killed.
    void Reopen() {
        Close();
        Open();
    }
    void Run(int frames, float seconds = 1 / 60.0f) {
        while (frames-- > 0) {
            _program->Step(seconds);
            _clock.Advance(seconds);
        }
    }
    // From the next opening on, other rules are there: the game's own with one text in place of another.
    static void ChangeRules(std::string_view text, std::string_view into) {
        const auto embedded = engine::ReadFile("build/content/Configuration/fbase.txt");
        std::string rules = configuration::StoredDocument::Decrypt(embedded.value()).value();
        for (std::size_t at = 0; (at = rules.find(text, at)) != rules.npos; at += into.size())
            rules.replace(at, text.size(), into);
        engine::ReplaceFile(engine::AppFolder::Path() / "Configuration/fbase.info",
                            configuration::StoredDocument::Encrypt(rules));
    }
    void Resize(glm::ivec2 window) { _nothing = engine::NullRenderer(window); }

    // How many voices of this sound there are; nothing ends by itself on the silent device.
    std::ptrdiff_t CountVoices(std::string_view sound) {
        const auto& device = static_cast<const engine::SilentAudioDevice&>(Platform().Audio.Device());
        return std::ranges::count(device.Voices(), sound, &engine::SilentAudioDevice::Voice::clip);
    }

    // From the next opening on.
    bool ConnectionFails = false;
    std::function<void(engine::Platform&)> Surround;  // puts services of the test's own in place

    RootCtx& Root() { return *_program->GetRoot().Context(); }
    GameCtx& Game() { return *Root().Game(); }
    engine::Platform& Platform() { return _program->Platform; }
    engine::Input& Fingers() { return _program->Input; }
    bool IsIn(GameNodeFactory::StateId state) {
        return Game().Machine().FsmState() == static_cast<int>(state);
    }

private:
    engine::ManualClock _clock{1767607200};  // Monday 2026-01-05, 10:00 UTC
    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

}  // namespace game
