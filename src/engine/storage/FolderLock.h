#pragma once
#include <filesystem>

namespace engine {

// Holds a folder for one running game: two would write over each other's files. Ends with the program,
// however that ends.
class FolderLock {
public:
    // Throws a GameError when somebody else holds it. A folder that can't be written needs no lock.
    explicit FolderLock(const std::filesystem::path& folder);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

private:
    int _file;
};

}  // namespace engine
