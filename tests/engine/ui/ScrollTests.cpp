/*
 * Checks how scrolled content moves, and how lists and their bars take their size. ScrollMotion is
 * tried alone with plain numbers, while the tests of dragging call the handlers of ScrollView
 * directly, without the touch system, and then read where the content is. Tests of sizes run
 * Layout before they read them. Heights are chosen so that each expected place follows from the
 * view's 400 units.
 */
#include "UiTest.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"

namespace engine {
namespace {

// The state a motion starts from. The position may lie outside of the range from 0 to the limit,
// as after a pull, and the velocity is in units per second. The name becomes part of the test's
// name, so it has to be unique and made of letters and digits.
struct Flick {
    const char* name;
    float position, velocity;
};

class Motions : public testing::TestWithParam<Flick> {};

TEST_P(Motions, EndAtTheSamePlaceAtEveryFrameRate) {
    constexpr float Limit = 1000;
    std::vector<float> halfway, ends;
    for (const int rate : {30, 60, 120}) {
        ScrollMotion motion{GetParam().position, GetParam().velocity};
        // Four seconds at each rate, by which time the motion must have come to a full stop within
        // the range.
        for (int i = 0; i < 4 * rate; ++i) {
            // Taken before the step, so after 6, 12 and 24 steps, which is 0.2 seconds at each of
            // the rates 30, 60 and 120.
            if (i == rate / 5) halfway.push_back(motion.position);
            motion.Advance(1.f / float(rate), Limit);
        }
        EXPECT_EQ(motion.velocity, 0);
        EXPECT_GE(motion.position, 0);
        EXPECT_LE(motion.position, Limit);
        ends.push_back(motion.position);
    }
    for (int i = 1; i < 3; ++i) {
        EXPECT_NEAR(halfway[i], halfway[0], 3);
        EXPECT_NEAR(ends[i], ends[0], 3);
    }
}

INSTANTIATE_TEST_SUITE_P(, Motions,
                         testing::Values(Flick{"Glides", 200, 900}, Flick{"RunsIntoTheEnd", 800, 3000},
                                         Flick{"RunsIntoTheBeginning", 100, -4000},
                                         Flick{"PulledBeyondTheEnd", 1200, 0},
                                         Flick{"LetGoBeforeTheBeginning", -150, -500}),
                         [](auto& info) { return info.param.name; });

TEST_F(UiTest, ContentIsPulledBeyondItsEndsAndComesBack) {
    SceneObject& view = Add("View", *canvas, {0, 0}, {400, 400}).Owner();
    auto& scroll = view.AddComponent<ScrollView>();
    // The content covers -600 to 200 and the view -200 to 200, so their tops meet and the list is
    // at its beginning, where the normalised height is 1.
    Add("Content", view, {0, -200}, {400, 800});
    scroll.OnBeginDrag({});
    scroll.OnDrag({0, {0, -100}, {0, 0}, {0, -100}});
    const float pulled = scroll.NormalisedPosition().y;
    EXPECT_GT(pulled, 1.05f);
    // The content can travel 800 - 400 = 400. Following the finger fully would give 1 + 100 / 400
    // = 1.25, so a smaller value shows the resistance beyond the end.
    EXPECT_LT(pulled, 1.25f) << "less than the finger's way";
    scroll.OnEndDrag({});
    for (int i = 0; i < 120; ++i) UiSystem::Get().Update(1.f / 60);
    EXPECT_EQ(scroll.NormalisedPosition(), glm::vec2(0, 1));
    scroll.SetNormalisedPosition({0, 0});
    // At 0 the lower edge of the content meets that of the view.
    EXPECT_EQ(scroll.Content()->CanvasRect().min.y, -200);
}

TEST_F(UiTest, OfTwoFingersOnAListTheOneThatBeganLastMovesIt) {
    SceneObject& view = Add("View", *canvas, {0, 0}, {400, 400}).Owner();
    auto& scroll = view.AddComponent<ScrollView>();
    Add("Content", view, {0, -600}, {400, 1600});
    const auto place = [&] { return scroll.Content()->AnchoredPosition().y; };
    const float start = place();
    TouchEvent first{.finger = 1}, second{.finger = 2};
    scroll.OnBeginDrag(first);
    first.position.y = 300;
    scroll.OnDrag(first);
    scroll.OnBeginDrag(second);
    second.position.y = 10;
    scroll.OnDrag(second);
    first.position.y = 301;
    scroll.OnDrag(first);
    scroll.OnEndDrag(first);
    // The first finger moved the list by 300 and the second by 10. The step of the first to 301
    // came after the second had begun and counts for nothing, and lifting the first doesn't end
    // the drag of the second.
    EXPECT_EQ(place(), start + 310);
    second.position.y = 20;
    scroll.OnDrag(second);
    EXPECT_EQ(place(), start + 320);
}

TEST_F(UiTest, ARowOfThisFrameIsScrolledToWhileItsWindowStillGrows) {
    SceneObject& view = Add("View", *canvas, {0, 0}, {400, 400}).Owner();
    auto& scroll = view.AddComponent<ScrollView>();
    SceneObject& content = Add("Content", view, {0, 0}, {400, 0}).Owner();
    content.AddComponent<StackLayout>().SetFits(false, true);
    view.SetLocalScale(glm::vec3(0.5f));
    for (int i = 0; i < 10; ++i) Add("Row", content, {0, 0}, {400, 100});
    // The rows haven't been laid out yet and the view is at half its scale, so an offset worked
    // out now would be wrong. The wish has to be kept until Layout knows the real sizes.
    scroll.Show(*content.Children()[7]);
    view.SetLocalScale(glm::vec3(1));
    UiSystem::Get().Layout();
    // The row lies below the 400 units seen at first, so the list scrolls just far enough for the
    // row's lower edge to meet the view's.
    EXPECT_NEAR(content.Children()[7]->GetComponent<RectTransform>()->CanvasRect().min.y, -200, 0.01f);
}

TEST_F(UiTest, AListIsAsHighAsItsContentUntilItScrolls) {
    RectTransform& column = Add("Column", *canvas, {0, 0}, {400, 0});
    column.Owner().AddComponent<StackLayout>().SetFits(false, true);
    RectTransform& list = Add("List", column.Owner(), {0, 0}, {400, 0});
    list.Owner().AddComponent<ScrollView>();
    list.Owner().AddComponent<LayoutElement>().SetMost({0, 250});
    RectTransform& content = Add("Content", list.Owner(), {0, 0}, {400, 0});
    // Held by its upper edge, the content grows downwards.
    content.SetAnchors({{0, 1}, {1, 1}});
    content.SetPivot({0.5f, 1});
    auto& cells = content.Owner().AddComponent<GridLayout>();
    cells.SetCellSize({400, 100});
    cells.SetSpacing({0, 0});
    cells.SetFits(false, true);
    // One, two and three cells need 100, 200 and 300, and the last is cut to the 250 set as the
    // most. The tops must still meet then.
    for (const float height : {100, 200, 250}) {
        Add("Cell", content.Owner(), {}, {});
        UiSystem::Get().Layout();
        EXPECT_EQ(column.Size(), glm::vec2(400, height));
        EXPECT_EQ(content.CanvasRect().max.y, list.CanvasRect().max.y);
    }
}

TEST_F(UiTest, AScrollBarHidesWhenAllFitsButAFullProgressBarStays) {
    SceneObject& view = Add("View", *canvas, {0, 0}, {400, 400}).Owner();
    view.AddComponent<ScrollView>();
    RectTransform& content = Add("Content", view, {0, -200}, {400, 800});
    const auto addBar = [](SceneObject& parent) -> ScrollBar& {
        SceneObject& bar = Add("ScrollBar", parent, {0, 0}, {20, 400}).Owner();
        Add("Handle", bar, {0, 0}, {0, 0});
        return bar.AddComponent<ScrollBar>();
    };
    ScrollBar& bar = addBar(view);
    ScrollBar& progress = addBar(*canvas);
    // A length of 0 stands for a hidden handle.
    const auto handleLength = [](ScrollBar& of) {
        UiSystem::Get().Layout();
        SceneObject& handle = *of.Owner().Find("Handle");
        return handle.ActiveInHierarchy() ? handle.GetComponent<RectTransform>()->Size().y : 0;
    };
    // The view shows 400 of 800, so the handle takes half of the bar's 400. With content of 300
    // nothing is left to scroll and the handle goes.
    EXPECT_EQ(handleLength(bar), 200);
    content.SetSize({400, 300});
    EXPECT_EQ(handleLength(bar), 0);
    content.SetSize({400, 800});
    EXPECT_EQ(handleLength(bar), 200);
    progress.SetSize(0.25f);
    EXPECT_EQ(handleLength(progress), 100);
    // This bar belongs to no scroll view, so a full handle means a finished progress and stays.
    progress.SetSize(1);
    EXPECT_EQ(handleLength(progress), 400);
}

}  // namespace
}  // namespace engine
