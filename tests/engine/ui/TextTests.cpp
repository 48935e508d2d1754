#include <chrono>
#include <thread>

#include "UiTest.h"
#include "engine/core/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

namespace engine {
namespace {

// The characters, with '[' and ']' around those that have a colour of their own.
std::u32string Marked(std::string_view text) {
    std::vector<RichCharacter> characters;
    ParseRichText(text, characters);
    std::u32string marked;
    for (const RichCharacter& c : characters) {
        marked += c.colour ? std::u32string{U'[', c.character, U']'} : std::u32string{c.character};
    }
    return marked;
}

TEST(RichText, ColoursWhatTheTagsSayAndShowsTheRest) {
    EXPECT_EQ(Marked("a<color=red>b</color>c"), U"a[b]c");
    EXPECT_EQ(Marked("<color=#00ff00>a<color=#0000FF80>b</color>c</color>d"), U"[a][b][c]d");
    EXPECT_EQ(Marked("<color=nothing>a</color>"), U"<color=nothing>a</color>");
    EXPECT_EQ(Marked("1 < 2 <b>\n"), U"1 < 2 <b>\n");
    EXPECT_EQ(Marked("<color=lime>open"), U"[o][p][e][n]");
    EXPECT_EQ(Marked("Ещё ¿ção"), U"Ещё ¿ção");
    EXPECT_EQ(Marked("\xff\xd0"), U"\xfffd\xfffd");
}

TEST(Colours, AreReadByWordAndNumber) {
    EXPECT_EQ(ToHex(*ParseColour("#12abEF")), "#12ABEFFF");
    EXPECT_EQ(ToHex(*ParseColour("#12abef80")), "#12ABEF80");
    EXPECT_EQ(ToHex(*ParseColour("Lime")), "#00FF00FF");
    for (const char* wrong : {"", "#12", "#12abeg", "limes", "123456"})
        EXPECT_FALSE(ParseColour(wrong)) << wrong;
}

class Labels : public UiTest {
protected:
    Label& Make(glm::vec2 size, std::string_view text, float least = 0) {
        auto& label = Add("Label", *canvas, {0, 0}, size).Owner().AddComponent<Label>();
        TextLook look;
        look.size = 40;
        look.leastSize = least;
        label.SetLook(look);
        label.SetText(text);
        return label;
    }
};

TEST_F(Labels, WrapShrinkAndKeepTheirPreferredSize) {
    EXPECT_EQ(Make({1000, 200}, "one two three").LineCount(), 1u);
    EXPECT_EQ(Make({1000, 200}, "one\ntwo three").LineCount(), 2u);
    EXPECT_EQ(Make({120, 400}, "one two three").LineCount(), 3u);
    EXPECT_EQ(Make({1000, 200}, "one", 20).ShownSize(), 40);
    EXPECT_LT(Make({160, 50}, "Продолжить", 10).ShownSize(), 40);
    Label& label = Make({1000, 200}, "one two three");
    const float width = label.PreferredWidth();
    EXPECT_EQ(Make({width, 200}, "one two three").LineCount(), 1u);
    EXPECT_EQ(Make({width - 4, 200}, "one two three").LineCount(), 2u);
    EXPECT_GT(label.PreferredHeight(width - 4), label.PreferredHeight(width) * 1.5f);
}

TEST_F(Labels, AreDrawnWithoutAllocationOnceWarm) {
    Make({500, 200}, "Score <color=red>100</color>");
    UiSystem::Get().Draw();
    const CanvasBatch& batch = UiSystem::Get().Draw();
    const auto* vertices = batch.vertices.data();
    EXPECT_EQ(batch.commands.size(), 1u);
    EXPECT_EQ(UiSystem::Get().Draw().vertices.data(), vertices);
}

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
    Picture& far = add("wheel-lamps", {0, 3000});
    UiSystem::Get().SpreadUnpacking(true);
    UiSystem::Get().Draw();
    EXPECT_TRUE(IsUnpacked(small));
    EXPECT_FALSE(IsUnpacked(large));
    for (int i = 0; i < 2000 && !IsUnpacked(large); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        UiSystem::Get().Draw();
    }
    EXPECT_TRUE(IsUnpacked(large));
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
    UiSystem::Get().SpreadUnpacking(false);
    EXPECT_TRUE(IsUnpacked(*small));
    EXPECT_FALSE(IsUnpacked(*large));
}

TEST_F(UiTest, LargePicturesGoWhenNobodyHasShownThemForAWhileAndComeBack) {
    auto& picture = Add("Picture", *canvas, {0, 0}, {600, 600}).Owner().AddComponent<Picture>();
    picture.SetSprite("wheel-rim");
    const auto pass = [](int frames) {
        while (frames-- > 0) UiSystem::Get().Draw();
    };
    pass(3000);
    EXPECT_TRUE(IsUnpacked(picture)) << "it is being shown";
    picture.Owner().SetActive(false);
    pass(3000);
    EXPECT_FALSE(IsUnpacked(picture));
    picture.Owner().SetActive(true);
    pass(1);
    EXPECT_TRUE(IsUnpacked(picture));
}

TEST_F(UiTest, APictureThatCantBeReadAnyMoreHasAStandIn) {
    // A folder can be opened but not read, as a file on a failing disk.
    for (const char* file : {"/no/such/file", "/"}) {
        Sprite sprite = *UiSystem::Get().Sprites().Get("coin");
        std::ranges::fill(sprite.copies, SpriteCopy());
        sprite.file = file;
        EXPECT_TRUE(sprite.Place(1).page) << file;
    }
}

TEST_F(UiTest, WrongNamesAreReportedOnceAndHaveAStandIn) {
    int errors = 0;
    const auto listening =
        Log::Captured().Connect([&](const LogEntry& line) { errors += line.level == LogLevel::Error; });
    auto& picture = Add("Picture", *canvas, {0, 0}, {100, 100}).Owner().AddComponent<Picture>();
    for (int i = 0; i < 2; ++i) picture.SetSprite("../../secret");
    ASSERT_TRUE(picture.GetSprite());
    EXPECT_GT(picture.GetSprite()->size.x, 0);
    EXPECT_TRUE(UiSystem::Get().Fonts().Get("title"));
    EXPECT_TRUE(UiSystem::Get().Fonts().Get("no such font"));
    EXPECT_EQ(errors, 2);
}

}  // namespace
}  // namespace engine
