/*
 * Runs the six groups of rules over the same content, in turn.
 */
#include "Rules.h"

#include "RulesCheck.h"

void CheckRules(Content& content) {
    CheckConstants(content);
    CheckHeroes(content);
    CheckEnemies(content);
    CheckChapters(content);
    CheckGoals(content);
    CheckShops(content);
}
