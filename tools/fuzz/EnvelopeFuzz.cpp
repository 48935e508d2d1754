// The copies of rules and texts on the device. Random bytes would fail at the first step, so the input also
// takes the place of what is unpacked at each later one.
#include <cstdlib>
#include <string>

#include "configuration/resolver/SecurityUtilities.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/Packing.h"

using configuration::SecurityUtilities;
using configuration::StoredDocument;

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    engine::Log::SetMinimum(engine::LogLevel::Assert);
    try {
        const std::string text(data, size);
        StoredDocument::Decrypt(text);
        StoredDocument::Decrypt(SecurityUtilities::XOR(engine::ToBase64(text)));
        StoredDocument::Decrypt(SecurityUtilities::XOR(SecurityUtilities::Compress(text)));
        const auto content = StoredDocument::Decrypt(StoredDocument::Encrypt(text));
        if (!(content && StoredDocument::Encrypt(*content) == StoredDocument::Encrypt(text))) std::abort();
    } catch (const engine::GameError&) {
    }
    return 0;
}
