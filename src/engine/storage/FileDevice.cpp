/*
 * Wraps the POSIX file calls behind a replaceable object that writers reach through Current().
 */
#include "engine/storage/FileDevice.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>

namespace engine {
namespace {

FileDevice system;
FileDevice* current = &system;

}  // namespace

FileDevice& FileDevice::Current() { return *current; }
// The device isn't owned, so it must live until another Use replaces it.
void FileDevice::Use(FileDevice* device) { current = device ? device : &system; }

int FileDevice::Create(const Path& path) {
    return ::open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
}

std::size_t FileDevice::Write(int file, const char* bytes, std::size_t count) {
    std::size_t written = 0;
    while (written < count) {
        // One call may take fewer bytes than asked: of 10 it may write 6, and the next round sends
        // the other 4. An interrupted call is repeated; another failure ends the loop with a short
        // count.
        const auto step = ::write(file, bytes + written, count - written);
        if (step > 0) {
            written += static_cast<std::size_t>(step);
        } else if (step == 0 || errno != EINTR) {
            break;
        }
    }
    return written;
}

bool FileDevice::Sync(int file) { return ::fsync(file) == 0; }
bool FileDevice::Close(int file) { return ::close(file) == 0; }
bool FileDevice::Link(const Path& from, const Path& to) { return ::link(from.c_str(), to.c_str()) == 0; }
bool FileDevice::Rename(const Path& from, const Path& to) {
    return std::rename(from.c_str(), to.c_str()) == 0;
}
bool FileDevice::Remove(const Path& path) { return ::unlink(path.c_str()) == 0 || errno == ENOENT; }

bool FileDevice::SyncFolder(const Path& folder) {
    // A bare file name has an empty parent path, which stands for the working directory.
    const int file = ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return false;
    // Some file systems have nothing to sync in a folder and say so with EINVAL.
    const bool synced = ::fsync(file) == 0 || errno == EINVAL;
    ::close(file);
    return synced;
}

}  // namespace engine
