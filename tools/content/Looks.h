#pragma once
#include "Content.h"

// Reads every look, effect and animator, also those that nothing names yet.
void CheckLooks(Content& content);
