#include "journey/dialogs/EventWayWindow.h"

#include <algorithm>
#include <sstream>

#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelHud.h"
#include "services/IGameCtx.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

namespace {

std::vector<std::string> Parts(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream stream(text);
    for (std::string part; std::getline(stream, part, separator);) parts.push_back(part);
    return parts;
}

// The rewards of the part that follows this level; those of the last part count for all after it.
std::vector<std::string> RewardsAfter(const std::string& groups, std::int32_t levelIdx,
                                      std::int32_t levelsPerPart) {
    const auto all = Parts(groups, '|');
    if (all.empty()) return {};
    const std::size_t part =
        levelIdx < 2 ? 0 : static_cast<std::size_t>((levelIdx - 2) / std::max(1, levelsPerPart) + 1);
    return Parts(all[std::min(part, all.size() - 1)], ',');
}

}  // namespace

void EventWayWindow::OnOpen(engine::Handle<EventWayView> view, framework::IDisposeProvider& scope) {
    scope.AddDisposable(Context().Hud().HoldPause());
    auto& journey = Context().JourneyCtx();
    auto& game = journey.GameCtx();
    const auto& events = game.GameConfig().Logic().EventsRework;
    const auto& event = events.EventsRework.at(journey.Event());
    const auto stages = std::find_if(events.EventsReworkStages.begin(), events.EventsReworkStages.end(),
                                     [&](const auto& row) { return row.second.EventId == event.Name; });
    auto tilesets = Parts(event.Tilesets, ',');
    auto awards =
        stages == events.EventsReworkStages.end()
            ? std::vector<std::string>()
            : RewardsAfter(stages->second.Rewards, Context().LevelIdx(), event.RandomLevelsPerTileset);
    if (tilesets.empty() || awards.empty()) return Close();  // nothing to choose
    auto& random = *engine::Platform::Current().Random;
    random.Shuffle(tilesets);
    random.Shuffle(awards);

    const std::array paths{view->Left, view->Forward, view->Right};
    for (std::size_t at = 0; at < paths.size(); ++at) {
        const auto path = paths[at];
        const auto& tileset = tilesets[at % tilesets.size()];
        const auto& award = awards[at % awards.size()];
        for (const auto& picture : game.GameConfig().View().Hud.TilesetView) {
            if (picture.TileName == tileset) path->TileSetImage->SetSprite(picture.Image.Get());
        }
        scope.AddDisposable(
            framework::Make<AwardEntryPresenter>(game.MetaContext().Common().GetAward(award), game, nullptr)
                ->Bind(path->Award));
        Subscribe(
            path->ButtonPath->Clicked, scope,
            [this, tileset, award, levels = event.RandomLevelsPerTileset] { Take(tileset, award, levels); });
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
