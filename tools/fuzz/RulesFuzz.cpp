// The rules document: any text is either read or refused with a GameError, and what was read can be written
// and read again.
#include <cstdlib>
#include <string_view>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"

extern "C" int LLVMFuzzerTestOneInput(const char* data, std::size_t size) {
    try {
        const auto rules =
            engine::ReadJson<configuration::LogicalConfiguration>(std::string_view(data, size));
        const std::string text = engine::WriteJson(rules);
        if (engine::WriteJson(engine::ReadJson<configuration::LogicalConfiguration>(text)) != text)
            std::abort();
    } catch (const engine::GameError&) {
    }
    return 0;
}
