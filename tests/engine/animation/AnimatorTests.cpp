/*
 * Drives an Animator with small controllers written to a temporary folder and checks its timing,
 * triggers, blending, exchange of controllers and error texts. The fixture registers two
 * behaviours, writes the files, builds a figure with an arm and only then sets the controller,
 * which needs all of these. Run advances the frame clock, and the behaviours leave their traces in
 * the shared notes. The last test reads the game's own animator files.
 */
#include <gmock/gmock.h>

#include <cmath>
#include <fstream>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/storage/TemporaryFolder.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
namespace fs = std::filesystem;

namespace {

// Global because behaviours are created by their registered names and know nothing of the test.
// The fixture empties it for each case.
std::vector<std::string> notes;

class Scribe : public AnimatorBehaviour {
    void OnEnter(Animator& animator) override {
        notes.push_back("enter " + std::string(animator.StateName()));
    }
    // The time counts lengths of the clip, so its whole part is the number of loops finished: 2.7
    // gives 2.
    void OnUpdate(Animator&, double time) override { _loops = std::max(_loops, static_cast<int>(time)); }
    void OnExit(Animator&) override { notes.push_back("exit after " + std::to_string(_loops)); }
    int _loops = 0;
};

// Exchanges the controller from inside its own hook.
class Swapper : public AnimatorBehaviour {
    void OnUpdate(Animator& animator, double) override {
        animator.SetController("other");
        // Noted after the exchange, so the exit of the old state must stand before it in the
        // notes.
        notes.push_back("swapped");
    }
};

constexpr const char* fighter = R"(<animator>
    <parameters Move="false" Hit="trigger" Speed="1.0" Index="0" Swap="trigger"/>
    <clip name="idle" length="1" loop="true"><swing part="Arm" turn="30 0 0"/></clip>
    <clip name="attack" length="0.4" loop="true"><keys part="Arm" move="0 0 0 0, 1 0 1 0"/></clip>
    <clip name="end" length="0.25"/>
    <state name="Idle" clip="idle">
        <to state="Attack" when="Hit Index=1" fade="0"/>
        <to state="Swap" when="Swap"/>
    </state>
    <state name="Attack" clip="attack" speed-parameter="Speed" behaviours="Scribe">
        <event name="Shot" at="0.5"/>
        <to state="End" after="3"/>
    </state>
    <state name="End" clip="end"><to state="Idle" after="1"/></state>
    <state name="Swap" clip="idle" behaviours="Swapper Scribe"/>
</animator>)";

class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        AnimatorBehaviour::Register<Scribe>("Scribe");
        AnimatorBehaviour::Register<Swapper>("Swapper");
        Write("fighter", fighter);
        Write("other", R"(<animator base="fighter"><parameters Index="5"/>
            <state name="Idle" clip="end"/></animator>)");
        notes.clear();
        _arm = SceneObject::Create("Arm", _figure.Get());
        _arm->SetLocalPosition({1, 0, 0});
        _animator = &_figure->AddComponent<Animator>();
        _animator->SetController("fighter");
    }

    void Write(const std::string& name, const std::string& text) {
        // The stream is a temporary and closes at the end of the statement, so the file is
        // complete before anything loads it.
        std::ofstream(_folder.Path() / (name + ".xml")) << text;
    }
    void Run(float seconds, int perSecond = 60) {
        // Rounded, because 0.3 * 60 in floats may fall just short of 18 and would then lose a
        // frame.
        for (int i = 0; i < std::lround(seconds * static_cast<float>(perSecond)); ++i) {
            _frame.Step(1 / static_cast<float>(perSecond));
        }
    }

    // The folder comes before the resources that read from it, and so outlives them.
    const TemporaryFolder _folder;
    Frame _frame;
    Resources _resources{ContentFolder(_folder.Path())};
    Handle<SceneObject> _figure = SceneObject::Create("Figure"), _arm;
    Handle<Animator> _animator;
};

// At Speed 2 a loop of 0.4 s takes 0.2 s, so Attack ends after three loops at 0.6 s. End lasts
// 0.25 s and stands at 0.2 of it after 0.8 s. It gives way at 0.85 s, which leaves Idle 0.05 at
// 0.9 s. The time left over at a change must therefore carry on into the next state, or the
// results would depend on the frame rate.
TEST_F(AnimatorTest, KeepsTheSameTimesAtEveryFrameRate) {
    for (int perSecond : {30, 60, 120}) {
        SCOPED_TRACE(perSecond);
        notes.clear();
        std::vector<double> shots;
        const Connection events = _animator->Event.Connect([&](const std::string& name) {
            EXPECT_EQ(name, "Shot");
            shots.push_back(_frame.Time());
        });
        const double begin = _frame.Time();
        _animator->SetInt("Index", 1);
        _animator->SetFloat("Speed", 2);
        _animator->SetTrigger("Hit");
        Run(0.5f, perSecond);
        EXPECT_EQ(_animator->StateName(), "Attack");
        Run(0.3f, perSecond);
        EXPECT_EQ(_animator->StateName(), "End");
        EXPECT_NEAR(_animator->StateTime(), 0.8, 0.001);  // 0.2 of 0.25 s
        Run(0.1f, perSecond);
        EXPECT_EQ(_animator->StateName(), "Idle");
        EXPECT_NEAR(_animator->StateTime(), 0.05, 0.001);
        EXPECT_THAT(notes, ElementsAre("enter Attack", "exit after 3"));
        ASSERT_EQ(shots.size(), 3u);
        // The event lies at half of each loop, at 0.1, 0.3 and 0.5 s, and may be heard up to one
        // frame off.
        for (int i = 0; i < 3; ++i) EXPECT_NEAR(shots[i] - begin, 0.1 + 0.2 * i, 1.01 / perSecond);
    }
}

