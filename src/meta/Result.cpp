#include "meta/Result.h"

namespace game {

// NotEnoughCoins: "refusal-not-enough-coins".
std::string TextOf(Refusal why) {
    std::string key = "refusal";
    for (const char c :
         engine::TypeOf<Refusal>().As<engine::EnumInfo>().NameOf(static_cast<std::int64_t>(why))) {
        const bool begins = c >= 'A' && c <= 'Z';
        if (begins) key += '-';
        key += begins ? static_cast<char>(c - 'A' + 'a') : c;
    }
    return key;
}

}  // namespace game
