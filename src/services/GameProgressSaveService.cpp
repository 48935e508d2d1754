#include "services/GameProgressSaveService.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "engine/core/Guard.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/Files.h"
#include "profile/JourneyProgressState.h"

namespace game {

using configuration::SecurityUtilities;

std::filesystem::path GameProgressSaveService::Location() { return engine::AppFolder::Path() / "save.json"; }

void GameProgressSaveService::Store(const JourneyProgressState& progressState) const {
    try {
        engine::ReplaceFile(Location(), SecurityUtilities::XOR(engine::WriteJson(progressState)));
    } catch (...) {
        engine::Log::Error("Error while serializing snapshot");
        engine::LogCurrentException("run save");
    }
}

std::optional<JourneyProgressState> GameProgressSaveService::Restore() const {
    try {
        const auto file = engine::ReadFile(Location());
        if (!file) return std::nullopt;
        return engine::ReadJson<std::optional<JourneyProgressState>>(SecurityUtilities::XOR(*file));
    } catch (...) {
        engine::Log::Error("Error while deserializing snapshot");
        engine::LogCurrentException("run save");
        return std::nullopt;
    }
}

void GameProgressSaveService::SetAside() const {
    try {
        if (engine::ReadFile(Location())) engine::SetFileAside(Location());
    } catch (...) {
        engine::LogCurrentException("run save");
    }
}

void GameProgressSaveService::Reset() const {
    try {
        engine::DeleteFile(Location());
    } catch (...) {
        engine::Log::Error("Error while deleting the saved run");
        engine::LogCurrentException("run save");
    }
}

}  // namespace game
