/*
 * Tests where rectangles end up: by anchors, pivot and margin, after a move or a change of parent,
 * on canvases for windows of different shapes, and inside stacks and grids. The tests add
 * rectangles to the fixture's canvas, run UiSystem's Layout() where places depend on it, and
 * compare with numbers worked out by hand. Coordinates start at the middle of the canvas and y
 * points up.
 */
#include "UiTest.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {
namespace {

// The margin is given as left, top, right, bottom. With {10, 20, 30, 40} in the 400 × 200 parent,
// the left edge is -200 + 10 = -190, the top 100 - 20 = 80, the right 200 - 30 = 170 and the
// bottom -100 + 40 = -60.
struct RectCase {
    const char* name;
    const char* anchors;
    glm::vec2 pivot;
    glm::vec4 margin;
    glm::vec2 position, size;
    Rect wanted;  // in a parent of 400 × 200 around the origin
};

class Rectangles : public UiTest, public testing::WithParamInterface<RectCase> {};

TEST_P(Rectangles, FollowAnchorsPivotMarginAndSize) {
    const RectCase& c = GetParam();
    RectTransform& parent = Add("Parent", *canvas, {0, 0}, {400, 200});
    auto& rect = SceneObject::Create("Child", &parent.Owner())->AddComponent<RectTransform>();
    // The text is dereferenced without a check, so a case must name anchors that can be parsed.
    rect.SetAnchors(*Anchors::Parse(c.anchors));
    rect.SetPivot(c.pivot);
    rect.SetMargin(c.margin);
    rect.SetSizeDelta(c.size);
    rect.SetAnchoredPosition(c.position);
    const Rect found = rect.CanvasRect();
    EXPECT_EQ(found.min, c.wanted.min);
    EXPECT_EQ(found.max, c.wanted.max);
}

// "TopLeftByItsCorner" starts at the parent's corner (-200, 100). The position {10, -20} puts its
// own corner at (-190, 80), and the size of 100 × 50 extends right and down from there.
// "AsWideAsTheParent" takes its width from the parent less the margins, 400 - 20 = 380, and only
// its height from the size.
INSTANTIATE_TEST_SUITE_P(
    , Rectangles,
    testing::Values(
        RectCase{"Middle", "middle", {0.5f, 0.5f}, {}, {10, 20}, {100, 50}, {{-40, -5}, {60, 45}}},
        RectCase{"TopLeftByItsCorner", "top left", {0, 1}, {}, {10, -20}, {100, 50}, {{-190, 30}, {-90, 80}}},
        RectCase{"Filling", "fill", {0.5f, 0.5f}, {}, {0, 0}, {0, 0}, {{-200, -100}, {200, 100}}},
        RectCase{
            "FillingWithMargin", "fill", {0, 0}, {10, 20, 30, 40}, {0, 0}, {0, 0}, {{-190, -60}, {170, 80}}},
        RectCase{"AsWideAsTheParent",
                 "fill-x bottom",
                 {0.5f, 0},
                 {10, 0, 10, 0},
                 {0, 5},
                 {0, 50},
                 {{-190, -95}, {190, -45}}},
        RectCase{"QuarterByNumbers", "0.5 0.5 1 1", {0.5f, 0.5f}, {}, {0, 0}, {0, 0}, {{0, 0}, {200, 100}}}),
    [](auto& info) { return info.param.name; });

TEST_F(UiTest, MovingTheSceneObjectMovesTheAnchoredPosition) {
    RectTransform& rect = Add("Child", *canvas, {10, 20}, {100, 50});
    rect.SetAnchors({{0, 1}, {0, 1}});
    rect.Owner().SetLocalPosition({0, 0, 0});
    // Measured from the upper left corner at (-540, 960), the middle of the canvas is at (540,
    // -960).
    EXPECT_EQ(rect.AnchoredPosition(), glm::vec2(540, -960));
    // The canvas grows to 2400, so its top moves to 1200, and 960 below that is 240.
    UiSystem::Get().SetWindow({1080, 2400});
    UiSystem::Get().Layout();
    EXPECT_EQ(rect.Owner().LocalPosition(), glm::vec3(0, 240, 0)) << "it holds on to the top";
}

TEST_F(UiTest, KeepsItsPlaceOnTheCanvasUnderANewParent) {
    RectTransform& from = Add("From", *canvas, {300, 0}, {100, 100});
    RectTransform& to = Add("To", *canvas, {-200, 100}, {400, 400});
    RectTransform& rect = Add("Child", from.Owner(), {10, 20}, {50, 50});
    // Anchored to the parent's lower left corner, which lies elsewhere in "To". The anchored
    // position has to be recomputed for the child to stay in place.
    rect.SetAnchors({{0, 0}, {0, 0}});
    const Rect before = rect.CanvasRect();
    rect.Owner().SetParent(&to.Owner());
    UiSystem::Get().Layout();
    EXPECT_EQ(rect.CanvasRect().min, before.min);
}

// The reference area is never cut off; what is more goes to the longer side.
TEST_F(UiTest, CanvasHoldsTheReferenceAreaInEveryWindow) {
    // The scale is the smaller of the two ratios to 1080 × 1920. For 1536 × 2048 these are 1.42
    // and 1.07, so the canvas is 2048 / 1.07 = 1920 high and 1440 wide.
    const struct {
        glm::ivec2 window;
        glm::vec2 canvas;
    } cases[] = {{{1080, 1920}, {1080, 1920}},
                 {{720, 1280}, {1080, 1920}},
                 {{1536, 2048}, {1440, 1920}},
                 {{1080, 2400}, {1080, 2400}},
                 {{1920, 1080}, {3413.333f, 1920}}};
    for (const auto& c : cases) {
        UiSystem::Get().SetWindow(c.window);
        EXPECT_LT(glm::distance(UiSystem::Get().CanvasSize(), c.canvas), 0.01f)
            << c.window.x << " " << c.window.y;
        // Converting a point to the canvas and back must give the same point.
        EXPECT_LT(glm::distance(UiSystem::Get().ToWindow(UiSystem::Get().ToCanvas({100, 50})), {100, 50}),
                  0.01f);
    }
}

class Stacks : public UiTest {
protected:
    // Sets `group`, which Places() reads, so it has to be called first.
    StackLayout& Make(glm::vec2 size, bool vertical) {
        group = &Add("Group", *canvas, {0, 0}, size).Owner().AddComponent<StackLayout>();
        group->SetVertical(vertical);
        group->SetSpacing({10, 10});
        return *group;
    }
    // Middles of the children.
    std::vector<glm::vec2> Places() {
        // Lays out first, so changes made since the last call are included. Inactive children are
        // left out of the result.
        UiSystem::Get().Layout();
        std::vector<glm::vec2> places;
        for (auto& child : group->Owner().Children()) {
            if (child->ActiveSelf())
                places.push_back(child->GetComponent<RectTransform>()->CanvasRect().Centre());
        }
        return places;
    }
    StackLayout* group = nullptr;
};

TEST_F(Stacks, PlaceActiveChildrenInSiblingOrder) {
    SceneObject& parent = Make({300, 100}, false).Owner();
    Add("A", parent, {}, {50, 50});
    RectTransform& hidden = Add("B", parent, {}, {50, 50});
    Add("C", parent, {}, {90, 50});
    hidden.Owner().SetActive(false);
    // 50 + 10 + 90 = 150 are centred around 0, so "A" spans -75 to -25 and "C" -15 to 75. The
    // hidden child leaves no gap, not even its spacing.
    EXPECT_THAT(Places(), testing::ElementsAre(glm::vec2(-50, 0), glm::vec2(30, 0)));
    hidden.Owner().SetActive(true);
    hidden.Owner().SetSiblingIndex(0);
    EXPECT_THAT(Places(), testing::ElementsAre(glm::vec2(-80, 0), glm::vec2(-20, 0), glm::vec2(60, 0)));
}

TEST_F(Stacks, GrowingChildTakesTheRoomThatIsLeft) {
    SceneObject& parent = Make({300, 200}, true).Owner();
    group->SetStretches(true);
    group->SetPadding({20, 10, 20, 10});
    Add("A", parent, {}, {50, 50});
    RectTransform& growing = Add("B", parent, {}, {50, 20});
    growing.Owner().AddComponent<LayoutElement>().SetGrowth(1);
    Places();
    // The padding leaves 260 × 180. "A" takes 50 of the height and the spacing 10, so 120 remain.
    // Stretching gives the full width.
    EXPECT_EQ(growing.Size(), glm::vec2(260, 120));
}

TEST_F(Stacks, LeaveAChildWhereCodeMovedItUntilTheLayoutChanges) {
    SceneObject& parent = Make({300, 100}, false).Owner();
    RectTransform& child = Add("A", parent, {}, {50, 50});
    Places();
    // Places() runs the layout again, but nothing in the group has changed, so the child stays.
    // Adding "B" arranges both anew.
    child.Owner().SetLocalPosition({77, 0, 0});
    EXPECT_THAT(Places(), testing::ElementsAre(glm::vec2(77, 0)));
    Add("B", parent, {}, {50, 50});
    EXPECT_THAT(Places(), testing::ElementsAre(glm::vec2(-30, 0), glm::vec2(30, 0)));
}

TEST_F(UiTest, GridBreaksIntoRowsAndGrowsWithThem) {
    RectTransform& rect = Add("Grid", *canvas, {0, 0}, {340, 10});
    auto& grid = rect.Owner().AddComponent<GridLayout>();
    grid.SetCellSize({100, 100});
    grid.SetSpacing({10, 10});
    grid.SetAlignment({0, 0});
    // Only the height follows the content; the width stays 340 and decides where rows break.
    grid.SetFits(false, true);
    for (int i = 0; i < 4; ++i) Add("Cell", rect.Owner(), {}, {});
    UiSystem::Get().Layout();
    // Three cells with their spacing take 320 of the 340, and a fourth would need 430. That makes
    // two rows: 100 + 10 + 100 = 210.
    EXPECT_EQ(rect.Size(), glm::vec2(340, 210));
    const auto* last = rect.Owner().Children().back()->GetComponent<RectTransform>();
    EXPECT_EQ(last->CanvasRect().min, glm::vec2(-170, -105));
}

}  // namespace
}  // namespace engine
