#include <gmock/gmock.h>

#include "app/Program.h"
#include "app/Surroundings.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"
#include "ui/window/AppearDialogAnimator.h"

namespace game {
namespace {

class AppearDialogAnimatorTest : public testing::Test {
protected:
    AppearDialogAnimatorTest() {
        const auto dialog = engine::SceneObject::Create("Dialog");
        content = engine::SceneObject::Create("Content", dialog.Get());
        content->SetLocalScale(glm::vec3(0.9f));
        group = &dialog->AddComponent<engine::CanvasGroup>();
        animator = &dialog->AddComponent<AppearDialogAnimator>();
        animator->Group = group;
        animator->Content = content;
        animator->Duration = 0.2f;
    }

    Surroundings around;
    engine::Handle<engine::SceneObject> content;
    engine::Handle<engine::CanvasGroup> group;
    engine::Handle<AppearDialogAnimator> animator;
};

TEST_F(AppearDialogAnimatorTest, OpensAndClosesWhileTheGameIsPaused) {
    around.Frame.SetTimeScale(0);
    EXPECT_FALSE(animator->Play(false).IsPending());
    EXPECT_EQ(content->LocalScale(), glm::vec3(1));
    const auto opened = animator->Play();
    EXPECT_EQ(group->Alpha(), 0);
    around.Run(3);
    EXPECT_FALSE(opened.IsPending());
    EXPECT_EQ(group->Alpha(), 1);
    EXPECT_EQ(content->LocalScale(), glm::vec3(0.9f)) << "as the layout has it";

    const auto closed = animator->Reverse();
    EXPECT_FALSE(group->IsInteractable());
    around.Run(3);
    EXPECT_FALSE(closed.IsPending());
    EXPECT_EQ(group->Alpha(), 0);
    EXPECT_TRUE(group->IsInteractable());
}

TEST_F(AppearDialogAnimatorTest, StandsWhenItIsOpenedWhileItStillCloses) {
    animator->Play(false);
    const auto closed = animator->Reverse();
    around.Run(1);
    animator->Play(false);
    around.Run(3);
    EXPECT_FALSE(closed.IsPending());
    EXPECT_EQ(group->Alpha(), 1);
    EXPECT_EQ(content->LocalScale(), glm::vec3(1));
}

TEST_F(AppearDialogAnimatorTest, UnpacksPicturesForTheSizeAtWhichTheWindowWillStand) {
    Program::PrepareOnce();
    engine::UiSystem::Get().SetWindow({1080, 1920});
    group->Owner().AddComponent<engine::Canvas>();
    content->AddComponent<engine::RectTransform>();
    auto& picture = engine::SceneObject::Create("Picture", content.Get())->AddComponent<engine::Picture>();
    auto fresh = std::make_shared<engine::Sprite>(*engine::UiSystem::Get().Sprites().Get("peddler"));
    std::ranges::fill(fresh->copies, engine::SpriteCopy());
    picture.SetSprite(fresh);
    picture.Transform().SetSize(fresh->size);  // in the beginning a smaller copy would do
    animator->Play();
    for (int i = 0; i < 20; ++i) {
        around.Run(1, 1 / 60.0f);
        engine::UiSystem::Get().Draw();
    }
    EXPECT_EQ(std::ranges::count_if(fresh->copies, [](auto& copy) { return copy.place.page != nullptr; }), 1);
}

TEST_F(AppearDialogAnimatorTest, AnswersEvenWhenItsDialogHasGone) {
    const auto opened = animator->Play();
    animator->Owner().Destroy();
    around.Run(3);
    EXPECT_FALSE(opened.IsPending());
}

}  // namespace
}  // namespace game
