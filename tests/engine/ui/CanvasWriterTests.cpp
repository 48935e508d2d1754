/*
 * Tests that what lies beneath an opaque picture filling the canvas is left out of the drawing,
 * and that it returns as soon as the ground no longer hides everything. A table of changes is
 * applied one at a time, each undone before the next.
 */
#include <functional>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

TEST_F(UiTest, OnlyWhatAGroundHidesWhollyIsNotPainted) {
    Add("Below", *canvas, {0, 0}, {100, 100}).Owner().AddComponent<Picture>();
    auto& window = Add("Window", *canvas, {0, 0}, {1080, 1920});
    auto& group = window.Owner().AddComponent<CanvasGroup>();
    group.SetClipping(true);
    auto& ground = Add("Ground", window.Owner(), {0, 0}, {1080, 1920});
    auto& picture = ground.Owner().AddComponent<Picture>();
    const auto isPainted = [] {
        // The upper left corner of "Below" around the middle of the canvas. It was added first, so
        // when painted it supplies the first vertex.
        const glm::vec2 corner(1080 / 2 - 50, 1920 / 2 + 50);
        return UiSystem::Get().Draw().vertices[0].position == corner;
    };
    EXPECT_FALSE(isPainted());

    const auto turned = glm::angleAxis(0.01f, glm::vec3(0, 0, 1)),
               straight = glm::angleAxis(0.f, glm::vec3(0, 0, 1));
    // `back` must restore full cover, since the next case starts from there.
    const struct {
        const char* what;
        std::function<void()> change, back;
    } cases[] = {
        {"fading", [&] { group.SetAlpha(0.9f); }, [&] { group.SetAlpha(1); }},
        {"clear",
         [&] {
             picture.SetTint({1, 1, 1, 0.9f});
         },
         [&] { picture.SetTint(Colour(1)); }},
        {"clear below",
         [&] {
             // A lower tint of all zeros, as set back below, leaves the ground opaque.
             picture.SetLowerTint({1, 1, 1, 0.9f});
         },
         [&] { picture.SetLowerTint(Colour(0)); }},
        {"small",
         [&] {
             // The ground still covers all of "Below", yet that is painted: the ground has to fill
             // the whole canvas, not just hide the picture.
             ground.SetSize({1080, 1900});
         },
         [&] {
             ground.SetSize({1080, 1920});
         }},
        {"aside",
         [&] {
             ground.SetAnchoredPosition({9, 0});
         },
         [&] {
             ground.SetAnchoredPosition({0, 0});
         }},
        {"cut off",
         [&] {
             // The ground keeps its size, but the clipping window now cuts it.
             window.SetSize({1000, 1920});
         },
         [&] {
             window.SetSize({1080, 1920});
         }},
        {"turned", [&] { ground.Owner().SetLocalRotation(turned); },
         [&] { ground.Owner().SetLocalRotation(straight); }},
    };
    for (const auto& each : cases) {
        each.change();
        EXPECT_TRUE(isPainted()) << each.what;
        each.back();
        EXPECT_FALSE(isPainted()) << each.what;
    }
}

}  // namespace
}  // namespace engine
