/*
 * Runs the game for a script without a window: opens it on first use, steps it by frames of fixed
 * length, and closes or kills it. Game() builds the program from what the session holds, so clock,
 * chance, time zone, server and notches outlast a restart. Some settings are taken up only at
 * opening and throw while a game is open; others are passed on to the running game too. Errors are
 * checked after each opening, frame and ending, so that a fault shows up close to where it arose.
 */
#include "Session.h"

#include <charconv>
#include <cmath>

#include "PatientHttp.h"
#include "app/GameCtx.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/GameError.h"
#include "engine/core/SharedClock.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Png.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/FileDevice.h"
#include "journey/JourneyCtx.h"
#include "services/PushNotificationService.h"

namespace {

// The script's chance goes on while the game is closed and opened again.
class SharedRandom final : public engine::IRandom {
public:
    explicit SharedRandom(engine::IRandom& random) : _random(random) {}
    double Fraction() override { return _random.Fraction(); }

private:
    engine::IRandom& _random;
};

// Says yes and does nothing.
class DeafDisk final : public engine::FileDevice {
public:
    // The caller gets a real descriptor, so its writes succeed, but the bytes go nowhere.
    int Create(const Path&) override { return FileDevice::Create("/dev/null"); }
    bool Sync(int) override { return true; }
    bool Link(const Path&, const Path&) override { return true; }
    bool Rename(const Path&, const Path&) override { return true; }
    bool Remove(const Path&) override { return true; }
    bool SyncFolder(const Path&) override { return true; }
};

void SetEntry(engine::KeyValueStore& memory, const std::string& key, const std::string& value) {
    int number = 0;
    const char* end = value.data() + value.size();
    const auto read = std::from_chars(value.data(), end, number);
    // Only text that is a number to its very end is stored as one: "12" becomes the number 12,
    // while "12a" stays text, as does a number too large for an int.
    if (read.ec == std::errc() && read.ptr == end) {
        memory.SetInt(key, number);
    } else {
        memory.SetText(key, value);
    }
}

}  // namespace

game::Program& Session::Game() {
    if (_game) return *_game;
    std::unique_ptr<engine::IAudioDevice> audio = std::make_unique<engine::SilentAudioDevice>();
    if (!_recordTo.empty()) {
        auto mixer = std::make_unique<engine::Mixer>();
        // The exchange empties the path, so a recording covers one opening of the game; the next
        // is silent unless Record is called again.
        _recording.emplace(std::exchange(_recordTo, {}), *mixer);
        audio = std::move(mixer);
    }
    _game = std::make_unique<game::Program>(_nothing, std::move(audio));
    _game->Notches = _notches;
    auto& platform = _game->Platform;
    platform.Clock = std::make_unique<engine::SharedClock>(_clock);
    platform.Random = std::make_unique<SharedRandom>(_random);
    platform.Calendar = engine::LocalCalendar(_zone);
    platform.Http = std::make_unique<PatientHttp>(!_server.empty());
    platform.Desktop.OpensPages = false;
    platform.Desktop.Network = !_server.empty();
    _game->Servers.LogInAddress = _server;
    if (_ownServer) {
        _game->Servers.ResolverAddress = _ownServer->Url("/names");
        _game->Servers.GrabberAddress = _ownServer->Url("/drafts");
    }
    if (!_connects) _game->Servers.EmulateConnectionFail = true;
    // Comes after all the settings above, so that the program starts with this clock, chance,
    // network and these addresses.
    _game->Start();
    Errors.Check();
    return *_game;
}

framework::Ref<game::GameCtx> Session::Context() { return Game().GetRoot().Context()->Game(); }

void Session::Close() {
    if (!_game) return;
    // Losing the focus, with a frame to act on it, lets the game end in an orderly way. Kill
    // leaves both out.
    _game->SetFocus(false);
    Step();
    if (_recording) std::printf("%s\n", _recording->Finish().c_str());
    // The recording was given the mixer that now belongs to the program, so it has to go first.
    _recording.reset();
    _game = nullptr;
    Errors.Check();
}

void Session::OpenReminder(const std::string& kind) {
    Game().Platform.Notifications->Opened.Raise(
        {.userInfo = {{game::PushNotificationService::TRIGGER, kind}}});
}

void Session::Kill() {
    DeafDisk disk;
    // The disk turns deaf before the program is destroyed, so whatever is written on the way out
    // is lost, as in a sudden end. It is put back afterwards, or the next game could save nothing.
    engine::FileDevice::Use(&disk);
    _recording.reset();
    _game = nullptr;
    engine::FileDevice::Use(nullptr);
    Errors.Check();
}

