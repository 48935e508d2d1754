#pragma once
#include <string>
#include <vector>

#include "framework/promises/Promise.h"

namespace game {

class IMetaContext;

// The operations of the meta game by name, as scripts, bots and reports of faults call them:
// "buy-chest golden", "fuse 0 1 weapon". An item is named by the slot where it is worn, or by its place in
// the bag, from 0.
struct MetaOperation {
    using Words = std::vector<std::string>;

    std::string name;
    std::string arguments;  // for people to read
    // The arguments that name something now: one entry is one call, its words separated by blanks.
    std::vector<std::string> (*choices)(const IMetaContext& meta);
    framework::Promise<std::string> (*run)(const IMetaContext& meta, const Words& arguments);
};

const std::vector<MetaOperation>& MetaOperations();

// "ok" and what came of it, or "refused" and why. An unknown operation or argument throws a GameError.
framework::Promise<std::string> RunMetaOperation(const IMetaContext& meta, const std::string& line);

}  // namespace game
