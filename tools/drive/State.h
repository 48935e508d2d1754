#pragma once
#include <string>

namespace game {
class Program;
}

// The facts of the moment as one JSON object.
std::string DescribeState(game::Program& game);
