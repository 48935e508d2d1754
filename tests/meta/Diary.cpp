/*
 * Keeps books from analytics events: it counts them, sums what flows in and out by source or
 * consumer, and follows the balance of booked things. Each booked event states or implies the
 * balance it started from, and a mismatch with the balance kept so far is noted as a
 * contradiction.
 */
#include "meta/Diary.h"

#include "engine/core/Numbers.h"

namespace game {
namespace {

using Parameters = std::span<const engine::AnalyticsParameter>;

// Integers come back as decimal text; a missing name, or a value of another type, gives an empty
// string.
std::string Find(Parameters parameters, const char* name) {
    for (const auto& [key, value] : parameters) {
        if (key != name) continue;
        if (const auto* number = std::get_if<std::int64_t>(&value)) return std::to_string(*number);
        if (const auto* text = std::get_if<std::string>(&value)) return *text;
    }
    return {};
}

// Missing or unreadable numbers count as 0.
std::int64_t Number(Parameters parameters, const char* name) {
    return engine::ParseNumber<std::int64_t>(Find(parameters, name)).value_or(0);
}

// Things whose every coming and going is told. Potions are drunk in silence.
bool IsBooked(const std::string& kind) {
    return kind == "soft" || kind == "hard" || kind == "materials" || kind == "hides";
}

}  // namespace

void Diary::Write(const std::string& event, Parameters parameters) {
    ++Events[event];
    const bool received = event.ends_with("_received");
    if (!received && !event.ends_with("_spend")) return;
    // "soft_received" gives the kind "soft".
    const std::string kind = event.substr(0, event.rfind('_'));
    const std::int64_t amount = Number(parameters, "amount");
    Flows[event + " " + Find(parameters, received ? "source" : "consumer")] += amount;
    if (!IsBooked(kind)) return;

    std::string which;
    for (const char* key : {"name", "material", "hide", "potion"}) which += Find(parameters, key);
    // Spending reports only the balance afterwards, so 30 spent with 70 left means it began with
    // 100.
    const std::int64_t before =
        received ? Number(parameters, "previous") : Number(parameters, "balance_after") + amount;
    const std::string thing = which.empty() ? kind : kind + " " + which;
    // The first event about a thing sets its opening balance and so cannot contradict anything.
    const auto [known, isNew] = Balances.try_emplace(thing, before);
    if (known->second != before) {
        Contradictions.push_back(event + " begins with " + std::to_string(before) + " " + thing +
                                 " in place of " + std::to_string(known->second));
    }
    // Follows the event even after a contradiction, so one gap is noted once and not again with
    // every later event.
    known->second = received ? before + amount : before - amount;
}

}  // namespace game
