/*
 * Checks which component hears a finger when areas overlap, move, are disabled or scroll. Fingers
 * are given to the touch system as presses, moves and releases at canvas positions, and the
 * listeners write into one list, so its order is the order of the events. Tap is a whole touch in
 * a frame of its own, while tests of several fingers or of dragging make the single calls
 * themselves.
 */
#include "UiTest.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/Toggle.h"

namespace engine {
namespace {

using testing::ElementsAre;

class Touches : public UiTest {
protected:
    // The listener holds its own copy of the name, as it is called long after this method has
    // returned.
    Button& AddButton(const std::string& name, SceneObject& parent, glm::vec2 at = {0, 0}) {
        SceneObject& object = Add(name, parent, at, {200, 100}).Owner();
        object.AddComponent<TapArea>();
        auto& button = object.AddComponent<Button>();
        listening.push_back(button.Clicked.Connect([this, name] { heard.push_back(name); }));
        return button;
    }
    std::vector<std::string> heard;
    // Declared after the list of what was heard, so the connections go first. Both go before the
    // base class clears the scene.
    std::vector<Connection> listening;
};

TEST_F(Touches, OnlyTheFrontmostUsableButtonIsClicked) {
    AddButton("below", *canvas);
    Button& above = AddButton("above", *canvas);
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("above"));

    heard.clear();
    const struct {
        const char* what;
        std::function<void(bool)> set;
        // Whether the tap passes through to the button below. A button that is merely disabled
        // still takes the touch, so nothing is clicked, while an inactive or untouchable one lets
        // it through.
        bool reachesBelow;
    } cases[] = {
        {"disabled", [&](bool on) { above.SetInteractable(!on); }, false},
        {"inactive", [&](bool on) { above.Owner().SetActive(!on); }, true},
        {"scaled to nothing", [&](bool on) { above.Owner().SetLocalScale(glm::vec3(on ? 0 : 1)); }, true},
        {"group not interactable",
         [&](bool on) { above.Owner().GetOrAddComponent<CanvasGroup>().SetInteractable(!on); }, false},
        {"group not touchable",
         [&](bool on) { above.Owner().GetOrAddComponent<CanvasGroup>().SetTouchable(!on); }, true},
    };
    for (const auto& c : cases) {
        heard.clear();
        c.set(true);
        Tap({0, 0});
        // Undone before the next case, so that each is tried alone.
        c.set(false);
        EXPECT_EQ(heard, c.reachesBelow ? std::vector<std::string>{"below"} : std::vector<std::string>{})
            << c.what;
    }
    heard.clear();
    // Added last and therefore in front, this area takes the touch although it has no button.
    Add("Blocker", *canvas, {0, 0}, {1080, 1920}).Owner().AddComponent<TapArea>();
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Touches, WhatReachesBeyondAClippingGroupIsCutOff) {
    SceneObject& page = Add("page", *canvas, {0, 0}, {400, 400}).Owner();
    // The page ends at x = 200 and the button covers 100 to 300. So 250 is on the button but
    // beyond the page, and 150 is within both.
    AddButton("overhanging", page, {200, 0});
    auto& group = page.AddComponent<CanvasGroup>();
    Tap({250, 0});
    group.SetClipping(true);
    Tap({250, 0});
    EXPECT_THAT(heard, ElementsAre("overhanging"));
    Tap({150, 0});
    EXPECT_THAT(heard, ElementsAre("overhanging", "overhanging"));
}

TEST_F(Touches, OfTwoFingersInOneFrameTheFirstDecides) {
    AddButton("left", *canvas, {-200, 0});
    AddButton("right", *canvas, {200, 0});
    auto& touches = UiSystem::Get().Touches();
    touches.Press(0, {-200, 0});
    touches.Press(1, {200, 0});
    // Both releases fall into this one frame. The finger released first gets the click, not the
    // one pressed first, and the other gets none until the next frame.
    FirstClick::NextFrame();
    touches.Release(1, {200, 0});
    touches.Release(0, {-200, 0});
    EXPECT_THAT(heard, ElementsAre("right"));
    Tap({-200, 0});
    EXPECT_THAT(heard, ElementsAre("right", "left"));
}

TEST_F(Touches, CanvasOfHigherOrderLiesInFront) {
    const auto other = SceneObject::Create("Other");
    other->AddComponent<Canvas>();
    AddButton("first", *canvas);
    AddButton("second", *other);
    Tap({0, 0});
    // With equal orders the canvas made later is in front. A higher order outweighs that.
    canvas->GetComponent<Canvas>()->SetOrder(1);
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("second", "first"));
}

TEST_F(Touches, AreaMovesWithItsTurnedAndScaledPicture) {
    Button& button = AddButton("button", *canvas, {300, 0});
    button.Owner().SetLocalScale(glm::vec3(2));
    button.Owner().SetLocalRotation(glm::angleAxis(glm::half_pi<float>(), glm::vec3(0, 0, 1)));
    // Doubled and turned by a quarter, the button is 200 wide and 400 high, so it covers x from
    // 200 to 400 and y from -200 to 200. The first tap hits only because of the turn, and the
    // second would hit only without it.
    Tap({300, 190});
    Tap({480, 0});
    EXPECT_THAT(heard, ElementsAre("button"));
}

TEST_F(Touches, ReleaseIsHeardBeforeTheClickAndFromADisabledButton) {
    Button& button = AddButton("click", *canvas);
    const auto released = button.Released.Connect([&] { heard.push_back("release"); });
    Tap({0, 0});
    button.SetInteractable(false);
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("release", "click", "release"));
}

