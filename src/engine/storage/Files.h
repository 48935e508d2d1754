#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/GameError.h"

namespace engine {

class StorageError : public GameError {
public:
    using GameError::GameError;
};

enum class PreviousCopy { Drop, Keep };

// Whole files that a player would miss. A file written here is at every moment either its old or its new
// self, whatever stops the program or the machine. All functions throw StorageError when the system refuses.

// Nothing when there is no such file.
std::optional<std::string> ReadFile(const std::filesystem::path& path);

// Makes missing folders. On failure the file stays as it was. Keep leaves the copy replaced here as NAME.old.
void ReplaceFile(const std::filesystem::path& path, std::string_view content,
                 PreviousCopy previous = PreviousCopy::Drop);

// Removes the file and its NAME.old. No file is no error.
void DeleteFile(const std::filesystem::path& path);

// Moves a file that can't be used out of the way, to a name of its own that nothing overwrites.
void SetFileAside(const std::filesystem::path& path);

// Offers the file to `accept`. One that is refused (false or an exception) or can't be read is set aside, and
// NAME.old is offered and put back in its place. False when nothing was accepted: then start afresh.
bool LoadFile(const std::filesystem::path& path, const std::function<bool(const std::string&)>& accept);

}  // namespace engine
