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

struct FileBinding {
    std::optional<std::string> Content;
};
DESCRIBE(FileBinding, Content)

std::string StoredDocument::Encrypt(std::string_view content) {
    const std::string json = engine::WriteJson(FileBinding{std::string(content)});
    return SecurityUtilities::XOR(SecurityUtilities::Compress(json));
}

std::optional<std::string> StoredDocument::Decrypt(std::string_view file) {
    try {
        const std::string json = SecurityUtilities::Decompress(SecurityUtilities::XOR(file));
        return engine::ReadJson<FileBinding>(json).Content;
    } catch (const engine::GameError& error) {
        engine::Log::Write(engine::LogLevel::Exception, error.what());
        return std::nullopt;
    }
}

std::optional<std::string> StoredDocument::LoadOffline(const std::optional<std::string>& hash,
                                                       const Accept& accept) const {
    const auto fits = [&](const std::optional<std::string>& content) {
        return content && (!hash || HashExtractor::ComputeHash(*content) == *hash) &&
               accept(*content, Source::Copy);
    };
    auto content = LoadPersistent();
    if (fits(content)) return content;
    content = LoadResources();
    if (!fits(content)) return std::nullopt;
    if (hash) SavePersistent(*content);
    return content;
}

void StoredDocument::SavePersistent(std::string_view content) const {
    try {
        engine::ReplaceFile(Persistent(), Encrypt(content));
    } catch (const engine::GameError& error) {
        engine::Log::Error(error.what());
    }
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

std::optional<std::string> StoredDocument::LoadResources() const {
    const auto file = engine::Resources::Current().Text(_name);
    return file && !file->empty() ? Decrypt(*file) : std::nullopt;
}

std::filesystem::path StoredDocument::Persistent() const {
    return engine::AppFolder::Path() / (_name + ".info");
}

}  // namespace configuration
