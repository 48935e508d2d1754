#pragma once

namespace game {

// Stands in for the reading of award texts.
class AwardParserService {};

}  // namespace game
