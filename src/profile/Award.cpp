/*
 * Merges awards that differ only in their count, comparing each with the sums so far.
 */
#include "profile/Award.h"

#include "engine/core/Numbers.h"

namespace game {

Awards AddUp(const Awards& awards) {
    Awards sums;
    const auto add = [&sums]<class T>(const T& given) {
        if constexpr (requires { given.Count; }) {
            for (Award& sum : sums) {
                auto* known = std::get_if<T>(&sum);
                if (!known) continue;
                T alike = given;
                alike.Count = known->Count;
                // With the counts made equal, the other fields decide: 2 and 3 of one hide become
                // 5, another hide stays apart.
                if (alike != *known) continue;
                known->Count = engine::AddSaturated(known->Count, given.Count);
                return;
            }
        }
        sums.push_back(given);
    };
    for (const Award& award : awards) std::visit(add, award);
    return sums;
}

}  // namespace game