void Session::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        if (_botPlays) _bot.Play(Game());
        // The protection is counted up for this frame only and down again after it. The pointer
        // held here keeps the component alive even if the run ends within the step.
        const auto protection = _god ? ProtectHero() : nullptr;
        Game().Step(FrameTime);
        if (protection) --protection->IgnoreDamage;
        _clock.Advance(FrameTime);
        if (_recording) _recording->Take(FrameTime);
        Errors.Check();
    }
}

void Session::SetBot(bool plays) {
    _botPlays = plays;
    if (!plays) _bot.LetGo(Game());
}

std::shared_ptr<game::IgnoreDamageComp> Session::ProtectHero() {
    const auto game = Context();
    const auto run = game ? game->Journey() : nullptr;
    if (!run) return nullptr;
    // Health is filled up before each frame, but a hero who is already dead is left so, and the
    // run can take its course.
    if (!run->PlayerHp()->Dead()) run->PlayerHp()->SetHp(run->PlayerHp()->MaxHp());
    auto protection = run->PlayerIgnoreDamageComp();
    ++protection->IgnoreDamage;
    return protection;
}

void Session::Record(const std::filesystem::path& file) {
    RequireClosed("record");
    _recordTo = file;
}

void Session::SetFolder(const std::filesystem::path& folder) {
    RequireClosed("folder");
    engine::AppFolder::Choose(folder);
}

void Session::SetServer(const std::string& url) {
    RequireClosed("server");
    _server = url;
}

void Session::UseRules(std::string json) {
    // Closed first, because the stored rules and the server are taken up at opening. Without a
    // server the new program has no network, and can't fetch other rules in place of these.
    Close();
    _server.clear();
    _rules = std::move(json);
    configuration::StoredDocument("Configuration/fbase", "configuration").SavePersistent(_rules);
    Game();
}

void Session::Serve(const std::string& what) {
    if (!_ownServer) {
        _ownServer = std::make_unique<ScriptServer>();
        // Only the first call sets the address and so needs a closed game; later ones may change
        // the answers while it runs.
        SetServer(_ownServer->Url("/login"));
    }
    _ownServer->Answer(what);
}

void Session::RequireClosed(const std::string& what) const {
    if (_game) throw engine::GameError("the " + what + " has to be chosen before the game is opened");
}

void Session::SetClock(std::int64_t unixTime) {
    const double passed = _clock.Monotonic();
    // Goes forward to the next whole second, from 12.3 by 0.7 to 13, and never back. The Unix time
    // is set after that.
    _clock.Advance(std::ceil(passed) - passed);
    _clock.SetUnixTime(unixTime);
}

void Session::SetZone(const std::string& zone) {
    // Built before anything is changed: should this throw, the former zone stays in force.
    engine::LocalCalendar calendar(zone);
    _zone = zone;
    if (_game) _game->Platform.Calendar = std::move(calendar);
}

void Session::SetSize(glm::ivec2 size) {
    _size = size;
    _nothing = engine::NullRenderer(size);
}

void Session::SetNotches(glm::vec4 notches) {
    _notches = notches;
    if (_game) _game->Notches = notches;
}

void Session::SetValue(const std::string& key, const std::string& value) {
    if (_game) {
        SetEntry(_game->Platform.Memory, key, value);
    } else {
        // With no game open, the value goes straight into the settings file of the chosen folder.
        engine::KeyValueStore memory(engine::AppFolder::Path() / "settings.json");
        SetEntry(memory, key, value);
    }
}

void Session::SetLanguage(const std::string& code) {
    RequireClosed("language");
    SetValue("SETTINGS_LANGUAGE_V2", code);
}

void Session::TakePictures(int count, int frames, const std::function<void(const engine::Image&)>& take) {
    engine::OffscreenContext context(_size);
    engine::GlesRenderer renderer(context);
    for (; count > 0; --count) {
        // All frames but the last are stepped undrawn: of 30, 29 go to the null renderer and one
        // is drawn. With 1, each frame gives a picture.
        Step(frames - 1);
        Game().UseRenderer(renderer);
        Step();
        // The renderer lives only in this method, so the program must not keep it after the last
        // picture.
        Game().UseRenderer(_nothing);
        take(renderer.ReadPixels());
    }
}
