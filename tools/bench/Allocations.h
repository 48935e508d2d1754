#pragma once
#include <cstddef>

// How often the program has asked for memory so far. Unlike times, the difference of two doesn't depend on
// the machine.
std::size_t Allocations();
