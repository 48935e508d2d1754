/*
 * Checks the order in which a Frame runs its phases, how it caps and scales time, and when
 * routines go on or end. A Worker notes what happens to it in a list that the test owns, and the
 * test compares that list after calls to Step. Time moves only through Step, so no test really
 * waits.
 */
#include <gmock/gmock.h>

#include "engine/scene/Frame.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneSystem.h"
#include "engine/tween/Tween.h"

using namespace engine;
using testing::ElementsAre;

namespace {

using Notes = std::vector<std::string>;

class Worker : public Component {
public:
    explicit Worker(Notes& notes) : _notes(notes) {}

    Routine Twice() {
        Note("begins");
        co_await WaitFrame();
        Note("next frame");
        co_await WaitEndOfFrame();
        Note("end of frame");
    }
    // Runs up to its first wait inside StartRoutine, so the owner is destroyed and the routine
    // over before the caller gets its handle.
    Routine EndsItself() {
        Owner().Destroy();
        co_await WaitFrame();
        Note("never");
    }
    Routine Fails() {
        co_await WaitFrame();
        throw GameError("expected by the test");
    }
    Routine Every(float seconds, int& count) {
        for (;;) {
            co_await WaitSeconds(seconds);
            ++count;
        }
    }
    // The flag is taken by reference because the condition looks at it again later; it must
    // outlive the routine.
    Routine Waits(const bool& ready, bool realTime) {
        co_await WaitUntil([&ready] { return ready; });
        co_await (realTime ? WaitRealSeconds(0.3f) : WaitSeconds(0.3f));
        Note("done");
    }

private:
    void Note(const std::string& text) { _notes.push_back(text); }
    void OnUpdate(float) override { Note("update"); }
    void OnDestroyed() override { Note("destroyed"); }
    Notes& _notes;
};

TEST(Frame, RunsItsPhasesInOrder) {
    Notes notes;
    Frame frame;
    auto note = [&](const char* text) { return [&notes, text] { notes.push_back(text); }; };
    // The connections are made in another order than the phases run, so the expected list cannot
    // come from the order of connecting.
    const Connection listeners[] = {
        frame.Draw.Connect(note("draw")),
        frame.LateUpdate.Connect(note("late")),
        frame.Animators.Connect([&](float) { notes.push_back("animators"); }),
        frame.Updated.Connect(note("updated")),
        frame.Physics.Connect([&](float) { notes.push_back("physics"); }),
        frame.Finished.Connect(note("finished")),
        frame.Input.Connect(note("input")),
    };
    auto worker = SceneObject::Create("worker");
    auto& component = worker->AddComponent<Worker>(notes);
    StartRoutine(component, component.Twice());
    EXPECT_THAT(std::exchange(notes, {}), ElementsAre("begins"));
    // At 0.01 seconds the tween ends within this step of 0.02. Its callback destroys the worker,
    // so the routine that waits for the end of the frame never writes "end of frame", and
    // "destroyed" comes between "late" and "draw".
    Tween::Between(0, 1, 0.01f, [&](int) { worker->Destroy(); }).OnUpdate(note("tween"));
    frame.Step(0.02f);
    EXPECT_THAT(notes, ElementsAre("input", "finished", "physics", "update", "updated", "animators",
                                   "next frame", "tween", "late", "destroyed", "draw"));
}

TEST(Frame, GameTimeStandsStillAndNeverLeaps) {
    Frame frame;
    int steps = 0;
    const Connection physics = frame.Physics.Connect([&](float) { ++steps; });
    // Three real seconds count as 0.1 of game time. With the scale at 0 the next step adds nothing
    // to that, so Time stays at 0.1 while RealTime reaches 3 + 1 = 4.
    frame.Step(3);
    EXPECT_FLOAT_EQ(frame.DeltaTime(), 0.1f);
    EXPECT_FLOAT_EQ(frame.RealDeltaTime(), 3);
    frame.SetTimeScale(0);
    frame.Step(1);
    EXPECT_EQ(frame.DeltaTime(), 0);
    EXPECT_EQ(steps, 1);
    EXPECT_FLOAT_EQ(static_cast<float>(frame.RealTime()), 4);
    EXPECT_FLOAT_EQ(static_cast<float>(frame.Time()), 0.1f);
}

TEST(Routine, EndsWithItsComponentItsHandleOrItsError) {
    Notes notes;
    Frame frame;
    auto object = SceneObject::Create("worker");
    auto& worker = object->AddComponent<Worker>(notes);
    const auto failing = StartRoutine(worker, worker.Fails());
    int count = 0;
    const auto counting = StartRoutine(worker, worker.Every(0.1f, count));
    for (int i = 0; i < 3; ++i) frame.Step(0.1f);
    EXPECT_FALSE(failing.IsRunning());
    EXPECT_EQ(count, 3);
    counting.Stop();
    EXPECT_FALSE(counting.IsRunning());
    frame.Step(0.1f);
    EXPECT_EQ(count, 3);
    const auto ending = StartRoutine(worker, worker.EndsItself());
    EXPECT_FALSE(ending.IsRunning());
    notes.clear();
    frame.Step(0.1f);
    frame.Step(0.1f);
    EXPECT_THAT(notes, ElementsAre("destroyed"));
}

TEST(Routine, OnlyRealTimeRunsOnInAPause) {
    Notes notes;
    Frame frame;
    frame.SetTimeScale(0);
    auto object = SceneObject::Create("worker");
    auto& worker = object->AddComponent<Worker>(notes);
    bool ready = false;
    const auto game = StartRoutine(worker, worker.Waits(ready, false));
    const auto real = StartRoutine(worker, worker.Waits(ready, true));
    frame.Step(0.2f);
    EXPECT_TRUE(real.IsRunning());
    ready = true;
    // Three steps of 0.2 pass the 0.3 real seconds even if the first only notices the flag; the
    // game clock stands at 0.
    for (int i = 0; i < 3; ++i) frame.Step(0.2f);
    EXPECT_TRUE(game.IsRunning());
    EXPECT_FALSE(real.IsRunning());
}

}  // namespace