TEST_F(AnimatorTest, ATriggerWaitsUntilItIsUsedOrReset) {
    _animator->SetTrigger("Hit");
    Run(0.1f);
    EXPECT_EQ(_animator->StateName(), "Idle");
    // Index is still 0, so the condition fails as a whole and the trigger is kept.
    EXPECT_TRUE(_animator->GetBool("Hit"));
    _animator->ResetTrigger("Hit");
    _animator->SetInt("Index", 1);
    Run(0.1f);
    // Index alone is not enough either, now that the trigger has been taken back.
    EXPECT_EQ(_animator->StateName(), "Idle");
    _animator->SetTrigger("Hit");
    Run(0.1f);
    EXPECT_EQ(_animator->StateName(), "Attack");
    // Taking the transition used the trigger up.
    EXPECT_FALSE(_animator->GetBool("Hit"));
}

TEST_F(AnimatorTest, StandsStillWhileDisabledOrPaused) {
    Run(0.25f);
    _animator->SetEnabled(false);
    Run(0.25f);
    EXPECT_NEAR(_animator->StateTime(), 0.25, 0.001);
    _animator->SetEnabled(true);
    _frame.SetTimeScale(0);
    Run(0.25f);
    EXPECT_NEAR(_animator->StateTime(), 0.25, 0.001);
    // A quarter of the loop is where the swing reaches its full 30 degrees; a pause holds the pose
    // and doesn't drop it.
    EXPECT_NEAR(glm::degrees(glm::eulerAngles(_arm->LocalRotation()).x), 30, 0.1f);
}

TEST_F(AnimatorTest, WhatHasTurnedAroundDoesntTurnBack) {
    // The arm has turned by 360 degrees at 0.8 of the clip and looks ahead again. Blending the
    // angles down to the 0 of Idle would spin it back, so the blend has to work on directions.
    Write("jump", R"(<animator>
        <clip name="whirl" length="0.5"><keys part="Arm" turn="0 0 0 0, 0.8 0 360 0, 1 0 360 0"/></clip>
        <clip name="idle" length="1"/>
        <state name="Whirl" clip="whirl"><to state="Idle" after="1"/></state>
        <state name="Idle" clip="idle"/></animator>)");
    _animator->SetController("jump");
    // 0.45 of 0.5 s is 0.9 of the clip, past the end of the turn; the 20 frames that follow cover
    // the change to Idle.
    Run(0.45f);
    for (int frame = 0; frame < 20; ++frame) {
        Run(1 / 60.0f);
        EXPECT_GT(_arm->Forward().z, 0.99f) << frame;
    }
    EXPECT_EQ(_animator->StateName(), "Idle");
}

TEST_F(AnimatorTest, AControllerMayBeExchangedInItsOwnHook) {
    _animator->SetInt("Index", 3);
    _animator->SetTrigger("Swap");
    Run(0.1f);
    // Swapper is updated before Scribe, so Scribe leaves without having counted a loop, and its
    // exit is noted while SetController is still running.
    EXPECT_THAT(notes, ElementsAre("enter Swap", "exit after 0", "swapped"));
    // The value set before the exchange outlasts the 5 that the new controller gives as its
    // default.
    EXPECT_EQ(_animator->GetInt("Index"), 3);
    EXPECT_EQ(_animator->StateName(), "Idle");
    _animator->SetController("");
    EXPECT_EQ(_arm->LocalPosition(), glm::vec3(1, 0, 0));
    // glm takes w first, so this is no turn at all: the arm is back in the pose the constructor
    // gave it.
    EXPECT_EQ(_arm->LocalRotation(), glm::quat(1, 0, 0, 0));
}

TEST_F(AnimatorTest, FaultsNameTheirPlace) {
    // Files are numbered in this order, and the fourth case is its own base only because it
    // becomes bad3. A case put before it would change that.
    const std::pair<const char*, const char*> cases[] = {
        {"<animator/>", "bad0.xml:1:2: an animator needs a state"},
        {"<animator>\n<state name='A' clip='none'/></animator>", "bad1.xml:2:2: there is no clip \"none\""},
        {"<animator><clip name='c'/><state name='A' clip='c'>\n <to state='A' when='X'/></state></animator>",
         "bad2.xml:2:3: there is no parameter \"X\""},
        {"<animator base='bad3'/>", "its base \"bad3\" can't be used"},
        {"<animator><clip name='c' length='0'/></animator>", "a clip needs a length"},
    };
    int number = 0;
    for (auto& [text, message] : cases) {
        std::vector<std::string> errors;
        const Connection log =
            Log::Captured().Connect([&](const LogEntry& entry) { errors.push_back(entry.text); });
        const std::string name = "bad" + std::to_string(number++);
        Write(name, text);
        EXPECT_FALSE(_resources.Load<AnimatorController>(name));
        // Exactly one message per file; a fault must not draw others after it.
        EXPECT_THAT(errors, ElementsAre(HasSubstr(message)));
    }
}

TEST(Animators, OfTheGameCanAllBeRead) {
    Resources resources{ContentFolder(PROJECT_FOLDER "/content")};
    const auto files = resources.Folder().List("animators", ".xml");
    // With an empty list the loop would pass without reading anything.
    EXPECT_FALSE(files.empty());
    for (auto& file : files) {
        // Names are loaded without their ending, so the four characters of .xml are cut off.
        EXPECT_TRUE(resources.Load<AnimatorController>(file.substr(0, file.size() - 4))) << file;
    }
}

}  // namespace
