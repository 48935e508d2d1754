#pragma once
#include "Content.h"

// Finds names in the sheets that lead nowhere: to rows, texts, awards, looks, rooms …
void CheckReferences(Content& content);
