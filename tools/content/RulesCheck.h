#pragma once
#include <algorithm>

#include "Content.h"

// The parts of CheckRules, each in a file of its own.
void CheckConstants(Content& content);
void CheckHeroes(Content& content);  // and what they have
void CheckEnemies(Content& content);
void CheckChapters(Content& content);  // and events
void CheckGoals(Content& content);     // what there is to do between the runs
void CheckShops(Content& content);

// What they have in common.
class RulesCheck {
public:
    explicit RulesCheck(Content& content) : _rules(content.Rules), _content(content) {}

protected:
    void Need(bool fine, std::string_view sheet, std::string_view row, std::string_view column,
              std::string text) {
        if (!fine) _content.Fault(sheet, row, column, std::move(text));
    }

    template <class Rows, class Test>
    static std::ptrdiff_t Count(const Rows& rows, Test test) {
        return std::count_if(rows.begin(), rows.end(), test);
    }

    bool IsDropped(const std::string& item) const {
        return std::any_of(_rules.Raids.RaidsDrop.begin(), _rules.Raids.RaidsDrop.end(),
                           [&](const auto& raid) {
                               const float* weight = raid.second.Find(item);
                               return weight && *weight > 0;
                           });
    }

    const configuration::LogicalConfiguration& _rules;

private:
    Content& _content;
};