TEST_F(Touches, ReleaseThatDisablesTheButtonPreventsTheClick) {
    Button& button = AddButton("click", *canvas);
    // The release is reported first, so whether the button can be used must be looked up again
    // before the click.
    const auto released = button.Released.Connect([&] { button.SetInteractable(false); });
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Touches, ButtonMayBeDestroyedByItsOwnClick) {
    Button& button = AddButton("click", *canvas);
    // Listeners are called in the order they were connected. The button is really gone after the
    // second, yet the third must still be called, so the call can't depend on the button living
    // on.
    const auto more = button.Clicked.Connect([&] {
        button.Owner().Destroy();
        SceneSystem::Get().FinishDestroyed();
        heard.push_back("gone");
    });
    const auto last = button.Clicked.Connect([&] { heard.push_back("last"); });
    Tap({0, 0});
    EXPECT_THAT(heard, ElementsAre("click", "gone", "last"));
    Tap({0, 0});
    EXPECT_EQ(heard.size(), 3u);
}

TEST_F(Touches, LeavingTheButtonAndCancellingClickNothing) {
    AddButton("click", *canvas);
    TouchSystem& touches = UiSystem::Get().Touches();
    touches.Press(0, {0, 0});
    // The button ends 50 above its middle, so this release is outside.
    touches.Release(0, {0, 200});
    touches.Press(0, {0, 0});
    touches.Cancel(0);
    EXPECT_FALSE(touches.IsPressed(0));
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(Touches, DragScrollsInsteadOfClicking) {
    SceneObject& pager = Add("Pager", *canvas, {0, 0}, {400, 400}).Owner();
    auto& across = pager.AddComponent<ScrollView>();
    across.SetDirections(true, false);
    SceneObject& pages = Add("Content", pager, {200, 0}, {800, 400}).Owner();
    SceneObject& list = Add("List", pages, {-200, 0}, {400, 400}).Owner();
    auto& along = list.AddComponent<ScrollView>();
    SceneObject& rows = Add("Content", list, {0, -200}, {400, 800}).Owner();
    // The offsets of the pages, the list and the rows cancel out, so the row lies under the finger
    // at the middle of the window.
    AddButton("row", rows, {0, 200});

    const auto drag = [&](glm::vec2 way) {
        TouchSystem& touches = UiSystem::Get().Touches();
        // Both views go back to their beginnings, so each drag is measured alone.
        along.SetNormalisedPosition({0, 1});
        across.SetNormalisedPosition({0, 1});
        touches.Press(0, {0, 0});
        touches.Move(0, way);
        touches.Release(0, way);
        // Lists begin at 1 vertically, hence the subtraction: 0 means unmoved in both directions.
        // Each view can travel 400, so 100 gives 0.25. Only the view along the longer way may
        // move.
        return glm::vec2(across.NormalisedPosition().x, 1 - along.NormalisedPosition().y);
    };
    EXPECT_EQ(drag({-40, 100}), glm::vec2(0, 0.25f));
    EXPECT_EQ(drag({-100, 40}), glm::vec2(0.25f, 0));
    EXPECT_EQ(drag({-100, 100}), glm::vec2(0.25f, 0)) << "a tie is horizontal";
    EXPECT_THAT(heard, ElementsAre());
    drag({-4, 4});
    EXPECT_THAT(heard, ElementsAre("row")) << "a finger trembles";
}

TEST_F(Touches, HeldFingerTakesTheJoystickThatAppearsBelowIt) {
    auto& stick = Add("Stick", *canvas, {0, 0}, {400, 400}).Owner().AddComponent<DragArea>();
    listening.push_back(stick.DragBegan.Connect([&](const TouchEvent&) { heard.push_back("stick"); }));
    SceneObject& loader = Add("Loader", *canvas, {0, 0}, {400, 400}).Owner();
    loader.AddComponent<TapArea>();

    TouchSystem& touches = UiSystem::Get().Touches();
    touches.Press(0, {0, 0});
    touches.Move(0, {50, 0});
    EXPECT_THAT(heard, ElementsAre()) << "still covered";
    loader.SetActive(false);
    // The finger is never lifted. Of the two moves after the cover has gone, only one may begin a
    // drag, so the stick is heard once.
    touches.Move(0, {51, 0});
    touches.Move(0, {52, 0});
    EXPECT_THAT(heard, ElementsAre("stick"));
    // The touch system outlives the test, so the finger mustn't stay pressed for the next one.
    touches.Release(0, {52, 0});
}

TEST_F(Touches, OneToggleOfAGroupIsOn) {
    SceneObject& group = Add("Group", *canvas, {0, 0}, {400, 100}).Owner();
    group.AddComponent<ToggleGroup>();
    std::vector<Toggle*> toggles;
    for (const float x : {-100.f, 100.f}) {
        SceneObject& object = Add("Toggle", group, {x, 0}, {100, 100}).Owner();
        object.AddComponent<TapArea>();
        toggles.push_back(&object.AddComponent<Toggle>());
        listening.push_back(toggles.back()->Changed.Connect(
            [this, x](bool on) { heard.push_back((x < 0 ? "left " : "right ") + std::to_string(on)); }));
    }
    Tap({-100, 0});
    Tap({100, 0});
    // Tapping the one that is on changes nothing, so nothing is heard: a tap can't leave the group
    // without a choice.
    Tap({100, 0});
    EXPECT_THAT(heard, ElementsAre("left 1", "left 0", "right 1"));
    EXPECT_EQ(group.GetComponent<ToggleGroup>()->On(), toggles[1]);
}

}  // namespace
}  // namespace engine
