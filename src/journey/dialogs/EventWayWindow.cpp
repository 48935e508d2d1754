#include "engine/tween/SceneTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "meta/common/MetaCommonController.h"
#include "run/RunWindows.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/parts/AwardEntry.h"
#include "ui/window/RunWindow.h"

namespace game {
namespace {

// One of the ways that an event's run may take.
struct EventPathEntryView final : View {
    Picture TileSetImage;
    Button ButtonPath;
    Handle<AwardEntryUIView> Award;
};
COMPONENT(EventPathEntryView, TileSetImage, ButtonPath, Award)

struct EventWayView final : View {
    Handle<EventPathEntryView> Left, Forward, Right;
};
COMPONENT(EventWayView, Left, Forward, Right)

class EventWayContext final : public AWindow<EventWayView> {
public:
    EventWayContext(IWindowContext& context, IJourneyCtx& journey)
        : AWindow(context, "views/run/event-way"), _journey(journey) {}

private:
    void OnOpen(Handle<EventWayView> view, Scope& scope) override {
        const auto& ways = _journey.Tilesets().Ways;
        if (ways.empty()) return Close();  // nothing to choose
        const IGameCtx& game = _journey.GameCtx();
        const std::array paths{view->Left, view->Forward, view->Right};
        for (std::size_t at = 0; at < paths.size(); ++at) {
            const auto& way = ways[at % ways.size()];
            for (const auto& picture : game.GameConfig().View().Hud.TilesetView) {
                if (picture.TileName == way.Tileset) paths[at]->TileSetImage->SetSprite(picture.Image.Get());
            }
            const auto award = game.MetaContext().Common().GetAward(way.Award);
            Show::Award(scope, game, award, paths[at]->Award);
            _entries.push_back(paths[at]->Award);
            paths[at]->Award->Owner().SetLocalScale(glm::vec3(0));
            Subscribe(paths[at]->ButtonPath->Clicked, scope, [this, way] { Take(way); });
        }
    }
    void OnOpened() override {
        const engine::Sequence grow;
        for (const auto entry : _entries)
            grow.Insert(
                0, engine::ScaleTo(entry->Owner(), glm::vec3(1), 0.33f).SetEase(engine::Easing::InCubic));
        Add(framework::AsDisposable(grow.SetRealTime()));
    }
    void OnCloseButton() override {}

    void Take(const EventWay& way) {
        if (IsClosing()) return;
        auto& tilesets = _journey.Tilesets();
        tilesets.SelectedTileSet = way.Tileset;
        tilesets.SelectedAward = way.Award;
        tilesets.Ways.clear();
        ++tilesets.ChangeCounter;
        Report(way.Award);
        Close();
    }

    void Report(const std::string& award) const {
        const auto given = _journey.GameCtx().MetaContext().Common().GetAward(award);
        _journey.GameCtx().Analytics().TrackEventReward(
            _journey.EventIndex(), _journey.Tilesets().ChangeCounter,
            std::visit(
                [](const auto& kind) {
                    return std::string(engine::TypeOf<std::decay_t<decltype(kind)>>().name);
                },
                given),
            award, CountOf(given));
    }

    IJourneyCtx& _journey;
    std::vector<Handle<AwardEntryUIView>> _entries;
};

}  // namespace

Window<> EventWayWindow(IWindowContext& context, IJourneyCtx& journey) {
    return Make<EventWayContext>(context, journey);
}

}  // namespace game
