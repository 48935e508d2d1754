/*
 * Turns the words of an operation into arguments, and its result into text. Word, Pick, Find and
 * Parse throw a GameError for input that fits nothing, while a refusal by the game is an ordinary
 * answer that Tell writes as "refused" and a reason. NamesOf and NumbersBelow build choices in the
 * form that Find and Pick read back.
 */
#pragma once
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "meta/IMetaContext.h"
#include "meta/Result.h"
#include "meta/operations/MetaOperations.h"
#include "profile/IMetaState.h"

// What the operations by name have in common.
namespace game {
class HeroState;
}
namespace game::operations {

using Words = MetaOperation::Words;
using Choices = std::vector<std::string>;
using Answer = framework::Promise<std::string>;

std::vector<MetaOperation> PlayOperations();
std::vector<MetaOperation> ItemOperations();
std::vector<MetaOperation> ShopOperations();
std::vector<MetaOperation> FeatureOperations();

std::string Describe(const Awards& awards);

// One entry is one call, so an operation without arguments is offered once; an empty list would
// mean it can't be called now.
inline Choices Once(const IMetaContext&) { return {""}; }
Choices Heroes(const IMetaContext& meta);
const HeroState& FindHero(const IMetaContext& meta, const Words& words);

template <class T>
std::string Tell(const Result<T>& result) {
    if (!result) return "refused " + engine::ToText(result.Why());
    // Only plain Awards are described. Other results, such as a LeagueOutcome, answer with a bare
    // "ok" even if they carry awards inside.
    if constexpr (std::is_same_v<T, Awards>) return "ok" + Describe(*result);
    return "ok";
}
template <class T>
Answer Tell(const Later<T>& result) {
    // The inner call takes the overload for a finished Result, which gives the text the promise
    // resolves to.
    return result.Then([](const Result<T>& done) { return Tell(done); });
}
template <class T>
Answer Now(const Result<T>& result) {
    // For results known at once: wraps the text in a resolved promise, as each operation has to
    // return one.
    return Answer::Resolved(Tell(result));
}

inline const std::string& Word(const Words& words, std::size_t at) {
    if (at >= words.size()) throw engine::GameError("An argument is missing");
    return words[at];
}
// A position in a list.
template <class List>
auto& Pick(const List& list, const std::string& word) {
    const auto at = engine::ParseNumber<int32_t>(word);
    // Checked before the iterator is moved: with 3 entries, 0 to 2 pass, while -1, 3 and words
    // that are no number throw.
    if (!at || *at < 0 || *at >= std::distance(std::begin(list), std::end(list)))
        throw engine::GameError("There is no number " + word);
    // A reference into the list, so the list must outlive its use.
    return *(std::begin(list) + *at);
}
template <class List, class GetName>
auto& Find(const List& list, const std::string& name, GetName getName) {
    for (auto& entry : list) {
        // Case doesn't matter, and the first match wins if two names differ only in case.
        if (engine::SameIgnoringCase(getName(entry), name)) return entry;
    }
    throw engine::GameError("There is no \"" + name + "\"");
}
template <class E>
E Parse(const std::string& word) {
    const auto value = engine::ParseEnum<E>(word);
    if (!value) throw engine::GameError("\"" + word + "\" is none of the choices");
    return *value;
}

template <class List, class GetName>
Choices NamesOf(const List& list, GetName getName) {
    Choices names;
    // Give this the same getName as the matching Find, or the names offered won't be found again.
    for (const auto& entry : list) names.push_back(getName(entry));
    return names;
}
inline Choices NumbersBelow(std::size_t count) {
    Choices numbers;
    for (std::size_t i = 0; i < count; ++i) numbers.push_back(std::to_string(i));
    return numbers;
}

}  // namespace game::operations
