#pragma once
#include <string>

namespace engine {

// The functions that are running, the innermost first and a line each: "game::Shop::Open() (game+0x1a2b)".
// Those inside of the one that returns to `address` are left out. A function without a name is found by its
// place in the program, for example with addr2line.
std::string StackTrace(const void* address);

}  // namespace engine
