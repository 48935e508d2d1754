/*
 * Sorts awards into two lists and arranges how their cells land and count up. Show has to come
 * before Reveal, which collects the cells that Show made and needs the game that it stored. Reveal
 * plays nothing itself: it adds tweens to the caller's sequence, at times reckoned from `at`, and
 * hands back the time at which the caller can go on.
 */
#include "ui/parts/RewardReveal.h"

#include "configuration/GameConfiguration.h"
#include "services/IGameCtx.h"
#include "ui/parts/Show.h"

namespace game {

using engine::Tween;

namespace {

// A kind of award that isn't named here goes to ItemAwards.
bool IsDoublable(const Award& award) {
    return std::holds_alternative<SoftCurrencyAward>(award) ||
           std::holds_alternative<HardCurrencyAward>(award) || std::holds_alternative<TabletAward>(award) ||
           std::holds_alternative<MaterialAward>(award) || std::holds_alternative<EnergyAward>(award) ||
           std::holds_alternative<TicketAward>(award);
}

}  // namespace

Tween Appear(engine::SceneObject& object, const glm::vec3& from, float seconds) {
    // Set at once, so that the object waits in its starting size even if the tween begins much
    // later in a sequence.
    object.SetLocalScale(from);
    return Tween::Between(from, glm::vec3(1), seconds,
                          [object = engine::Handle(&object)](const glm::vec3& now) {
                              // The tween may outlive the object.
                              if (object) object->SetLocalScale(now);
                          })
        .SetEase(engine::Easing::OutBack);
}

void RewardRevealView::Show(framework::IDisposeProvider& scope, const Awards& awards, const IGameCtx& game) {
    // Kept for Reveal, which looks up rarity colours, so the game must outlive that use.
    _game = &game;
    Awards items, others;
    for (const auto& award : awards) (IsDoublable(award) ? others : items).push_back(award);
    const auto bind = [&game](const Award& award, auto cell, auto&) { cell->Show(award, game); };
    Show::List<JourneyAwardEntryUIView>(scope, items, ItemAwards, bind);
    Show::List<JourneyAwardEntryUIView>(scope, others, OtherAwards, bind);
    ItemAwards->Owner().SetActive(!items.empty());
    OtherAwards->Owner().SetActive(!others.empty());
}

float RewardRevealView::Reveal(const engine::Sequence& show, float at, const Pace& pace) {
    // Filled in the order of landing, resources before items. The tween below keeps these plain
    // pointers, so the cells must live as long as it runs.
    std::vector<JourneyAwardEntryUIView*> cells;
    OtherAwards->Owner().GetComponentsInChildren(cells);
    ItemAwards->Owner().GetComponentsInChildren(cells);
    // A long list glides along with them, to the gear at its end, and then back to the coins.
    LootList->SetNormalisedPosition({0, 1});
    const auto follow = [list = LootList, cells](float landed) {
        // At 1 the index would be one past the end: of 4 cells, 0.5 picks number 2, but 1 would
        // pick number 4.
        if (landed == 1) return list->SetNormalisedPosition({0, 0});
        const glm::vec2 before = list->NormalisedPosition();
        const auto next = static_cast<std::size_t>(landed * static_cast<float>(cells.size()));
        // Show jumps to the cell; the mix then goes just a fifth of the way there from the old
        // position, which repeated steps turn into a glide.
        list->Show(cells[next]->Owner());
        list->SetNormalisedPosition(glm::mix(before, list->NormalisedPosition(), 0.2f));
    };
    // Linear, because the cells land at equal distances and the index has to keep pace with them.
    show.Insert(at, Tween::Between(0.0f, 1.0f, pace.Every * static_cast<float>(cells.size()), follow)
                        .SetEase(engine::Easing::Linear));
    for (auto* cell : cells) {
        Reveal(show, at, *cell, pace);
        at += pace.Every;
    }
    const auto scroll = [list = LootList, from = std::optional<float>()](float part) mutable {
        if (!from) from = list->NormalisedPosition().y;  // where a finger may have left it
        list->SetNormalisedPosition({0, glm::mix(*from, 1.0f, part)});
    };
    // `at` is already one step past the start of the last cell, so its counting is over when the
    // list scrolls back. The returned time doesn't include this.
    show.Insert(at + pace.CountFrom + pace.Counting, Tween::Between(0.0f, 1.0f, 0.5f, scroll));
    return at;
}

// The reward lands, and then its number counts up.
void RewardRevealView::Reveal(const engine::Sequence& show, float at, JourneyAwardEntryUIView& cell,
                              const Pace& pace) const {
    show.Insert(at, Appear(cell.Owner(), glm::vec3(0), pace.Landing));
    const bool isItem = cell.Type == AwardViewType::Item;
    if (isItem) {
        const auto& ui = _game->GameConfig().View().UI;
        show.Insert(at + pace.CountFrom, cell.ItemAward->Unveil(ui.RarityColors.at(cell.Rarity)));
    }
    const auto count = isItem ? cell.ItemAward->Count : cell.ResouceAward->Count;
    // Without a label or an amount there is nothing to count; the cell has still landed.
    if (!count || cell.Count < 1) return;
    show.InsertCallback(at + pace.CountFrom, [count] { count->Owner().SetActive(true); });
    if (cell.Count == 1) return;
    // Starts together with the label's appearance and runs from x1 to the full count, slower
    // towards the end.
    show.Insert(at + pace.CountFrom, Tween::Between(1, cell.Count, pace.Counting, [count](std::int32_t now) {
                                         count->SetText("x" + std::to_string(now));
                                     }).SetEase(engine::Easing::OutCubic));
}

}  // namespace game
