#pragma once
#include <concepts>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/TypeInfo.h"
#include "engine/services/IAnalytics.h"

namespace game {

// The facts that go with an analytics event, in the order they were added. Yes and no are sent as 1 and 0,
// enumerators by name.
class Parameters {
public:
    template <class T>
    Parameters& Add(std::string name, const T& value) {
        if constexpr (std::integral<T>) {
            _all.push_back({std::move(name), static_cast<std::int64_t>(value)});
        } else if constexpr (std::floating_point<T>) {
            _all.push_back({std::move(name), static_cast<double>(value)});
        } else if constexpr (std::is_enum_v<T>) {
            _all.push_back({std::move(name), engine::ToText(value)});
        } else {
            _all.push_back({std::move(name), std::string(value)});
        }
        return *this;
    }

    // Those of the others whose names aren't there yet.
    void AddMissing(const Parameters& others);

    const std::vector<engine::AnalyticsParameter>& All() const { return _all; }

private:
    std::vector<engine::AnalyticsParameter> _all;
};

}  // namespace game
