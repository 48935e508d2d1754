#include <gmock/gmock.h>

#include "engine/core/GameError.h"
#include "engine/core/TextValue.h"
#include "engine/core/TypeName.h"
#include "engine/core/Vectors.h"
#include "engine/tween/Curve.h"

using namespace engine;

TEST(TextValue, ReadsWhatDesignersWrite) {
    EXPECT_EQ(ReadText<bool>(" true "), true);
    EXPECT_EQ(ReadText<float>("2.5"), 2.5f);
    EXPECT_EQ(ReadText<std::string>(" as it is "), " as it is ");
    EXPECT_EQ(ReadText<glm::vec3>("1  -2 0.5"), glm::vec3(1, -2, 0.5f));
    EXPECT_EQ(ReadText<glm::vec4>("#ff000080"), glm::vec4(1, 0, 0, 128 / 255.0f));
    EXPECT_THAT(ReadText<std::vector<std::string>>("a b, c"), testing::ElementsAre("a b", "c"));
    EXPECT_EQ(ReadText<Curve>("0 1, 0.1 1.4, 0.3 1"), (Curve{{{0, 1}, {0.1f, 1.4f}, {0.3f, 1}}}));
    EXPECT_THROW(ReadText<float>("2,5"), GameError);
    EXPECT_THROW(ReadText<glm::vec4>("#ff00"), GameError);
    EXPECT_THROW(ReadText<glm::vec4>("#ff00zz"), GameError);
    EXPECT_THROW(ReadText<bool>("yes"), GameError);
}

TEST(TypeName, IsWhatStandsInCode) { EXPECT_EQ(TypeName<Curve>(), "Curve"); }
