/*
 * Caches what the loaders return, by type and path, for the one open Resources object, and reads
 * text files uncached by trying several endings.
 */
#include "engine/scene/Resources.h"

#include "engine/core/GameError.h"
#include "engine/core/Log.h"

namespace engine {
namespace {

Resources* openResources = nullptr;

}  // namespace

Resources::Resources(ContentFolder folder, std::optional<ContentFolder> made)
    : _folder(std::move(folder)), _made(std::move(made)) {
    if (openResources) throw GameError("The resources are already open");
    openResources = this;
}

Resources::~Resources() { openResources = nullptr; }

Resources& Resources::Current() {
    if (!openResources) throw GameError("There are no resources");
    return *openResources;
}

std::shared_ptr<const void> Resources::Find(std::type_index type, const std::string& path, Loader load) {
    // The entry is in place, still null, before the loader runs, and map entries stay put while
    // that loader asks for other assets. An asset that asks for itself meanwhile gets null instead
    // of recursing.
    const auto [known, isNew] = _loaded[type].try_emplace(path);
    if (isNew) {
        // Also a failure is kept, so that it is reported once.
        try {
            known->second = load(*this, path);
        } catch (const std::exception& error) {
            Log::Error(error.what());
        }
    }
    return known->second;
}

std::optional<std::string> Resources::Text(const std::string& path) const {
    // The ending decides before the folder does: "a.txt" in _made wins over "a.json" in _folder.
    for (const char* ending : {"", ".txt", ".json", ".csv"}) {
        if (_folder.Has(path + ending)) return _folder.Read(path + ending);
        if (_made && _made->Has(path + ending)) return _made->Read(path + ending);
    }
    return std::nullopt;
}

}  // namespace engine
