#pragma once
#include "engine/core/Describe.h"

// Tables of small classes write each value once, as a pair of type and name: (float, Radius).

#define DECLARE_VALUES(...) DESCRIBE_EACH(DECLARE_VALUE, __VA_ARGS__)
#define DECLARE_VALUE(pair) DECLARE_VALUE_OF pair
#define DECLARE_VALUE_OF(type, name) type name{};

// The names alone, for DESCRIBE.
#define VALUE_NAMES(...) DESCRIBE_EACH(VALUE_NAME, __VA_ARGS__)
#define VALUE_NAME(pair) VALUE_NAME_OF pair
#define VALUE_NAME_OF(type, name) name,
