#pragma once
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/LogicalTable.h"

namespace configuration {

// Makes the rules from their sheets. Where two rows of a sheet have the same name, the first one counts.
struct LogicalConfigurationBuilder {
    static LogicalConfiguration Build(const LogicalTable& source);
};

}  // namespace configuration
