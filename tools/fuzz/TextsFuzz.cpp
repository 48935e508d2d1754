// The table of texts, from the server or a damaged copy.
#include <fcntl.h>

#include <string>

#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/FileDevice.h"
#include "framework/services/LocalizationService.h"

namespace {

// Takes everything and keeps nothing.
class NoDisk final : public engine::FileDevice {
public:
    // A real descriptor, so the caller can write to it and close it as usual, while the bytes go
    // nowhere.
    int Create(const Path&) override { return ::open("/dev/null", O_WRONLY); }
    bool Sync(int) override { return true; }
    bool Link(const Path&, const Path&) override { return true; }
    bool Rename(const Path&, const Path&) override { return true; }
    bool Remove(const Path&) override { return true; }
    bool SyncFolder(const Path&) override { return true; }
};

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    engine::Log::SetMinimum(engine::LogLevel::Assert);
    try {
        const std::string table(data, size);
        // Static, because its address is handed over and has to stay valid after this call.
        static NoDisk disk;
        // The device is replaced before the service is made, so that files it writes through it
        // don't reach the disk.
        engine::FileDevice::Use(&disk);
        engine::AppFolder::Choose("/tmp");
        framework::LocalizationService texts(table, "ru");
        // A whole number, a text and a fraction, for placeholders of different kinds.
        for (const char* key : {"play", "a", "item-rarity-epic"}) texts.Localize(key, 1, "two", 3.5f);
    } catch (const engine::GameError&) {
    }
    return 0;
}
