#pragma once
#include <string>
#include <vector>

namespace configuration {
struct LogicalConfiguration;
}

// What is wrong with a room that can be read, each fault with its place: cells that nobody can reach, gaps
// too narrow for whom the rules let fight there, enemies beside the hero and the like. Builds the room to see
// what stands in the way.
std::vector<std::string> CheckRoom(const std::string& name, const configuration::LogicalConfiguration& rules);
