#include "journey/dialogs/EventWayWindow.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/parser/CellText.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

using configuration::Pieces;

namespace {

// The rewards of the part that follows this level; those of the last part count for all after it.
std::vector<std::string_view> RewardsAfter(std::string_view groups, std::int32_t levelIdx,
                                           std::int32_t levelsPerPart) {
    const auto all = Pieces(groups, "|");
    if (all.empty()) return {};
    const std::size_t part =
        levelIdx < 2 ? 0 : static_cast<std::size_t>((levelIdx - 2) / std::max(1, levelsPerPart) + 1);
    return Pieces(all[std::min(part, all.size() - 1)], ",");
}

}  // namespace

void EventWayWindow::OnOpen(engine::Handle<EventWayView> view, framework::IDisposeProvider& scope) {
    scope.AddDisposable(Context().Hud().HoldPause());
    auto& journey = Context().JourneyCtx();
    auto& game = journey.GameCtx();
    const auto* event = journey.EventConfig();
    const auto* stages =
        event ? configuration::FindStages(game.GameConfig().Logic().EventsRework, *event) : nullptr;
    if (!stages) return Close();
    auto tilesets = Pieces(event->Tilesets, ",");
    auto awards = RewardsAfter(stages->Rewards, Context().LevelIdx(), event->RandomLevelsPerTileset);
    if (tilesets.empty() || awards.empty()) return Close();  // nothing to choose
    auto& random = *engine::Platform::Current().Random;
    random.Shuffle(tilesets);
    random.Shuffle(awards);

    const std::array paths{view->Left, view->Forward, view->Right};
    for (std::size_t at = 0; at < paths.size(); ++at) {
        const auto path = paths[at];
        const std::string tileset(tilesets[at % tilesets.size()]), award(awards[at % awards.size()]);
        for (const auto& picture : game.GameConfig().View().Hud.TilesetView) {
            if (picture.TileName == tileset) path->TileSetImage->SetSprite(picture.Image.Get());
        }
        scope.AddDisposable(
            framework::Make<AwardEntryPresenter>(game.MetaContext().Common().GetAward(award), game, nullptr)
                ->Bind(path->Award));
        Subscribe(
            path->ButtonPath->Clicked, scope,
            [this, tileset, award, levels = event->RandomLevelsPerTileset] { Take(tileset, award, levels); });
    }
}

void EventWayWindow::Take(const std::string& tileset, const std::string& award, std::int32_t levels) {
    if (IsClosing()) return;
    auto& ways = Context().JourneyCtx().Tilesets();
    ways.SelectedTileSet = tileset;
    ways.SelectedAward = award;
    ways.LevelsBeforeChange = levels;
    ++ways.ChangeCounter;
    Context().JourneyCtx().SaveState();
    Report(award);
    Close();
}

void EventWayWindow::Report(const std::string& award) const {
    auto& journey = Context().JourneyCtx();
    const auto given = journey.GameCtx().MetaContext().Common().GetAward(award);
    journey.GameCtx().Analytics().TrackEventReward(
        journey.EventIndex(), journey.Tilesets().ChangeCounter,
        std::visit(
            [](const auto& kind) { return std::string(engine::TypeOf<std::decay_t<decltype(kind)>>().name); },
            given),
        award, CountOf(given));
}

}  // namespace game
