#pragma once
#include "engine/audio/SilentAudioDevice.h"
#include "engine/core/IClock.h"
#include "engine/scene/Frame.h"
#include "engine/services/Platform.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"

namespace game {

// What a single service needs around it: frames, the platform and a clock that stands still until it is told.
class Surroundings {
public:
    static constexpr std::int64_t Start = 1767607200;  // Monday 2026-01-05, 10:00 UTC

    explicit Surroundings(const char* zone = "UTC") {
        engine::AppFolder::Choose(Folder.Path());
        Platform.emplace(Frame, std::make_unique<engine::SilentAudioDevice>());
        auto clock = std::make_unique<engine::ManualClock>(Start);
        Clock = clock.get();
        Platform->Clock = std::move(clock);
        Platform->Random = std::make_unique<engine::Random>(1);
        Platform->Calendar = engine::LocalCalendar(zone);
    }
    ~Surroundings() {
        Platform.reset();
        engine::AppFolder::Choose({});
    }

    void Run(int frames = 3, float seconds = 0.1f) {
        while (frames-- > 0) Frame.Step(seconds);
    }

    engine::TemporaryFolder Folder;
    engine::Frame Frame;
    std::optional<engine::Platform> Platform;
    engine::ManualClock* Clock = nullptr;
};

}  // namespace game
