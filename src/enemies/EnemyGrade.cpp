/*
 * Maps an enemy's difficulty and row weight to a grade, and the grade to the size and edge colour
 * that show it. The functions keep no state, and each throws for an enum value that it doesn't
 * know.
 */
#include "enemies/EnemyGrade.h"

#include "engine/core/GameError.h"

namespace game {

MobGradeType PickGradeType(configuration::GameDifficulty difficulty, float hardModeWeight) {
    using configuration::GameDifficulty;
    // A weight of 0 or less counts as none. On Nightmare such an enemy is Heroic and one with a
    // weight Elite; Normal ignores the weight.
    const bool strong = hardModeWeight > 0;
    switch (difficulty) {
        case GameDifficulty::Normal: return MobGradeType::Common;
        case GameDifficulty::Hard: return strong ? MobGradeType::Heroic : MobGradeType::Common;
        case GameDifficulty::Nightmare: return strong ? MobGradeType::Elite : MobGradeType::Heroic;
    }
    throw engine::GameError("Argument out of range: difficulty");
}

// A factor on the figure's own scale: 1.05 makes him five percent larger.
float PickGradeScale(MobGradeType grade) {
    switch (grade) {
        case MobGradeType::Common: return 1;
        case MobGradeType::Heroic: return 1.05f;
        case MobGradeType::Super: return 1.1f;
        case MobGradeType::Elite: return 1.15f;
    }
    throw engine::GameError("Argument out of range: gradeType");
}

// Returns a reference into the view configuration, which must outlive its use.
const glm::vec4& PickDefaultHighlightColor(MobGradeType grade,
                                           const configuration::EnemiesViewConfiguration& view) {
    switch (grade) {
        case MobGradeType::Common: return view.DefaultHighlight;
        case MobGradeType::Heroic: return view.HeroicHighlight;
        case MobGradeType::Super: return view.SuperHighlight;
        case MobGradeType::Elite: return view.EliteHighlight;
    }
    throw engine::GameError("Argument out of range: gradeType");
}

}  // namespace game
