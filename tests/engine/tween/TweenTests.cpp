/*
 * Tests tweens, sequences, the components that play them, and the easing and curve functions
 * beneath. A test starts a tween on the fixture's `value` or on a scene object, steps the frame
 * with Run() and compares the result with what the elapsed time should give. Callbacks add to
 * `notes`, whose order and length show what ran and how often. TweenLayoutTest goes one step
 * further and builds its objects from a layout written to a temporary folder.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/RegisterComponents.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/storage/TemporaryFolder.h"
#include "engine/tween/Curve.h"
#include "engine/tween/SceneTweens.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/TweenAnimation.h"
#include "engine/ui/TweenLoopController.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class TweenTest : public testing::Test {
protected:
    void Run(float seconds, int perSecond = 60) {
        // Rounds to whole frames, so a small float error in the product doesn't cost one: 0.25
        // seconds at 60 are 15 steps.
        for (int i = 0; i < std::lround(seconds * static_cast<float>(perSecond)); ++i) {
            _frame.Step(1 / static_cast<float>(perSecond));
        }
    }
    // Moves `value` linearly.
    Tween To(float end, float seconds) {
        // The start is read through the getter, so a test can still change `value` after making
        // the tween. Linear easing lets the values in between be worked out by hand.
        return Tween::To([this] { return value; }, [this](float v) { value = v; }, end, seconds)
            .SetEase(Easing::Linear);
    }
    Action Note(std::string text) {
        return [this, text] { notes.push_back(text); };
    }

    Frame _frame;
    float value = 0;
    std::vector<std::string> notes;
};

TEST_F(TweenTest, StartsFromTheValueOfItsFirstUpdateAndEndsExactly) {
    // `value` is changed twice during the delay and only the last one, 7, counts as the start.
    // After 0.65 seconds the tween is 0.15 into its 0.3, halfway from 7 to 10, which is 8.5.
    To(10, 0.3f).SetDelay(0.5f).OnComplete(Note("done"));
    value = 4;
    Run(0.4f);
    value = 7;
    Run(0.25f);
    EXPECT_NEAR(value, 8.5f, 0.1f);
    Run(0.15f);
    EXPECT_EQ(value, 10);
    Run(1);
    EXPECT_THAT(notes, ElementsAre("done"));
}

TEST_F(TweenTest, CompletionRunsExactlyOnceHoweverItEnds) {
    Tween tween = To(1, 1);
    // Inside its own callback the tween has already ended, so completing it there must not call
    // the callback again.
    tween.OnComplete([&] {
        notes.push_back("done");
        EXPECT_FALSE(tween.IsActive());
        tween.Complete();
    });
    tween.Complete();
    EXPECT_EQ(value, 1);
    tween.Complete();
    Run(2);
    EXPECT_THAT(notes, ElementsAre("done"));

    notes.clear();
    // Runs from 1 to 5 and is killed halfway, at 3. The value stays there, and a Complete() after
    // the kill neither moves it nor runs the callback.
    Tween killed = To(5, 1).OnComplete(Note("killed"));
    Run(0.5f);
    killed.Kill();
    killed.Complete();
    EXPECT_NEAR(value, 3, 0.1f);
    // The next one may get the same place; the old handle doesn't reach it.
    Run(0.1f);
    const Tween next = To(9, 1);
    killed.Kill();
    EXPECT_TRUE(next.IsActive());
    EXPECT_THAT(notes, testing::IsEmpty());
}

TEST_F(TweenTest, EndsSilentlyWithItsTargetButASequenceGoesOn) {
    auto object = SceneObject::Create("target");
    // Each call makes a new tween on the object: one stands alone and one goes into the sequence.
    auto move = [&] { return MoveTo(*object, {1, 0, 0}, 0.5f).OnComplete(Note("moved")); };
    const Tween single = move();
    Sequence().Append(move()).AppendCallback(Note("after")).OnComplete(Note("sequence"));
    Run(0.1f);
    object->Destroy();
    // The target is gone, so this must not run the callback: "moved" may appear for neither tween.
    single.Complete();
    Run(1);
    EXPECT_THAT(notes, ElementsAre("after", "sequence"));
}

TEST_F(TweenTest, ASequenceKeepsItsTimesAtEveryFrameRate) {
    for (int perSecond : {30, 60, 120}) {
        SCOPED_TRACE(perSecond);
        notes.clear();
        value = 0;
        // The first tween fills 0 to 0.5 and the interval lasts until 1. The inner sequence runs
        // from 1 to 1.5 and then notes "inner". The joined tween starts with it at 1, but its
        // delay of 0.9 moves it to 1.9, so it ends at 2 together with the whole.
        Sequence()
            .Append(To(1, 0.5f))
            .AppendInterval(0.5f)
            .Append(Sequence().Append(To(2, 0.5f)).AppendCallback(Note("inner")))
            .Join(To(7, 0.1f).SetDelay(0.9f))
            .InsertCallback(0.75f, Note("at 0.75"))
            .OnComplete(Note("end"));
        // The checks fall at 0.5, 0.8, 1.5 and 2 seconds. Those at 0.5, 1.5 and 2 lie exactly on
        // the end of a step, where a rounding error in the summed frame times would show.
        Run(0.5f, perSecond);
        EXPECT_FLOAT_EQ(value, 1);
        EXPECT_THAT(notes, ElementsAre());
        Run(0.3f, perSecond);
        EXPECT_THAT(notes, ElementsAre("at 0.75"));
        Run(0.7f, perSecond);
        EXPECT_FLOAT_EQ(value, 2);
        EXPECT_THAT(notes, ElementsAre("at 0.75", "inner"));
        Run(0.5f, perSecond);
        EXPECT_FLOAT_EQ(value, 7);
        EXPECT_THAT(notes, ElementsAre("at 0.75", "inner", "end"));
    }
}

TEST_F(TweenTest, CompletingASequenceRunsEveryCallbackOnceAlsoFromInside) {
    Sequence sequence;
    sequence.AppendCallback(Note("one"))
        .Append(To(1, 1))
        .AppendCallback([&] {
            notes.push_back("two");
            // Completes the sequence while the Complete() below is still running through it. The
            // remaining steps must run once, by one of the two calls and not by both.
            sequence.Complete();
        })
        .Append(To(3, 1))
        .AppendCallback(Note("three"))
        .OnComplete(Note("end"));
    // Half a second is enough for "one" and half of the first tween. Complete() has to run the
    // rest, in order.
    Run(0.5f);
    sequence.Complete();
    EXPECT_EQ(value, 3);
    Run(3);
    EXPECT_THAT(notes, ElementsAre("one", "two", "three", "end"));
}

TEST_F(TweenTest, LoopsRunFromTheSameStart) {
    value = 5;
    // A round takes 0.5 seconds, so at 0.75 the second is half done. 5.5 shows that it began at 5
    // again and not at 6, where the first ended.
    const Tween loops = Sequence().Append(To(6, 0.5f)).AppendCallback(Note("round")).SetLoops(3);
    Run(0.75f);
    EXPECT_NEAR(value, 5.5f, 0.05f);
    Run(0.75f);
    EXPECT_THAT(notes, ElementsAre("round", "round", "round"));
    EXPECT_FALSE(loops.IsActive());

    notes.clear();
    // Starts from 6, where the loops above ended. 10.1 seconds are 40 rounds of 0.25 and 0.1 more,
    // so it stands at 6 + 2 × 0.4 = 6.8.
    const Tween endless = To(8, 0.25f).SetLoops(-1).OnComplete(Note("end"));
    Run(10.1f);
    EXPECT_TRUE(endless.IsActive());
    EXPECT_NEAR(value, 6.8f, 0.1f);
    // An endless tween doesn't reach its callback by itself. Completing it goes to the end value
    // and runs the callback once.
    endless.Complete();
    EXPECT_EQ(value, 8);
    EXPECT_THAT(notes, ElementsAre("end"));
}

TEST_F(TweenTest, AKeptTweenRunsAgainFromTheBeginning) {
    // SetKept() lets the handle start the tween again after it has ended.
    const Tween tween = To(4, 0.5f).SetKept().OnComplete(Note("done"));
    Run(1);
    EXPECT_FALSE(tween.IsActive());
    tween.Restart();
    // Restart() puts the value back at once, without waiting for a frame.
    EXPECT_EQ(value, 0);
    Run(1);
    EXPECT_EQ(value, 4);
    EXPECT_THAT(notes, ElementsAre("done", "done"));
    tween.Kill();
    // After Kill() a kept tween is gone as well, so this does nothing.
    tween.Restart();
    EXPECT_EQ(value, 4);
}

TEST_F(TweenTest, OnlyRealTimeTweensRunInAPause) {
    int counter = 0;
    _frame.SetTimeScale(0);
    To(1, 0.5f);
    // A float can't hold 2000000001, so the exact end shows that the last value isn't computed in
    // floats.
    Tween::Between(0, 2000000001, 0.5f, [&](int v) { counter = v; }).SetRealTime();
    Run(0.5f);
    EXPECT_EQ(value, 0);
    EXPECT_EQ(counter, 2000000001);
}

TEST_F(TweenTest, AFailingSetterIsReportedOnceAndTheEndStillComes) {
    int calls = 0;
    // The setter throws at its first call and must not be called again, yet the tween still has to
    // reach its completion.
    Tween::Between(0, 1, 0.2f, [&](int) {
        ++calls;
        throw GameError("expected by the test");
    }).OnComplete(Note("end"));
    Run(0.5f);
    EXPECT_EQ(calls, 1);
    EXPECT_THAT(notes, ElementsAre("end"));
}

TEST_F(TweenTest, PunchesAndShakesReturnToWhereTheyBegan) {
    auto object = SceneObject::Create("target");
    object->SetLocalPosition({3, 0, 0});
    PunchScale(*object, {1, 1, 1}, 0.6f, 0, 0);
    // The strength has no y, so y must stay exactly 0 while x moves.
    ShakePosition(*object, 0.6f, {.strength = {0.5f, 0, 0.5f}});
    ShakeRotation(*object, 0.6f, {.strength = {0, 0, 20}});
    Run(0.2f);
    EXPECT_NEAR(object->LocalScale().x, 2, 0.02f);  // a third of the time out
    EXPECT_EQ(object->LocalPosition().y, 0);
    EXPECT_NE(object->LocalPosition().x, 3);
    // 0.7 seconds are past the end of all three. The comparisons are exact, so no rounding error
    // may be left behind.
    Run(0.5f);
    EXPECT_EQ(object->LocalScale(), glm::vec3(1));
    EXPECT_EQ(object->LocalPosition(), glm::vec3(3, 0, 0));
    EXPECT_EQ(object->LocalRotation(), glm::quat(1, 0, 0, 0));
    // Halfway through a single jump the object is at the top, at the height of 2.
    JumpTo(*object, {5, 0, 0}, 2, 1, 1).SetEase(Easing::Linear);
    Run(0.5f);
    EXPECT_NEAR(object->LocalPosition().y, 2, 0.01f);
}

TEST_F(TweenTest, AnAuthoredAnimationAlwaysStartsFromTheSamePlace) {
    auto object = SceneObject::Create("wing");
    auto& animation = object->AddComponent<TweenAnimation>();
    animation.Change = TweenChange::Move;
    animation.To = {4, 0, 0};
    animation.Duration = 0.5f;
    // Completed before any frame has run, it still has to reach its end.
    animation.Complete();
    EXPECT_EQ(object->LocalPosition().x, 4);
    for (int i = 0; i < 2; ++i) {
        // Goes back to 0, where the object was before the first run, and not on from 4. Halfway
        // through, the default easing has covered three quarters of the way, which is 3.
        animation.Restart();
        EXPECT_EQ(object->LocalPosition().x, 0);
        Run(0.25f);
        EXPECT_NEAR(object->LocalPosition().x, 3, 0.1f);
    }
    Run(0.5f);
    // Unlike Restart(), a tween from Make() begins where the object is by then: it moves from 4 by
    // another 4 to 8.
    Sequence().AppendInterval(0.5f).Append(animation.Make());
    Run(1.1f);
    EXPECT_EQ(object->LocalPosition().x, 8);
}

TEST_F(TweenTest, NobodySeesAnAuthoredAnimationBeforeItBegins) {
    auto object = SceneObject::Create("button");
    auto& animation = object->AddComponent<TweenAnimation>();
    animation.To = {0, 0, 1};
    // The course begins at 1, wholly at `To`, where x is 0, and ends at 0, the object's usual
    // size.
    animation.Course = {{{0, 1}, {1, 0}}};  // grows out of nothing
    for (int i = 0; i < 2; ++i) {
        animation.Restart();
        // Checked with no frame in between: Restart() itself has to apply the first value, or the
        // object would be seen at full size.
        EXPECT_EQ(object->LocalScale().x, 0);
        Run(1.1f);
        EXPECT_EQ(object->LocalScale().x, 1);
    }
}

TEST_F(TweenTest, AnimationsAreRepeatedInSeries) {
    auto object = SceneObject::Create("badge");
    auto& animation = object->AddComponent<TweenAnimation>();
    animation.Change = TweenChange::Move;
    animation.To = {0, 4, 0};
    // Up by half of the time and back again, so each run is one hop and ends where it began.
    animation.Course = {{{0, 0}, {0.5f, 1}, {1, 0}}};
    animation.Duration = 0.4f;
    object->AddComponent<TweenLoopController>().SmallCycleLoops = 2;
    int hops = 0;
    std::vector<int> hopsAfter;
    for (int second = 0; second < 12; ++second) {
        for (int i = 0; i < 10; ++i) {
            const bool wasUp = object->LocalPosition().y > 1;
            Run(0.1f);
            // Counts only the step from down to up, so a hop seen in several samples counts once.
            if (!wasUp && object->LocalPosition().y > 1) ++hops;
        }
        hopsAfter.push_back(hops);
    }
    // The first pair of hops falls in the sixth second and the next in the twelfth.
    EXPECT_EQ(hopsAfter, (std::vector{0, 0, 0, 0, 0, 2, 2, 2, 2, 2, 2, 4}));
}

class TweenLayoutTest : public TweenTest {
protected:
    // The layouts below name components, so these are registered before any is loaded.
    TweenLayoutTest() { RegisterComponents(); }
    Handle<SceneObject> Make(const std::string& layout) {
        // The stream is a temporary and closes at the end of this statement, so the file is
        // complete when it is loaded.
        std::ofstream(_folder.Path() / "view.xml") << layout;
        return _resources.Load<Template>("view")->Instantiate();
    }

private:
    // Must stand before `_resources`, whose initializer uses its path.
    TemporaryFolder _folder;
    Resources _resources{ContentFolder(_folder.Path())};
};

TEST_F(TweenLayoutTest, HopsInARowAndBeginsAnewWhereItRests) {
    const auto object = Make(R"(<area at="10 50"><TweenBouncyJump jump-height="40" duration="0.6"
        punch-scale="0.5 0 0" small-loop="2" small-loop-interval="0.2" big-loop-interval="2.4"/></area>)");
    const auto rest = object->LocalPosition();
    for (int row = 0; row < 2; ++row) {
        // A hop takes 0.6 seconds and the pause after it 0.2, and the steps below add up to these
        // 0.8. The top comes at 0.3.
        for (int hop = 0; hop < 2; ++hop) {
            Run(0.2f);
            EXPECT_NEAR(object->LocalScale().x, 1.5f, 0.05f) << "a third of the time out";
            Run(0.1f);
            EXPECT_NEAR(object->LocalPosition().y, rest.y + 40, 0.5f);
            Run(0.4f);
            EXPECT_EQ(object->LocalPosition(), rest);
            Run(0.1f);
        }
        // The long pause is 2.4 seconds. The check falls 0.1 before its end, and the last step
        // brings the next row to its exact start.
        Run(2.3f);
        EXPECT_EQ(object->LocalPosition(), rest);
        Run(0.1f);
    }
    Run(0.3f);
    // Switched off at the top of a hop, the object stays up there. Only switching it on again puts
    // it back at rest.
    object->SetActive(false);
    Run(1);
    EXPECT_GT(object->LocalPosition().y, rest.y + 30);
    object->SetActive(true);
    EXPECT_EQ(object->LocalPosition(), rest);
    EXPECT_EQ(object->LocalScale(), glm::vec3(1));
}

TEST_F(TweenLayoutTest, EachClickPushesTheButtonOrWhatItNamesFromItsUsualSize) {
    const auto chest = Make(R"(<area name="Chest">
        <TweenButtonClick button="Take" target="Lid" punch-scale="0 0.6 0" duration="0.3"/>
        <area name="Lid"/>
        <button name="Take"><TweenButtonClick button="." punch-scale="0.3 0 0" duration="0.3"/></button>
    </area>)");
    const auto *button = chest->Find("Take"), *lid = chest->Find("Lid");
    for (int click = 0; click < 3; ++click) {
        // The next click comes 0.1 seconds into a push of 0.3, while the button is still large. It
        // has to return to its usual size at once, or the pushes would add up.
        button->GetComponent<Button>()->Clicked.Raise();
        EXPECT_EQ(button->LocalScale(), glm::vec3(1));
        Run(0.1f);
        EXPECT_NEAR(button->LocalScale().x, 1.3f, 0.02f);
        EXPECT_NEAR(lid->LocalScale().y, 1.6f, 0.04f);
    }
    Run(0.3f);
    EXPECT_EQ(button->LocalScale(), glm::vec3(1));
    EXPECT_EQ(lid->LocalScale(), glm::vec3(1));
}

TEST(Easing, RunsFromZeroToOne) {
    // Goes through the easings by number, so it relies on InOutBack being the last. One added
    // after it wouldn't be tested.
    for (int i = 0; i <= static_cast<int>(Easing::InOutBack); ++i) {
        const Easing easing = static_cast<Easing>(i);
        EXPECT_EQ(Ease(easing, 0), 0);
        EXPECT_EQ(Ease(easing, 1), 1);
        // Close to both ends the result must be close to 0 and 1, so no easing may begin or end
        // with a jump.
        EXPECT_NEAR(Ease(easing, 0.001f), 0, 0.06f) << i;
        EXPECT_NEAR(Ease(easing, 0.999f), 1, 0.06f) << i;
    }
    // 0.5 cubed is 0.125, and 1 - 0.5 squared is 0.75.
    EXPECT_FLOAT_EQ(Ease(Easing::InCubic, 0.5f), 0.125f);
    EXPECT_FLOAT_EQ(Ease(Easing::OutQuad, 0.5f), 0.75f);
}

TEST(Curve, StaysBetweenItsKeys) {
    const Curve line{{{0, 0}, {2, 1}}};
    EXPECT_FLOAT_EQ(line.Evaluate(0.5f), 0.25f);
    const Curve bump{{{0, 1}, {0.1f, 1.4f}, {0.3f, 1}}};
    EXPECT_FLOAT_EQ(bump.Evaluate(0.1f), 1.4f);
    // The range reaches past the first and the last key, so it also covers times outside the
    // curve. Between the keys the curve must not swing beyond their values.
    for (float t = -0.1f; t < 0.4f; t += 0.01f) {
        EXPECT_GE(bump.Evaluate(t), 1);
        EXPECT_LE(bump.Evaluate(t), 1.4f);
    }
    EXPECT_EQ(Curve{}.Evaluate(1), 0);
}

}  // namespace
