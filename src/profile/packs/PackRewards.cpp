/*
 * Splits a comma-separated text into pieces and asks the services for the award of each, keeping
 * order and repeats.
 */
#include "profile/packs/PackRewards.h"

#include "configuration/rules/CellText.h"
#include "profile/ProfileServices.h"

namespace game {

Awards GetAwards(const ProfileServices& services, std::string_view texts) {
    Awards awards;
    for (const std::string_view text : configuration::AllPieces(texts, ',')) {
        awards.push_back(services.GetAward(std::string(text)));
    }
    return awards;
}

}  // namespace game
