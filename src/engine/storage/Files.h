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

enum class Loaded {
    Nothing,  // there is no usable one: start afresh
    Present,
    Previous,  // save it with PreviousCopy::Drop first: a full disk may have kept the damaged one in its
               // place
};

// Offers the file to `accept`. One that is refused (false or an exception) is set aside, and NAME.old is
// offered and put back in its place. Throws when a file is there but can't be read now: it may be all right,
// so leave everything as it is and try again later.
Loaded LoadFile(const std::filesystem::path& path, const std::function<bool(const std::string&)>& accept);

}  // namespace engine
