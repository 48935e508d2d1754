/*
 * Makes a uniquely named folder in the system's temporary directory and deletes it with all its
 * contents in the destructor.
 */
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <string>

namespace engine {

// An empty folder that goes with its owner.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "game-XXXXXX").string();
        // mkdtemp replaces the X's in the buffer itself, so `name` must be writable.
        _path = ::mkdtemp(name.data());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
    ~TemporaryFolder() { std::filesystem::remove_all(_path); }

    const std::filesystem::path& Path() const { return _path; }

private:
    std::filesystem::path _path;
};

}  // namespace engine
