#pragma once
#include <string>

#include "Content.h"

void ReadTexts(Content& content);

// Finds texts that lack a language or fill other places than the English one, and keys that the program and
// its screens ask for in vain.
void CheckTexts(Content& content);

// All files of content/text as the one table that the game reads.
std::string TextTable(const Content& content);
