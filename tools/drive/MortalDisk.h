#pragma once
#include "engine/core/Callback.h"
#include "engine/storage/FileDevice.h"

// The real disk, on which the game can be killed before each single call, and in the middle of a write.
class MortalDisk final : public engine::FileDevice {
public:
    using Call = engine::Callback<void()>;
    using Replaced = engine::Callback<void(const Path&)>;

    // `before` each call; `replaced`: a file has just got its new content.
    MortalDisk(Call before, Replaced replaced) : _before(std::move(before)), _replaced(std::move(replaced)) {
        Use(this);
    }
    ~MortalDisk() override { Use(nullptr); }

    int Create(const Path& path) override { return _before(), FileDevice::Create(path); }
    std::size_t Write(int file, const char* bytes, std::size_t count) override {
        _before();
        const auto half = FileDevice::Write(file, bytes, count / 2);
        _before();
        return half + FileDevice::Write(file, bytes + half, count - half);
    }
    bool Sync(int file) override { return _before(), FileDevice::Sync(file); }
    bool Close(int file) override { return _before(), FileDevice::Close(file); }
    bool Link(const Path& from, const Path& to) override { return _before(), FileDevice::Link(from, to); }
    bool Rename(const Path& from, const Path& to) override {
        _before();
        const bool renamed = FileDevice::Rename(from, to);
        if (renamed) _replaced(to);
        return renamed;
    }
    bool Remove(const Path& path) override { return _before(), FileDevice::Remove(path); }
    bool SyncFolder(const Path& folder) override { return _before(), FileDevice::SyncFolder(folder); }

private:
    Call _before;
    Replaced _replaced;
};
