/*
 * Feeds hand-made touch events into a joystick view and checks the direction and the callbacks
 * that come out. Begin, Drag and End keep one touch per finger and raise it on the view's drag
 * area, where the stick under test hears it. A press calls the idle activity's callback; the drag
 * activity then writes into a shared direction and calls back on release. A direction is the
 * finger's offset from the stick's base, divided by 100 units and cut to length one.
 */
#include "engine/audio/SilentAudioDevice.h"
#include "engine/services/Platform.h"
#include "engine/storage/AppFolder.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/UiSystem.h"
#include "framework/SceneTest.h"
#include "hero/input/JoystickOptions.h"
#include "hero/input/JoystickSys.h"

namespace game {
namespace {

// The stick lies in the middle of the lower half; its knob may go 100 units.
class JoystickTest : public framework::SceneTest {
protected:
    JoystickTest() {
        stick = framework::Make<JoystickSys>(view, held);
        frame.Step(0);
    }
    ~JoystickTest() override { engine::AppFolder::Choose({}); }
    void Begin(glm::vec2 position, int finger = 0) {
        // Each press gets a number of its own, so a finger held down can be told from one that
        // came down again.
        fingers[finger] = {finger, position, position, {0, 0}, ++presses};
        area().DragBegan.Raise(fingers[finger]);
    }
    void Drag(glm::vec2 position, int finger = 0) {
        fingers[finger].position = position;
        area().Dragged.Raise(fingers[finger]);
    }
    void End(int finger = 0) { area().DragEnded.Raise(fingers[finger]); }
    engine::DragArea& area() { return *view->DragHandler; }

    engine::Handle<engine::SceneObject> MakeView() {
        return Instantiate(R"(
            <area name="Joystick" size="1000 1000">
                <JoystickView drag-handler="."/>
                <DragArea/>
                <area name="Background" size="300 300"><area name="Stick" size="100 100"/></area>
            </area>)");
    }

    // Members are built in this order, so the folder is chosen before the platform and the stick
    // exist. The destructor resets the choice.
    const bool chosen = (engine::AppFolder::Choose(folder.Path()), true);
    engine::Platform platform{frame, std::make_unique<engine::SilentAudioDevice>()};
    engine::Handle<JoystickView> view = MakeView()->GetComponent<JoystickView>();
    // Outlives the stick: a second stick made with it can carry on the same press.
    HeldStick held;
    std::shared_ptr<JoystickSys> stick;
    std::array<engine::TouchEvent, 2> fingers;
    int presses = 0;
    std::shared_ptr<DirectionComp> direction = std::make_shared<DirectionComp>();
    int begun = 0, released = 0;
};

TEST_F(JoystickTest, TheHeroGoesWhereTheKnobPoints) {
    stick->StartIdleActivity([&] { ++begun; });
    Begin({100, 100});
    EXPECT_EQ(begun, 1);
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    Drag({150, 100});
    EXPECT_EQ(direction->Val, glm::vec2(0.5f, 0));
    Drag({100, -300});
    EXPECT_EQ(direction->Val, glm::vec2(0, -1));
    // The drag to -300 pulls the base to -200, since the knob may be only 100 away. The finger at
    // -250 is then 50 units from it, which gives -0.5.
    JoystickOptions::SetFollow(true);  // the base comes along: the way back is short
    Drag({100, -300});
    Drag({100, -250});
    EXPECT_EQ(direction->Val, glm::vec2(0, -0.5f));
    JoystickOptions::SetFollow(false);
    Drag({100, -500});
    Begin({400, 400}, 1);  // another finger
    Drag({500, 500}, 1);
    EXPECT_EQ(direction->Val, glm::vec2(0, -1));
    End(1);
    EXPECT_EQ(released, 0);
    End();
    EXPECT_EQ(released, 1);
    EXPECT_EQ(direction->Val, glm::vec2(0));
}

TEST_F(JoystickTest, AThumbThatIsDownSteersWhenTheOtherLetsGo) {
    Begin({0, 0});
    Begin({200, 0}, 1);
    End();
    stick->StartIdleActivity([&] { ++begun; });
    Drag({200, 50}, 1);
    EXPECT_EQ(begun, 1);
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    EXPECT_EQ(direction->Val, glm::vec2(0, 0.5f));
}

TEST_F(JoystickTest, AThumbHeldThroughTheGateSteersTheSameWayInTheNextRoom) {
    JoystickOptions::SetFollow(true);
    Begin({0, 0});
    Drag({0, -300});  // the base comes along
    Drag({0, -150});
    view = MakeView()->GetComponent<JoystickView>();
    stick = framework::Make<JoystickSys>(view, held);
    // The same touch with its old press number, as a finger that is still down would be reported
    // to the new view.
    area().DragBegan.Raise(fingers[0]);
    Drag({0, -140});
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    // The base had moved to -200 in the first room, so -140 lies 60 units from it.
    EXPECT_EQ(direction->Val, glm::vec2(0, 0.6f));
    Begin({0, 0}, 1);
    End();
    Drag({0, -10}, 1);  // a new press has a centre of its own
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    EXPECT_EQ(direction->Val, glm::vec2(0, -0.1f));
}

TEST_F(JoystickTest, WhoListensLateHearsOfAHeldStick) {
    Begin({0, 0});
    Drag({0, 80});
    stick->StartIdleActivity([&] { ++begun; });
    EXPECT_EQ(begun, 1);
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    EXPECT_EQ(direction->Val, glm::vec2(0, 0.8f));
    EXPECT_EQ(released, 0);
}

TEST_F(JoystickTest, AFlickThatIsOverLeavesNobodyRunning) {
    Begin({0, 0});
    Drag({0, 80});
    End();
    stick->StartDragHandlerActivity([&] { ++released; }, direction);
    EXPECT_EQ(released, 1);
    EXPECT_EQ(direction->Val, glm::vec2(0));
}

}  // namespace
}  // namespace game
