#pragma once
#include "Content.h"

// What the game can do and no row asks for: abilities that nobody brings or is offered, enemies and rooms
// that no chapter has, and columns that are empty everywhere. (An archetype without a row is a fault:
// Rules.h.) Whatever rightly stays unused is listed there with its reason.
std::vector<std::string> FindUnused(const Content& content);

// Offers that keep each other out of the shop, as they share a Group. That may be meant, or come from
// copying.
std::vector<std::string> FindRivals(const Content& content);
