/*
 * Keeps a document's cached and embedded copies and chooses between them. Both files have the same
 * format: content in a small JSON envelope, packed, then scrambled; Encrypt and Decrypt are the
 * two directions. LoadOffline tries the cached copy before the embedded one, and trouble with
 * reading either ends as "no copy", so the search goes on.
 */
#include "configuration/resolver/StoredDocument.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "engine/core/Describe.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/Files.h"

namespace configuration {

// The envelope. Unwrap looks for the name "Content" literally and saved files contain it, so it
// can't be renamed freely.
struct FileBinding {
    std::optional<std::string> Content;
};
DESCRIBE(FileBinding, Content)

namespace {

// Takes the content out of an envelope that is written as ours are. Its quotes are all escaped, which makes
// it slow to read as any JSON: slower than the rules in it.
bool Unwrap(std::string& json) {
    constexpr std::string_view Begin = R"({"Content":")", End = R"("})";
    // The length is checked because Begin and End could share a quote: {"Content":"} has 13
    // characters and passes both other tests, but 12 + 2 are needed, and the size below would wrap
    // around.
    if (json.size() < Begin.size() + End.size() || !json.starts_with(Begin) || !json.ends_with(End))
        return false;
    // An escape of two characters becomes one, so the content never outgrows this buffer; the
    // unused rest is cut off at the end.
    std::string content(json.size() - Begin.size() - End.size(), '\0');
    char* to = content.data();
    const char* const end = json.data() + json.size() - End.size();
    for (const char* from = json.data() + Begin.size(); from != end; ++from) {
        // A bare quote ends the text early, so more members follow. This, like any escape not
        // handled below, is left to the full JSON reader.
        if (*from == '"') return false;
        if (*from != '\\') {
            *to++ = *from;
            continue;
        }
        // The last backslash belongs to the quote of End, so the envelope isn't closed where it
        // seemed to be.
        if (++from == end) return false;
        const char c = *from;
        if (c == '"' || c == '\\') {
            *to++ = c;
        } else if (c == 'n' || c == 'r' || c == 't') {
            *to++ = c == 'n' ? '\n' : c == 'r' ? '\r' : '\t';
        } else {
            return false;
        }
    }
    content.resize(static_cast<std::size_t>(to - content.data()));
    // `json` is changed only on success, since Decrypt parses the same string again after a false.
    json = std::move(content);
    return true;
}

}  // namespace

std::string StoredDocument::Encrypt(std::string_view content) {
    const std::string json = engine::WriteJson(FileBinding{std::string(content)});
    return SecurityUtilities::XOR(SecurityUtilities::Compress(json));
}

std::optional<std::string> StoredDocument::Decrypt(std::string_view file) {
    try {
        std::string json = SecurityUtilities::Decompress(SecurityUtilities::XOR(file));
        if (Unwrap(json)) return json;
        return engine::ReadJson<FileBinding>(json).Content;
    } catch (const engine::GameError& error) {
        engine::Log::Write(engine::LogLevel::Exception, error.what());
        return std::nullopt;
    }
}

std::optional<std::string> StoredDocument::LoadOffline(const std::optional<std::string>& hash,
                                                       const Accept& accept) const {
    // The hash is compared first, so `accept` is never asked about a copy of another version.
    const auto fits = [&](const std::optional<std::string>& content) {
        return content && (!hash || HashExtractor::ComputeHash(*content) == *hash) &&
               accept(*content, Source::Copy);
    };
    auto content = LoadPersistent();
    if (fits(content)) return content;
    content = LoadEmbedded();
    if (!fits(content)) return std::nullopt;
    // With a hash, the embedded copy is the wanted version and replaces a cached one that didn't
    // fit. Without one it is merely a stopgap and the cache stays as it is.
    if (hash) SavePersistent(*content);
    return content;
}

void StoredDocument::SavePersistent(std::string_view content) const {
    try {
        engine::ReplaceFile(Persistent(), Encrypt(content), engine::PreviousCopy::Keep);
    } catch (const engine::GameError& error) {
        engine::Log::Error(error.what());
    }
}

void StoredDocument::SaveResources(std::string_view content, const std::filesystem::path& folder) const {
    engine::ReplaceFile(folder / (_name + ".txt"), Encrypt(content));
}

void StoredDocument::Forget() const {
    std::error_code none;
    // The kept predecessor ends in ".info.old" and is moved over the current copy. If there is
    // none, the rename fails and the current copy is removed instead. So after two saves, the
    // first call brings back the older text and the second leaves no cached copy.
    std::filesystem::rename(Persistent() += ".old", Persistent(), none);
    if (none) std::filesystem::remove(Persistent(), none);
}

std::optional<std::string> StoredDocument::LoadPersistent() const {
    try {
        const auto file = engine::ReadFile(Persistent());
        return file ? Decrypt(*file) : std::nullopt;
    } catch (const engine::StorageError& error) {
        engine::Log::Error(error.what());
        return std::nullopt;
    }
}

std::optional<std::string> StoredDocument::LoadEmbedded() const {
    const auto file = engine::Resources::Current().Text(_name);
    return file && !file->empty() ? Decrypt(*file) : std::nullopt;
}

std::filesystem::path StoredDocument::Persistent() const {
    return engine::AppFolder::Path() / (_name + ".info");
}

}  // namespace configuration
