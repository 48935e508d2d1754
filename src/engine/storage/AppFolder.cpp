/*
 * Remembers one folder for the whole process and asks SDL for the platform's usual place.
 */
#include "engine/storage/AppFolder.h"

#include <SDL.h>

#include "engine/storage/Files.h"

namespace engine {
namespace {

std::filesystem::path chosen;

}  // namespace

const std::filesystem::path& AppFolder::Path() {
    if (chosen.empty()) throw StorageError("No application folder was chosen");
    return chosen;
}

void AppFolder::Choose(std::filesystem::path folder) { chosen = std::move(folder); }

std::filesystem::path AppFolder::OfPlatform(const std::string& application) {
    char* path = SDL_GetPrefPath("", application.c_str());
    if (!path) throw StorageError(std::string("No place for the player's files: ") + SDL_GetError());
    // Copied before SDL_free: the string from SDL belongs to the caller and is gone afterwards.
    std::filesystem::path folder = path;
    SDL_free(path);
    return folder;
}

}  // namespace engine
