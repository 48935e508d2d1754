/*
 * Checks when a sprite's pixels get a place on a texture page, when they lose it and what is shown
 * if they can't be read. The tests put pictures on the canvas and call Draw by hand, because
 * drawing is what asks for pixels and lets time pass in frames. Whether unpacking is spread over
 * time is a switch on the one shared UiSystem, so a test that turns it on turns it off again
 * before it ends.
 */
#include <chrono>
#include <thread>

#include "UiTest.h"
#include "engine/core/Log.h"
#include "engine/ui/Picture.h"

namespace engine {
namespace {

// One copy with a page is enough. The picture must have a sprite already, as the pointer isn't
// checked.
bool IsUnpacked(const Picture& picture) {
    return std::ranges::any_of(picture.GetSprite()->copies,
                               [](auto& copy) { return copy.place.page != nullptr; });
}

TEST_F(UiTest, PicturesAreUnpackedWhenTheyAreSeenAndLargeOnesBesideTheMainThread) {
    const auto add = [this](const char* sprite, glm::vec2 at) -> Picture& {
        auto& picture = Add(sprite, *canvas, at, {600, 600}).Owner().AddComponent<Picture>();
        picture.SetSprite(sprite);
        return picture;
    };
    const Picture &small = add("coin", {0, 0}), &large = add("road", {0, 0});
    // The canvas ends 960 above its middle and this picture covers 2700 to 3300, so it is out of
    // sight.
    Picture& far = add("wheel-lamps", {0, 3000});
    UiSystem::Get().SpreadUnpacking(true);
    UiSystem::Get().Draw();
    EXPECT_TRUE(IsUnpacked(small));
    EXPECT_FALSE(IsUnpacked(large));
    // Waits at most 2000 × 5 ms, about 10 seconds plus the drawing, and stops as soon as a copy
    // has its page.
    for (int i = 0; i < 2000 && !IsUnpacked(large); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        UiSystem::Get().Draw();
    }
    EXPECT_TRUE(IsUnpacked(large));
    // Without spreading, a picture in sight is unpacked within Draw. That the far one still has no
    // page is therefore due to its place and not to work that is waiting.
    UiSystem::Get().SpreadUnpacking(false);
    UiSystem::Get().Draw();
    EXPECT_FALSE(IsUnpacked(far));
    far.Transform().SetAnchoredPosition({0, 0});
    UiSystem::Get().Draw();
    EXPECT_TRUE(IsUnpacked(far));
}

TEST_F(UiTest, SmallPicturesDontWaitForLargeOnes) {
    const auto add = [this](const char* sprite) -> const Picture& {
        auto& picture = Add(sprite, *canvas, {0, 0}, {1000, 1000}).Owner().AddComponent<Picture>();
        picture.SetSprite(sprite);
        return picture;
    };
    // Only the last picture of each kind is kept: the small one is asked for after all 14 large
    // ones and must still be ready before the last of them.
    const Picture* large = nullptr;
    for (const char* sprite : {"backdrop", "valley", "rays", "hills", "night", "witch", "lantern", "devil",
                               "angel", "croakwater", "undercroft", "hushpass", "snuffery", "cinders"}) {
        large = &add(sprite);
    }
    const Picture* small = nullptr;
    for (const char* sprite : {"gem", "tent", "scroll", "beer", "cart", "bow", "energy", "hourglass"})
        small = &add(sprite);
    UiSystem::Get().SpreadUnpacking(true);
    for (int i = 0; i < 500 && !IsUnpacked(*small); ++i) {
        UiSystem::Get().Draw();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    // No Draw may come between this line and the checks, as it would unpack the large picture at
    // once.
    UiSystem::Get().SpreadUnpacking(false);
    EXPECT_TRUE(IsUnpacked(*small));
    EXPECT_FALSE(IsUnpacked(*large));
}

TEST_F(UiTest, WhatDoesntFadeInAppearsWithAllItsPictures) {
    UiSystem& ui = UiSystem::Get();
    ui.SpreadUnpacking(true);
    const std::size_t before = ui.Draw().vertices.size();
    for (const char* sprite : {"coin", "valley"})  // the first one is there at once
        Add(sprite, *canvas, {0, 0}, {600, 600}).Owner().AddComponent<Picture>().SetSprite(sprite);
    ui.AwaitPictures();
    std::size_t now = before;
    // The number of vertices must stay as it was until both pictures are ready. The loop ends at
    // the first change, or after 25 × 200 ms.
    for (int i = 0; i < 25 && now == before; ++i) {
        now = ui.Draw().vertices.size();
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
    }
    ui.SpreadUnpacking(false);
    // This Draw has everything unpacked. Had one picture appeared alone, the first change would
    // have given a smaller number than this.
    EXPECT_EQ(now, ui.Draw().vertices.size());
    EXPECT_NE(now, before);
}

TEST_F(UiTest, LargePicturesGoWhenNobodyHasShownThemForAWhileAndComeBack) {
    auto& picture = Add("Picture", *canvas, {0, 0}, {600, 600}).Owner().AddComponent<Picture>();
    picture.SetSprite("wheel-rim");
    const auto pass = [](int frames) {
        while (frames-- > 0) UiSystem::Get().Draw();
    };
    pass(3000);
    EXPECT_TRUE(IsUnpacked(picture)) << "it is being shown";
    // A weak pointer tells whether the texture still exists without keeping it alive itself.
    std::weak_ptr<Texture> texture;
    for (const auto& copy : picture.GetSprite()->copies) {
        if (copy.large) texture = copy.large;
    }
    EXPECT_FALSE(texture.expired());
    picture.Owner().SetActive(false);
    UiSystem::Get().AwaitPictures();
    pass(3000);
    EXPECT_FALSE(IsUnpacked(picture));
    EXPECT_TRUE(texture.expired());
    picture.Owner().SetActive(true);
    pass(1);
    EXPECT_TRUE(IsUnpacked(picture));
}

TEST_F(UiTest, APictureThatCantBeReadAnyMoreHasAStandIn) {
    // A folder can be opened but not read, as a file on a failing disk.
    for (const char* file : {"/no/such/file", "/"}) {
        // This is a copy, so emptying it leaves the shared sprite as it is. With no copies left,
        // Place has to go back to the file.
        Sprite sprite = *UiSystem::Get().Sprites().Get("coin");
        std::ranges::fill(sprite.copies, SpriteCopy());
        sprite.file = file;
        EXPECT_TRUE(sprite.Place(1).page) << file;
    }
}

TEST_F(UiTest, WrongNamesAreReportedOnceAndHaveAStandIn) {
    // Repeated runs in one process get names with a new number, so their errors are reported
    // again.
    static int runs = 0;  // what an earlier one has reported is quiet
    const std::string number = std::to_string(++runs);
    int errors = 0;
    const auto listening =
        Log::Captured().Connect([&](const LogEntry& line) { errors += line.level == LogLevel::Error; });
    auto& picture = Add("Picture", *canvas, {0, 0}, {100, 100}).Owner().AddComponent<Picture>();
    for (int i = 0; i < 2; ++i) picture.SetSprite("../../secret" + number);
    ASSERT_TRUE(picture.GetSprite());
    EXPECT_GT(picture.GetSprite()->size.x, 0);
    EXPECT_TRUE(UiSystem::Get().Fonts().Get("title"));
    EXPECT_TRUE(UiSystem::Get().Fonts().Get("no such font" + number));
    // One error is for the sprite, though it was set twice, and one for the unknown font. The font
    // "title" exists and adds none.
    EXPECT_EQ(errors, 2);
}

}  // namespace
}  // namespace engine
