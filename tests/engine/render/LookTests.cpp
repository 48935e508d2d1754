/*
 * Writes small looks and effects as XML into a temporary folder, loads them by name, and checks
 * what comes of them: scene objects, positions, vertex colours, lifetimes and logged errors. The
 * scene and the log are reached through static calls and outlive a test, so the fixture clears the
 * one and listens to the other anew each time. The last test reads the project's own content
 * folder instead.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/core/Log.h"
#include "engine/render/Figure.h"
#include "engine/render/Mesh.h"
#include "engine/render/ParticleEffect.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/storage/TemporaryFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class LookTest : public testing::Test {
protected:
    // Runs before the members go, so the scene is cleared while resources and folder still exist.
    ~LookTest() override { SceneSystem::Get().Clear(); }
    void Write(const std::string& name, const std::string& text) {
        // The unnamed stream closes at the end of the statement, so the file is complete before
        // anything loads it.
        std::ofstream(folder.Path() / name) << text;
    }

    TemporaryFolder folder;
    Resources resources{ContentFolder(folder.Path())};
    std::vector<std::string> errors;
    // Declared after the list it writes to, so it goes before it.
    Connection log = Log::Captured().Connect([this](const LogEntry& entry) { errors.push_back(entry.text); });
};

TEST_F(LookTest, PartsBecomeObjectsAndAMirroredPartStandsOnBothSides) {
    Write("man.xml", R"(<look><part name="Body" position="0 1 0"><box/>
        <part name="LeftArm" position="-0.5 0 0" rotation="0 0 -20" mirror="true"><box/>
            <part name="LeftHand" position="-0.2 0 0"><box/></part></part></part></look>)");
    const auto object = SceneObject::Create("Man");
    object->AddComponent<Figure>().SetLook("man");
    const SceneObject* left = object->Find("Body/LeftArm/LeftHand");
    const SceneObject* right = object->Find("Body/RightArm/RightHand");
    ASSERT_TRUE(left && right);
    const glm::vec3 mirrored = left->Position() * glm::vec3(-1, 1, 1);
    EXPECT_NEAR(glm::distance(right->Position(), mirrored), 0, 1e-5);
    // Body, two arms and two hands are five, so the count includes one more than the named parts.
    EXPECT_EQ(object->GetComponent<Figure>()->Mesh->Parts(), 6);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(LookTest, ALookPaintsItsBaseAnew) {
    Write("grey.xml", R"(<look><colours skin="#808080"/><box colour="skin" low="skin" variety="0"/></look>)");
    Write("red.xml", R"(<look base="grey"><colours skin="#ff0000"/></look>)");
    // Red sits in the lowest byte and alpha in the highest. The box comes from grey, the colour of
    // its skin from red.
    EXPECT_EQ(resources.Load<Look>("red")->Shape()->Vertices()[0].colour, 0xff0000ffu);
}

TEST_F(LookTest, AUsedLookIsPlacedPaintedAndMirrored) {
    Write("hand.xml", R"(<look><colours skin="#808080"/>
        <part name="LeftHand" position="1 0 0" rotation="0 0 90"><box size="1 1 1" colour="skin" low="skin" variety="0"/>
            <part name="LeftThumb" position="1 0 0"/></part></look>)");
    Write("man.xml", R"(<look><colours red="#ff0000"/>
        <use look="hand" position="0.5 1 0" rotation="0 90 0" scale="2" mirror="true"><colours skin="red"/></use></look>)");
    const auto object = SceneObject::Create("Man");
    object->AddComponent<Figure>().SetLook("man");
    // The use doubles 1 1 0 to 2 2 0, its turn makes that 0 2 -2, and its position moves it to 0.5
    // 3 -2.
    const SceneObject* left = object->Find("LeftHand/LeftThumb");
    const SceneObject* right = object->Find("RightHand/RightThumb");
    ASSERT_TRUE(left && right);
    // In its own look the thumb is at 1 1 0; a quarter turn takes x to -z.
    EXPECT_NEAR(glm::distance(left->Position(), {0.5f, 3, -2}), 0, 1e-5);
    EXPECT_NEAR(glm::distance(right->Position(), left->Position() * glm::vec3(-1, 1, 1)), 0, 1e-5);
    // The use sets skin to red, a colour named by the look around it, and this wins over the grey
    // in hand.
    EXPECT_EQ(object->GetComponent<Figure>()->Mesh->Vertices()[0].colour, 0xff0000ffu);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(LookTest, FaultsAreReportedOnceWithTheirPlaceAndShowAStandIn) {
    // A message starts with file, line and column. The column is that of the name after the
    // bracket, so 4 for a box indented by two.
    struct {
        std::string text, message;
    } const cases[] = {
        {"<look>\n  <box size=\"1 x 1\"/>\n</look>", "look0.xml:2:4: size: \"x\" is no"},
        {"<look>\n<ball/></look>", "look1.xml:2:2: there is no shape <ball>"},
        {"<look><box colour=\"skn\"/></look>", "look2.xml:1:8: there is no colour \"skn\""},
        {"<look><box></look>", "look3.xml:1:"},
        {"<look base=\"look4\"/>", "look4.xml:1:2: the look is part of itself"},
    };
    int number = 0;
    for (auto& [text, message] : cases) {
        // The last case names itself as look4, so it must stay the fifth.
        const std::string name = "look" + std::to_string(number++);
        Write(name + ".xml", text);
        errors.clear();
        // The second round meets the same fault but may not report it again.
        for (int i = 0; i < 2; ++i) {
            const auto object = SceneObject::Create("Broken");
            object->AddComponent<Figure>().SetLook(name);
            EXPECT_EQ(object->GetComponent<Figure>()->Mesh, Look::Missing()->Shape());
        }
        EXPECT_THAT(errors, ElementsAre(HasSubstr(message)));
    }
}

TEST_F(LookTest, AnEffectEmitsForItsDurationAndLivesUntilItsLastParticle) {
    Write("puff.xml", R"(<effect duration="0.5"><emitter burst="3" rate="10" life="1 1"/></effect>)");
    const auto object = SceneObject::Create("Puff"), below = SceneObject::Create("Below", &*object);
    auto& effect = object->AddComponent<ParticleEffect>();
    effect.SetEffect("puff");
    auto& inner = below->AddComponent<ParticleEffect>();
    inner.SetEffect("puff");
    auto run = [](float seconds) {
        // The 0.01 keeps rounding in the sum from adding a step: 1.4 s are 28 steps.
        for (float t = 0; t < seconds - 0.01f; t += 0.05f) SceneSystem::Get().Update(0.05f);
    };
    effect.Play();
    // Emission ends at 0.5 and a particle lives 1 s, so the effect is still alive at 1.4 and over
    // at 1.7.
    run(1.4f);
    EXPECT_TRUE(effect.IsAlive());
    run(0.3f);
    EXPECT_FALSE(effect.IsAlive());
    effect.Play();
    run(0.1f);
    effect.Clear();
    EXPECT_FALSE(inner.IsAlive());
}

TEST(ShippedContentTest, EveryLookAndEffectCanBeRead) {
    Resources resources{ContentFolder(PROJECT_FOLDER "/content")};
    // The function passed in is never called; its type tells the lambda which T to load.
    auto read = [&]<class T>(std::shared_ptr<const T> (*)(Resources&, const std::string&),
                             const char* folder) {
        for (const std::string& name : resources.Folder().List(folder, ".xml")) {
            EXPECT_TRUE(resources.Load<T>(name.substr(0, name.size() - 4))) << name;
        }
    };
    read(&Look::Load, "looks");
    read(&Effect::Load, "effects");
}

}  // namespace
}  // namespace engine
