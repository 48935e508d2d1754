/*
 * Writes, reads and recovers whole files. ReplaceFile puts the content in a synced NAME.new and
 * renames that over the file, first keeping the old one as NAME.old on request. LoadFile falls
 * back to that copy when the file is missing or refused. Writes and renames go through
 * FileDevice::Current(), and failures come out as StorageError with the system's reason.
 */
#include "engine/storage/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/storage/FileDevice.h"

namespace engine {
namespace {

using Path = std::filesystem::path;

// The default reads errno at the call, before building the message can change it.
[[noreturn]] void Fail(std::string_view action, const Path& path, int reason = errno) {
    throw StorageError("Could not " + std::string(action) + " " + path.string() + ": " +
                       std::strerror(reason));
}

void Require(bool done, std::string_view action, const Path& path) {
    if (!done) Fail(action, path);
}

Path WithEnding(Path path, std::string_view ending) { return path += ending; }

void MakeFolder(const Path& folder) {
    if (folder.empty()) return;
    std::error_code error;
    const bool made = std::filesystem::create_directories(folder, error);
    if (error) Fail("make the folder", folder, error.value());
    if (made) Require(FileDevice::Current().SyncFolder(folder.parent_path()), "save the folder", folder);
}

// Removes what it wrote when anything fails, so that a full disk doesn't stay full because of it.
void WriteSynced(const Path& path, std::string_view content) {
    auto& device = FileDevice::Current();
    const int file = device.Create(path);
    if (file < 0) Fail("create", path);
    // A write that stops short without an error must not be blamed on an older errno.
    errno = 0;
    bool done = device.Write(file, content.data(), content.size()) == content.size() && device.Sync(file);
    // Taken before Close, which may set errno itself. A failing Close gives the reason only when
    // all before it went well.
    int reason = errno;
    if (!device.Close(file) && done) {
        done = false;
        reason = errno;
    }
    if (done) return;
    device.Remove(path);
    Fail("write", path, reason);
}

// The file itself stays in its place, so there is no moment without it.
void KeepPrevious(const Path& path) {
    auto& device = FileDevice::Current();
    const Path copy = WithEnding(path, ".keep");
    // Linking fails when the name exists, so a copy left by an interrupted run goes first.
    device.Remove(copy);
    if (!device.Link(path, copy)) {
        // On the first save there is no earlier file to keep.
        if (errno == ENOENT) return;
        // Phones forbid hard links.
        const auto content = ReadFile(path);
        if (!content) return;
        WriteSynced(copy, *content);
    }
    Require(device.Rename(copy, WithEnding(path, ".old")), "keep the previous", path);
    device.Remove(copy);  // renaming one link of a file onto another leaves both
}

// An `accept` that throws counts as a refusal, so a parser may simply throw on bad text.
bool Accepts(const std::function<bool(const std::string&)>& accept, const std::string& content) {
    try {
        return accept(content);
    } catch (const std::exception& error) {
        Log::Error(std::string("Unusable file: ") + error.what());
        return false;
    }
}

}  // namespace

std::optional<std::string> ReadFile(const Path& path) {
    const int file = ::open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) {
        if (errno == ENOENT) return std::nullopt;
        Fail("open", path);
    }
    std::string content;
    std::size_t used = 0;
    ssize_t step = 0;
    std::error_code unknown;
    const auto size = std::filesystem::file_size(path, unknown);
    content.resize(unknown ? 4096 : size + 1);  // one more than the file: its end shows without growing
    // For a file of 10 bytes the buffer has 11: the first read brings 10, the next asks for 1 and
    // gets 0, which is the end.
    while ((step = ::read(file, content.data() + used, content.size() - used)) != 0) {
        if (step < 0) {
            if (errno == EINTR) continue;
            const int reason = errno;
            ::close(file);
            Fail("read", path, reason);
        }
        used += static_cast<std::size_t>(step);
        // A full buffer must grow, since asking for 0 bytes would look like the end of the file.
        if (used == content.size()) content.resize(content.size() * 2);
    }
    ::close(file);
    content.resize(used);
    return content;
}

void ReplaceFile(const Path& path, std::string_view content, PreviousCopy previous) {
    auto& device = FileDevice::Current();
    MakeFolder(path.parent_path());
    const Path fresh = WithEnding(path, ".new");
    WriteSynced(fresh, content);
    // Comes after the new content is on disk and before the rename, so a failure here leaves the
    // file itself untouched.
    if (previous == PreviousCopy::Keep) KeepPrevious(path);
    Require(device.Rename(fresh, path), "replace", path);
    // The rename is sure to outlast a power cut only once the folder is synced too.
    Require(device.SyncFolder(path.parent_path()), "save the folder of", path);
}

void DeleteFile(const Path& path) {
    auto& device = FileDevice::Current();
    // The copy goes first: alone it would be taken for the file's last good state.
    Require(device.Remove(WithEnding(path, ".old")), "delete the previous", path);
    Require(device.Remove(path), "delete", path);
    if (std::filesystem::exists(path.parent_path())) device.SyncFolder(path.parent_path());
}

void SetFileAside(const Path& path) {
    Path aside = WithEnding(path, ".damaged");
    // Takes the first free name: NAME.damaged, then NAME.damaged-2, NAME.damaged-3.
    for (int i = 2; std::filesystem::exists(aside); ++i) {
        aside = WithEnding(path, ".damaged-" + std::to_string(i));
    }
    Require(FileDevice::Current().Rename(path, aside), "set aside", path);
    Log::Error("Set aside as " + aside.string());
}

Loaded LoadFile(const Path& path, const std::function<bool(const std::string&)>& accept) {
    // Gives the content when accepted, nothing when missing or refused. A read error passes
    // through, and the file it concerns stays where it is.
    const auto usable = [&](const Path& from) -> std::optional<std::string> {
        auto content = ReadFile(from);
        if (!content || Accepts(accept, *content)) return content;
        Guard("damaged file", [&] { SetFileAside(from); });
        return std::nullopt;
    };
    if (usable(path)) return Loaded::Present;
    const auto previous = usable(WithEnding(path, ".old"));
    if (!previous) return Loaded::Nothing;
    // Drop leaves NAME.old alone; Keep would put whatever is still at `path` over the good copy.
    Guard("previous file", [&] { ReplaceFile(path, *previous); });
    return Loaded::Previous;
}

}  // namespace engine
