#include "meta/journey/MetaCoreController.h"
#include "services/AudioSystem.h"
#include "ui/parts/PopIn.h"
#include "ui/window/HomeWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct LevelUpView final : View {
    Text Level;
    Picture BannerImage;  // of the level's band
    List Collection;
    std::vector<Widget> Steps;  // appear one after the other
};
COMPONENT(LevelUpView, Level, BannerImage, Collection, Steps)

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
        const auto taken = Meta().Core().TakeLevelUpRewards();
        scope.AddDisposable(AwardEntryPresenter::BindAwardsCollection(game, &Main(), view->Collection,
                                                                      taken ? AddUp(*taken) : Awards()));
        game.Audio().PlaySound("level_up_meta");
        PopIn(view->Steps, scope);
    }

    std::int32_t _level;
};

}  // namespace

Window<> LevelUpWindow(IMainScreenCtx& main, std::int32_t level) { return Make<LevelUpContext>(main, level); }

const NamedWindow LevelUp("level-up", [](auto& main) { return LevelUpWindow(main, 2); });

}  // namespace game
