/*
 * Drives an animator through the wrapper on the same object and reads the result back from both.
 * The controller comes from a small file written for the test, which has to exist before
 * SetController names it.
 */
#include <gtest/gtest.h>

#include "app/Surroundings.h"
#include "engine/scene/Resources.h"
#include "engine/storage/Files.h"
#include "hero/HeroAnimatorWrapper.h"

namespace game {
namespace {

TEST(HeroAnimatorWrapper, SetsTheParametersOfTheAnimatorBesideIt) {
    Surroundings around;
    engine::Resources resources{engine::ContentFolder(around.Folder.Path())};
    engine::ReplaceFile(around.Folder.Path() / "hero.xml", R"(<animator>
        <parameters IdleRelax="false" MultipleShotsAttack="trigger"/>
        <clip name="idle" length="1"/>
        <state name="Idle" clip="idle"><to state="Attack" when="MultipleShotsAttack"/></state>
        <state name="Attack" clip="idle"/>
    </animator>)");
    const auto figure = engine::SceneObject::Create("Hero");
    auto& animator = figure->AddComponent<engine::Animator>();
    animator.SetController("hero");
    auto& wrapper = figure->AddComponent<HeroAnimatorWrapper>();
    for (const bool on : {true, false}) {
        wrapper.SetIdleRelax(on);
        // The file declares no Walk parameter, so the wrapper has to remember the value itself for
        // Walk to return it.
        wrapper.SetWalk(!on);  // which this animator doesn't have
        EXPECT_EQ(animator.GetBool("IdleRelax"), on);
        EXPECT_EQ(wrapper.IdleRelax(), on);
        EXPECT_EQ(wrapper.Walk(), !on);
    }
    // The trigger only opens the way from Idle to Attack. The state changes when the surroundings
    // run, so that has to come before the check.
    wrapper.MultipleShotsAttack();
    around.Run();
    EXPECT_EQ(animator.StateName(), "Attack");
}

}  // namespace
}  // namespace game
