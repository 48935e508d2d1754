#pragma once
#include <cerrno>
#include <map>
#include <set>

#include "engine/storage/FileDevice.h"

namespace engine {

// A disk that stops after a number of steps, each byte written and each other call being one. From then on
// nothing reaches it, as if the program had been killed; a power cut also empties every file that was never
// synced. A full disk refuses just the writing of bytes. Stands in for the real one while it lives.
class FailingDisk : public FileDevice {
public:
    enum class Failure { Killed, PowerCut, Full };

    FailingDisk(Failure failure, int steps) : _failure(failure), _left(steps) { Use(this); }
    ~FailingDisk() override { Use(nullptr); }

    bool Stopped() const { return _stopped; }

    int Create(const Path& path) override {
        if (!Step()) return -1;
        const int file = FileDevice::Create(path);
        _open[file] = path;
        _unsynced.insert(path);
        return file;
    }
    std::size_t Write(int file, const char* bytes, std::size_t count) override {
        std::size_t written = 0;
        while (written < count && Step(true)) written += FileDevice::Write(file, bytes + written, 1);
        return written;
    }
    bool Sync(int file) override {
        if (!Step()) return false;
        _unsynced.erase(_open[file]);
        return true;
    }
    bool Close(int file) override { return FileDevice::Close(file) && !Dead(); }
    bool Link(const Path& from, const Path& to) override { return Step() && FileDevice::Link(from, to); }
    bool Rename(const Path& from, const Path& to) override {
        if (!Step() || !FileDevice::Rename(from, to)) return false;
        if (_unsynced.erase(from)) _unsynced.insert(to);
        return true;
    }
    bool Remove(const Path& path) override { return Step() && FileDevice::Remove(path); }
    bool SyncFolder(const Path&) override { return Step(); }

private:
    bool Dead() const { return _stopped && _failure != Failure::Full; }

    bool Step(bool takesRoom = false) {
        if (_failure == Failure::Full && !takesRoom) return true;
        if (_left-- > 0) return true;
        if (!_stopped && _failure == Failure::PowerCut) {
            for (const auto& path : _unsynced) FileDevice::Close(FileDevice::Create(path));
        }
        _stopped = true;
        errno = ENOSPC;
        return false;
    }

    Failure _failure;
    int _left;
    bool _stopped = false;
    std::map<int, Path> _open;
    std::set<Path> _unsynced;
};

}  // namespace engine
