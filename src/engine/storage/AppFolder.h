#pragma once
#include <filesystem>
#include <string>

namespace engine {

// The folder in which the game keeps the player's files. Whoever starts the game chooses it, once and before
// anything reads or writes: the platform's own for a player, one of their own for the driver and for tests.
class AppFolder {
public:
    // Throws when none was chosen, so that no test can touch a player's files.
    static const std::filesystem::path& Path();
    static void Choose(std::filesystem::path folder);

    // Where this platform keeps the files of an application of that name. Makes the folder.
    static std::filesystem::path OfPlatform(const std::string& application);
};

}  // namespace engine
