#pragma once
#include <filesystem>
#include <functional>
#include <glm/glm.hpp>
#include <memory>
#include <string>

#include "Bot.h"
#include "ErrorWatch.h"
#include "Recording.h"
#include "ScriptServer.h"
#include "app/Program.h"
#include "engine/core/IClock.h"
#include "engine/core/IRandom.h"
#include "engine/render/Image.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/lifetime/Ref.h"

namespace game {
class GameCtx;
struct IgnoreDamageComp;
}  // namespace game

// The game under a script: how it is started, its frames and the clock that goes with them.
class Session {
public:
    static constexpr float FrameTime = 1.0f / 60;

    Session() { engine::AppFolder::Choose(_ownFolder.Path()); }

    // Opened by the first command that needs it.
    game::Program& Game();
    // False until the game is loaded.
    framework::Ref<game::GameCtx> Context();
    // As a player would; the next command opens it again.
    void Close();

    // The player taps a reminder of this kind. A closed game starts through it.
    void OpenReminder(const std::string& kind);

    // As when the system ends the game: nothing more is saved.
    void Kill();

    void Step(int frames = 1);

    // All of these hold for later starts, too.
    void SetSeed(std::uint64_t seed) { _random = engine::Random(seed); }
    void SetFolder(const std::filesystem::path& folder);
    // The configuration server. Without one the game has no network.
    void SetServer(const std::string& url);
    // One on this machine that says this; see ScriptServer.
    void Serve(const std::string& what);
    // Whether the game finds its rules.
    void SetConnection(bool works) { _connects = works; }
    // Starts anew with these in place of its own, and without a server, which would name others.
    void UseRules(std::string json);
    const std::string& TriedRules() const { return _rules; }
    void SetClock(std::int64_t unixTime);  // the second begins now
    std::int64_t Clock() const { return _clock.UnixTime(); }
    void SetZone(const std::string& zone);
    void SetSize(glm::ivec2 size);
    void SetNotches(glm::vec4 notches);  // as Program::Notches
    // An entry of the game's small settings.
    void SetValue(const std::string& key, const std::string& value);

    // At the next start.
    void SetLanguage(const std::string& code);

    void SetBot(bool plays);
    // Keeps the hero alive and well. The game has protections of its own, which come and go.
    void SetGod(bool protects) { _god = protects; }

    // One after each `frames` frames.
    void TakePictures(int count, int frames, const std::function<void(const engine::Image&)>& take);

    // All that is heard of the next game, until it closes.
    void Record(const std::filesystem::path& file);

    ErrorWatch Errors;

private:
    void RequireClosed(const std::string& what) const;

    // For a frame: whoever steps takes it back.
    std::shared_ptr<game::IgnoreDamageComp> ProtectHero();

    engine::ManualClock _clock{1767607200};  // 2026-01-05 10:00 UTC
    engine::Random _random{1};
    std::string _server, _rules, _zone = "UTC";
    std::unique_ptr<ScriptServer> _ownServer;
    engine::TemporaryFolder _ownFolder;
    glm::ivec2 _size{1080, 1920};
    glm::vec4 _notches{0};
    engine::NullRenderer _nothing;
    Bot _bot;
    bool _botPlays = false, _god = false, _connects = true;
    std::filesystem::path _recordTo;
    std::optional<Recording> _recording;
    std::unique_ptr<game::Program> _game;
};
