/*
 * Introduces the innkeeper, the witch or the leagues in one shared layout, chosen by the
 * DialogSplashType given to the constructor. OnOpen shows the matching figure, sets its texts and
 * shrinks the button to nothing; OnOpened shakes the content and then lets the button grow. The
 * named windows at the end fix the type, so each introduction can be opened by name.
 */
#include <array>

#include "engine/tween/SceneTweens.h"
#include "ui/screen/TavernWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct IntroductionView final : View {
    Widget Content, Innkeeper, Witch, Leaderboards;
    Text Title, Description;
    Button Done;
};
COMPONENT(IntroductionView, Content, Innkeeper, Witch, Leaderboards, Title, Description, Done)

struct IntroductionTexts {
    const char *title, *description;
};
// The enum's value is the index, so a new type needs its entry at the same position here. A value
// of 3 or more makes at() throw instead of reading past the end.
constexpr std::array<IntroductionTexts, 3> Texts = {{
    {"introduction-innkeeper-title", "introduction-innkeeper-text"},
    {"introduction-witch-title", "introduction-witch-text"},
    {"introduction-leagues-title", "introduction-leagues-text"},
}};  // by DialogSplashType

// It can be closed when it has been seen: the button comes last.
class IntroductionContext final : public MainWindow<IntroductionView> {
public:
    IntroductionContext(IMainScreenCtx& main, DialogSplashType type)
        : MainWindow(main, "views/tavern/introduction"), _type(type) {}

private:
    void OnOpen(Handle<IntroductionView> view, Scope&) override {
        // Kept because OnOpened gets no view of its own.
        _view = view;
        view->Innkeeper->SetActive(_type == DialogSplashType::Innkeeper);
        view->Witch->SetActive(_type == DialogSplashType::Witch);
        view->Leaderboards->SetActive(_type == DialogSplashType::Leaderboards);
        const auto& texts = Texts.at(static_cast<std::size_t>(_type));
        framework::Localize(*view->Title, texts.title);
        framework::Localize(*view->Description, texts.description);
        // Scaled to zero rather than switched off, so that the tween in OnOpened can bring it up
        // to 1.
        view->Done->Owner().SetLocalScale(glm::vec3(0));
    }
    void OnOpened() override {
        engine::PunchRotation(*_view->Content, {0, 0, 5}, 1, 5).OnComplete([view = _view] {
            // The handle is captured by value and tested, as the view may be gone by the time the
            // shake ends.
            if (view) engine::ScaleTo(view->Done->Owner(), glm::vec3(1), 0.3f);
        });
    }

    DialogSplashType _type;
    Handle<IntroductionView> _view;
};

}  // namespace

Window<> IntroductionWindow(IMainScreenCtx& main, DialogSplashType type) {
    return Make<IntroductionContext>(main, type);
}

const NamedWindow IntroductionOfTavern("introduction-tavern", [](auto& main) {
    return IntroductionWindow(main, DialogSplashType::Innkeeper);
});
const NamedWindow IntroductionOfWitch("introduction-witch", [](auto& main) {
    return IntroductionWindow(main, DialogSplashType::Witch);
});
const NamedWindow IntroductionOfLeagues("introduction-leagues", [](auto& main) {
    return IntroductionWindow(main, DialogSplashType::Leaderboards);
});

}  // namespace game
