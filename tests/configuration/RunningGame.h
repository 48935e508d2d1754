#pragma once
#include <chrono>
#include <fstream>
#include <thread>

#include "engine/audio/SilentAudioDevice.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/services/Platform.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/promises/Promise.h"

namespace configuration {

// A game's surroundings, with empty folders for the player's files and for the content.
class RunningGame {
public:
    RunningGame() {
        engine::AppFolder::Choose(Player.Path());
        Platform.emplace(Frame, std::make_unique<engine::SilentAudioDevice>());
    }
    ~RunningGame() {
        Platform.reset();
        engine::AppFolder::Choose({});
    }

    engine::TemporaryFolder Player, Content;
    engine::Resources Resources{engine::ContentFolder(Content.Path())};
    engine::Frame Frame;
    std::optional<engine::Platform> Platform;

    void WriteContent(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((Content.Path() / name).parent_path());
        std::ofstream(Content.Path() / name, std::ios::binary) << text;
    }

    // Runs frames until the promise is settled, longer than any request may take.
    template <class T>
    void Await(const framework::Promise<T>& promise) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(100);
        while (promise.IsPending() && std::chrono::steady_clock::now() < end) {
            Frame.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
};

}  // namespace configuration
