/*
 * Checks how SceneObjectPool hands out copies of a component, takes them back, destroys them and
 * makes some in advance over several frames. The fixture writes a tiny template to a temporary
 * folder and loads it, and its prototype is the original that the pool copies.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "app/Surroundings.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "run/SceneObjectPool.h"
#include "services/ReferralCallbacks.h"

namespace game {
namespace {

using testing::ElementsAre;

class SceneObjectPoolTest : public testing::Test {
protected:
    SceneObjectPoolTest() {
        std::ofstream(_content.Path() / "spark.xml")
            << "<object name=\"Spark\"><ReferralCallbacks/></object>";
        // The template names this component, so its type has to be known before Original loads it.
        engine::ComponentTypes::Add<ReferralCallbacks>("ReferralCallbacks");
    }

    const ReferralCallbacks& Original() {
        return *_resources.Load<engine::Template>("spark")->Prototype().GetComponent<ReferralCallbacks>();
    }

    Surroundings around;

private:
    // Declared before the resources, which are built from its path and have to be gone before the
    // folder is.
    const engine::TemporaryFolder _content;
    engine::Resources _resources{engine::ContentFolder(_content.Path())};
};

TEST_F(SceneObjectPoolTest, CopiesAreUsedAgainAndNeverTwiceAtOnce) {
    const auto& original = Original();
    int returns = 0;
    const auto pool = framework::Make<SceneObjectPool<ReferralCallbacks>>(
        "[Sparks]", nullptr, [&](ReferralCallbacks&) { ++returns; });
    const auto first = pool->Take(original, {.position = {1, 2, 3}, .rotation = {0, 0, 0, 0}});
    EXPECT_EQ(first->Owner().Position(), glm::vec3(1, 2, 3));
    // Nothing has been returned yet: a new copy passes through the return callback once before it
    // is handed out.
    EXPECT_EQ(returns, 1);
    pool->Return(first);
    // The second return of the same copy is ignored. Otherwise the pool would hold it twice, and
    // the next two calls of Take would share it.
    pool->Return(first);
    EXPECT_EQ(returns, 2);
    const auto second = pool->Take(original, {}), third = pool->Take(original, {});
    EXPECT_EQ(second, first);
    EXPECT_NE(third, first);

    const engine::Handle<ReferralCallbacks> stranger =
        &engine::SceneObject::Create("Stranger")->AddComponent<ReferralCallbacks>();
    pool->Return(stranger);
    // A component that the pool didn't make is destroyed on return, not kept for later.
    EXPECT_FALSE(stranger);
    pool->Dispose();
    // Disposing also destroys copies that are still in use.
    EXPECT_FALSE(second);
}

TEST_F(SceneObjectPoolTest, TakesACopyNowAndThenToHaveOneUntilItEnds) {
    std::vector<int> taken;
    int frame = 0;
    const auto pool = framework::Make<SceneObjectPool<ReferralCallbacks>>(
        "[Sparks]", [&](ReferralCallbacks& copy, const Pose&, engine::SceneObject*) {
            taken.push_back(frame);
            EXPECT_EQ(copy.Owner().LocalScale(), glm::vec3(0));
        });
    const auto run = [&] {
        // The count goes up before the frame runs, so the callback sees frames numbered from 1.
        for (int i = 0; i < 7; ++i, around.Run(1)) ++frame;
    };
    pool->Populate(Original(), 3);
    run();
    // With 3 given to Populate, seven frames make two copies, in the third and the sixth. After
    // Dispose, seven more frames add none.
    EXPECT_THAT(taken, ElementsAre(3, 6));
    pool->Dispose();
    run();
    EXPECT_EQ(taken.size(), 2u);
}

}  // namespace
}  // namespace game
