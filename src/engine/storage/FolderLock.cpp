/*
 * Takes an exclusive flock on a file in the folder and keeps it open, since closing it frees the
 * lock.
 */
#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

#include "engine/core/GameError.h"

namespace engine {

FolderLock::FolderLock(const std::filesystem::path& folder) {
    std::error_code none;
    std::filesystem::create_directories(folder, none);
    _file = ::open((folder / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    // Only EWOULDBLOCK means that somebody else holds it; other failures let the game run without
    // a lock.
    if (_file < 0 || ::flock(_file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    ::close(_file);
    throw GameError("The game is already running.");
}

FolderLock::~FolderLock() {
    if (_file >= 0) ::close(_file);
}

}  // namespace engine
