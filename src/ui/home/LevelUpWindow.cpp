/*
 * Celebrates a new player level. OnOpen takes the level's rewards, fills the view and starts the
 * fanfare, then Appear plays the entrance. The entrance is one sequence, owned by the window's
 * scope, and the Skip button can finish it early.
 */
#include "engine/tween/SceneTweens.h"
#include "framework/scene/TweenExtensions.h"
#include "meta/journey/MetaCoreController.h"
#include "services/AudioSystem.h"
#include "ui/parts/UIFXSpawner.h"
#include "ui/screen/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct LevelUpView final : View {
    Text Level;
    Picture BannerImage;  // of the level's band
    List Collection;
    std::vector<Widget> Wings;
    std::vector<Widget> Steps;  // appear one after the other
    Handle<UIFXSpawner> Particles;
    Button Skip;  // behind the others, until all is there
};
COMPONENT(LevelUpView, Level, BannerImage, Collection, Wings, Steps, Particles, Skip)

constexpr const char* Fanfare = "level_up_meta";

// The bands are below 10, 10 to 25, 26 to 49, and 50 and up. Mind the edges: 25 still belongs to
// green, while 50 is already yellow.
const char* RibbonOf(std::int32_t level) {
    if (level < 10) return "ribbon-blue";
    if (level <= 25) return "ribbon-green";
    return level < 50 ? "ribbon-purple" : "ribbon-yellow";
}

// A new level of the player. Its rewards are theirs when the window opens.
class LevelUpContext final : public MainWindow<LevelUpView> {
public:
    LevelUpContext(IMainScreenCtx& main, std::int32_t level)
        : MainWindow(main, "views/home/level-up"), _level(level) {}

private:
    void OnOpen(Handle<LevelUpView> view, Scope& scope) override {
        auto& game = Game();
        view->Level->SetText(std::to_string(_level));
        view->BannerImage->SetSprite(RibbonOf(_level));
        // Taken before anything is shown, so skipping the entrance costs nothing. When there is
        // nothing to take, the list is shown empty.
        const auto taken = Meta().Core().TakeLevelUpRewards();
        Show::Awards(scope, game, taken ? AddUp(*taken) : Awards(), view->Collection, &Main());
        game.Audio().PlaySound(Fanfare);
        Appear(*view, scope);
    }

    // The banner, one thing after the other, wings that unfold, and stars when all is there. A tap ends it.
    void Appear(const LevelUpView& view, Scope& scope) {
        const engine::Sequence entrance;
        // Steps start 0.15 apart and last 0.3 each, so neighbours overlap: the first runs from 0.1
        // to 0.4, the second from 0.25 to 0.55.
        float at = 0.1f;
        for (const auto& step : view.Steps) {
            step->SetLocalScale(glm::vec3(0));
            entrance.Insert(at, engine::ScaleTo(*step, glm::vec3(1), 0.3f).SetEase(engine::Easing::OutBack));
            at += 0.15f;
        }
        for (const auto& wing : view.Wings) {
            // Wings start without width but at 0.6 of their height, so they seem to open sideways.
            // All start together at 0.3, however many steps there are.
            wing->SetLocalScale({0, 0.6f, 1});
            entrance.Insert(0.3f,
                            engine::ScaleTo(*wing, glm::vec3(1), 0.6f).SetEase(engine::Easing::OutBack));
        }
        view.Particles->Stop();
        view.Skip->Owner().SetActive(true);
        // The handles are checked because the objects may be gone by the time this runs.
        entrance.SetRealTime().OnComplete([particles = view.Particles, skip = view.Skip] {
            if (particles) particles->Emit();
            if (skip) skip->Owner().SetActive(false);
        });
        // Closing the window midway ends the sequence with the scope.
        scope.AddDisposable(framework::AsDisposable(entrance));
        Subscribe(view.Skip->Clicked, scope, [this, entrance] {
            entrance.Complete();
            Game().Audio().StopSound(Fanfare);
        });
    }

    std::int32_t _level;
};

}  // namespace

Window<> LevelUpWindow(IMainScreenCtx& main, std::int32_t level) { return Make<LevelUpContext>(main, level); }

// Opening this sample runs the same OnOpen, so it takes any rewards that are due.
const NamedWindow LevelUp("level-up", [](auto& main) { return LevelUpWindow(main, 2); });

}  // namespace game
