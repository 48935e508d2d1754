/*
 * Trims and lowers a name: " Gold Key " becomes "gold key", inner blank kept.
 */
#include "configuration/rules/RowKey.h"

#include "engine/core/Text.h"

namespace configuration {

std::string RowKey(std::string_view name) { return engine::ToLower(engine::Trim(name)); }

}  // namespace configuration
