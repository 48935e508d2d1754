#include "configuration/ConfigurationExtensions.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/ui/TextureView.h"
#include "framework/services/ILocalizationService.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "ui/parts/ChapterTexts.h"
#include "ui/parts/CharacterRenderer.h"
#include "ui/parts/PopIn.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct RoadLitView final : View {
    Text Title;
    Widget HardTag;
    std::vector<Picture> Places;  // along the road; more chapters than these aren't shown
    Handle<CharacterRenderer> Figure;
    Handle<engine::TextureView> Hero;
    Text Next;  // what comes after it
};
COMPONENT(RoadLitView, Title, HardTag, Places, Figure, Hero, Next)

// The player has lit every room there is: the places that he has been to, one after the other, and him.
class RoadLitContext final : public AWindow<RoadLitView> {
public:
    RoadLitContext(IWindowContext& context, IGameCtx& game, configuration::GameDifficulty difficulty)
        : AWindow(context, "views/home/road-lit"), _game(game), _difficulty(difficulty) {}

private:
    void OnOpen(Handle<RoadLitView> view, Scope& scope) override {
        const bool isHard = _difficulty != configuration::GameDifficulty::Normal;
        view->HardTag->SetActive(isHard);
        framework::Localize(*view->Next, isHard ? "road-lit-events" : "road-lit-hard");
        view->Figure->Initialize(_game);
        view->Figure->ShowIn(view->Hero);
        view->Figure->ShowSelected();

        std::vector<Widget> places;
        for (const auto place : view->Places) place->Owner().SetActive(false);
        for (const auto& [name, chapter] : _game.MetaContext().State().ChaptersProgression().Chapters()) {
            const auto& row = chapter->Configuration();
            if (ChapterNumber(_game, row.Index) < 1 || row.Debug || places.size() == view->Places.size())
                continue;
            const auto place = view->Places[places.size()];
            place->SetSprite(configuration::GetRaidImage(_game.GameConfig().View().UI, row.Image));
            place->Owner().SetActive(true);
            places.push_back(&place->Owner());
        }
        PopIn(places, scope);
        _game.Audio().PlaySound("whole_road_lit");
    }

    IGameCtx& _game;
    configuration::GameDifficulty _difficulty;
};

}  // namespace

Window<> RoadLitWindow(IWindowContext& context, IGameCtx& game, configuration::GameDifficulty difficulty) {
    return Make<RoadLitContext>(context, game, difficulty);
}

const NamedWindow RoadLit("road-lit", [](auto& main) {
    return RoadLitWindow(main, main.GameCtx(), configuration::GameDifficulty::Normal);
});

}  // namespace game
