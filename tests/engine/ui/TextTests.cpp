/*
 * Checks the reading of rich text and colours as plain functions, then how labels wrap, shrink and
 * are drawn. Marked turns parsed characters back into a string, so one comparison covers both the
 * characters and which of them are coloured.
 */
#include "UiTest.h"
#include "engine/ui/Label.h"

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
    // Colours nest: the first closing tag returns to the outer colour, so c is still coloured, and
    // the second ends that too.
    EXPECT_EQ(Marked("<color=#00ff00>a<color=#0000FF80>b</color>c</color>d"), U"[a][b][c]d");
    // A tag with an unknown colour is shown as text, and so is the closing tag that belongs to it.
    EXPECT_EQ(Marked("<color=nothing>a</color>"), U"<color=nothing>a</color>");
    EXPECT_EQ(Marked("1 < 2 <b>\n"), U"1 < 2 <b>\n");
    EXPECT_EQ(Marked("<color=lime>open"), U"[o][p][e][n]");
    EXPECT_EQ(Marked("Ещё ¿ção"), U"Ещё ¿ção");
    // Neither byte is valid UTF-8 here, the second being a beginning without its continuation.
    // Each becomes one replacement character.
    EXPECT_EQ(Marked("\xff\xd0"), U"\xfffd\xfffd");
}

TEST(Colours, AreReadByWordAndNumber) {
    // Six digits leave the opacity out, which then is full.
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
    // A single word can't be wrapped, so it has to shrink below 40.
    EXPECT_LT(Make({160, 50}, "Продолжить", 10).ShownSize(), 40);
    Label& label = Make({1000, 200}, "one two three");
    const float width = label.PreferredWidth();
    EXPECT_EQ(Make({width, 200}, "one two three").LineCount(), 1u);
    // Slightly less than the preferred width already breaks the line, so that width is no larger
    // than needed.
    EXPECT_EQ(Make({width - 4, 200}, "one two three").LineCount(), 2u);
    EXPECT_GT(label.PreferredHeight(width - 4), label.PreferredHeight(width) * 1.5f);
}

TEST_F(Labels, AreDrawnWithoutAllocationOnceWarm) {
    Make({500, 200}, "Score <color=red>100</color>");
    UiSystem::Get().Draw();
    const CanvasBatch& batch = UiSystem::Get().Draw();
    const auto* vertices = batch.vertices.data();
    EXPECT_EQ(batch.commands.size(), 1u);
    // The same address means that the vertices were written into the memory of the frame before.
    EXPECT_EQ(UiSystem::Get().Draw().vertices.data(), vertices);
}

}  // namespace
}  // namespace engine
