/*
 * Reads and writes the profile as JSON passed through XOR. Load offers each file it finds to Read
 * and falls back to a new player's profile, and what it learns about the present file decides
 * whether the next Save keeps that file as the previous copy.
 */
#include "meta/PersistentStorageSnapshotProvider.h"

#include "configuration/resolver/SecurityUtilities.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/Files.h"
#include "profile/snapshots/MetaSnapshot.h"

namespace game {
namespace {

std::filesystem::path Location() { return engine::AppFolder::Path() / "snapshot.json"; }

// A name that the rules no longer know must not cost the player the profile.
void ReportUnknownName(const std::string& text) { engine::Log::Error("Saved profile: " + text); }

std::optional<MetaSnapshot> Read(const std::string& file) {
    std::optional<MetaSnapshot> snapshot;
    engine::ReadJson(configuration::SecurityUtilities::XOR(file), snapshot, ReportUnknownName);
    return snapshot;
}

}  // namespace

MetaSnapshot PersistentStorageSnapshotProvider::Load() {
    MetaSnapshot fresh = _defaults.Load();
    try {
        std::optional<MetaSnapshot> stored;
        int refused = 0;
        const auto loaded = engine::LoadFile(Location(), [&](const std::string& file) {
            // Counted before reading and taken back on success, so a Read that throws stays
            // counted, too. With a bad present file and a good previous one, the count ends at 1
            // and the error is logged although a profile was found.
            ++refused;
            stored = Read(file);
            if (stored) --refused;
            return stored.has_value();
        });
        if (refused > 0) engine::Log::Error("Error while deserializing snapshot");
        const bool found = loaded != engine::Loaded::Nothing;
        // A present file that couldn't be read must not become the previous copy at the next save.
        _keepPrevious = loaded == engine::Loaded::Present;
        engine::Log::Warning(std::string("Previous save exists: ") + (found ? "True" : "False"));
        if (found) {
            if (stored->UserId.empty()) stored->UserId = fresh.UserId;
            return std::move(*stored);
        }
        engine::Log::Info("Snapshot was not found. Using default");
    } catch (const engine::StorageError&) {
        // Giving out the new player's profile here would let the next save replace a file that may
        // be readable later.
        throw;
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("Error while deserializing snapshot: ") + error.what());
    }
    return fresh;
}

bool PersistentStorageSnapshotProvider::Save(const MetaSnapshot& snapshot) {
    try {
        // The whole text is made before the file is touched, so a failure here leaves the file as
        // it was.
        const std::string file = configuration::SecurityUtilities::XOR(engine::WriteJson(snapshot));
        engine::ReplaceFile(Location(), file,
                            _keepPrevious ? engine::PreviousCopy::Keep : engine::PreviousCopy::Drop);
        // What has just been written is good, so the next save may keep it.
        _keepPrevious = true;
        return true;
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("Error while serializing snapshot: ") + error.what());
        return false;
    }
}

void PersistentStorageSnapshotProvider::Reset() { Save(_defaults.Load()); }

void PersistentStorageSnapshotProvider::SetAside() {
    try {
        if (std::filesystem::exists(Location())) engine::SetFileAside(Location());
    } catch (const std::exception& error) {
        engine::Log::Error(error.what());
    }
}

}  // namespace game
