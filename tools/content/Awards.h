#pragma once
#include <string>
#include <vector>

#include "Content.h"

// Reads awards such as "soft_1000" or "weapon_rnd_rare_1" as the game does.
class Awards {
public:
    explicit Awards(const Content& content);

    // What is wrong with the award, or nothing.
    std::string Fault(const std::string& award) const;
    // The same for an award that lies on the ground until the hero takes it.
    std::string DropFault(const std::string& award) const;

    // Beginnings that mean currencies and random things. Nothing else may have a name that starts so.
    static const std::vector<std::string>& Reserved();

private:
    const configuration::LogicalConfiguration& _rules;
};
