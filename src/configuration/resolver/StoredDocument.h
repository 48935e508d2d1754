#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Callback.h"

namespace configuration {

// A text that the server publishes and the game can't start without. This device has up to two copies of it:
// the cached one of the last download, in the player's folder, and the embedded one that came with the game.
class StoredDocument {
public:
    enum class Source { Copy, Download };
    // Whether a text is usable. Asked of one copy after the other until it says yes.
    using Accept = engine::Callback<bool(const std::string& content, Source source)>;

    // "Configuration/fbase": both copies have this name, each with an ending of its own. The title is for
    // people.
    StoredDocument(std::string name, std::string title) : _name(std::move(name)), _title(std::move(title)) {}

    const std::string& Title() const { return _title; }

    // The cached copy, else the embedded one; with a hash only one that has it. An embedded copy found by its
    // hash is cached.
    std::optional<std::string> LoadOffline(const std::optional<std::string>& hash,
                                           const Accept& accept) const;
    std::optional<std::string> LoadEmbedded() const;
    // Replaces the cached copy. A disk that refuses is logged, for the game can go on.
    void SavePersistent(std::string_view content) const;
    // Replaces the embedded copy in a folder of content. Throws when the disk refuses.
    void SaveResources(std::string_view content, const std::filesystem::path& folder) const;
    // Takes the cached copy away; the one that it replaced is back.
    void Forget() const;

    // What stands in the files of both copies. Nothing, and a line in the log, when the text is no such file.
    static std::string Encrypt(std::string_view content);
    static std::optional<std::string> Decrypt(std::string_view file);

private:
    std::optional<std::string> LoadPersistent() const;
    std::filesystem::path Persistent() const;

    std::string _name, _title;
};

}  // namespace configuration
