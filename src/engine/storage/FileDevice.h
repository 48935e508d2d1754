#pragma once
#include <cstddef>
#include <filesystem>

namespace engine {

// The system calls that change files, all in one place, so that a test can stop a writer at any of them.
// Each answers false (Create -1, Write less than asked) with the reason in errno.
class FileDevice {
public:
    using Path = std::filesystem::path;

    // The device every writer uses, and the only way to put another in its place (null: the real one).
    static FileDevice& Current();
    static void Use(FileDevice* device);

    virtual ~FileDevice() = default;
    virtual int Create(const Path& path);
    virtual std::size_t Write(int file, const char* bytes, std::size_t count);
    virtual bool Sync(int file);
    virtual bool Close(int file);
    virtual bool Link(const Path& from, const Path& to);
    virtual bool Rename(const Path& from, const Path& to);
    virtual bool Remove(const Path& path);  // true when there was nothing to remove
    virtual bool SyncFolder(const Path& folder);
};

}  // namespace engine
