#pragma once
#include "Content.h"

// What the game can do and no row asks for: abilities that nobody brings or is offered, and columns that are
// empty everywhere. (An archetype without a row is a fault: Rules.h.) Whatever rightly stays unused is listed
// there with its reason.
std::vector<std::string> FindUnused(const Content& content);
