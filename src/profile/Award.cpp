#include "profile/Award.h"

namespace game {

Award::Award() = default;
Award::Award(const Award&) = default;
Award::Award(Award&&) noexcept = default;
Award& Award::operator=(const Award&) = default;
Award& Award::operator=(Award&&) noexcept = default;
Award::~Award() = default;

int32_t CountOf(const Award& award) {
    return std::visit(
        [](const auto& given) -> int32_t {
            if constexpr (requires { given.Count; }) return given.Count;
            return 1;
        },
        award);
}

}  // namespace game
