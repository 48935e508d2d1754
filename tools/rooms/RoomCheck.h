#pragma once
#include <string>
#include <vector>

// What is wrong with a room that can be read, each fault with its place: cells that nobody can reach, enemies
// beside the hero and the like. Builds the room to see what stands in the way.
std::vector<std::string> CheckRoom(const std::string& name);
