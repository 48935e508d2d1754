#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The folder everything a designer edits is read from. Names come from data files and are relative, with
// '/' between folders; a name that would lead out of the folder, also by a link, is refused.
class ContentFolder {
public:
    explicit ContentFolder(const std::filesystem::path& root);

    const std::filesystem::path& Root() const { return _root; }
    bool Has(std::string_view name) const;
    // Where the file is, or would be. Throws GameError when the name leads out.
    std::filesystem::path Resolve(std::string_view name) const;
    // Throws GameError when there is no such file.
    std::string Read(std::string_view name) const;
    // Names of the files with this extension (".xml") in a folder and below it, in alphabetical order.
    std::vector<std::string> List(std::string_view folder, std::string_view extension) const;

private:
    std::filesystem::path _root;
};

}  // namespace engine
