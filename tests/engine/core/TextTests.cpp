#include <gtest/gtest.h>

#include "engine/core/Format.h"
#include "engine/core/GameError.h"
#include "engine/core/Text.h"

namespace {

using namespace engine;

TEST(Text, SixteenBitUnitsThereAndBack) {
    const std::string text = "aé€😀\x7F";
    EXPECT_EQ(ToUtf16(text), u"aé€😀\x7F");
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    const char16_t halves[] = {0xDE00, 'a', 0xD83D};
    EXPECT_EQ(FromUtf16({halves, 3}), "\uFFFDa\uFFFD");
}

TEST(Text, MendsBrokenBytes) {
    const std::pair<std::string, std::string> cases[] = {
        {"sound é€😀", "sound é€😀"},
        {"cut \xE2\x82", "cut \uFFFD\uFFFD"},
        {"long form \xC0\xAF", "long form \uFFFD\uFFFD"},
        {"\xE0\x80\x80", "\uFFFD\uFFFD\uFFFD"},
        {"half a pair \xED\xA0\x80", "half a pair \uFFFD\uFFFD\uFFFD"},
        {"too far \xF4\x90\x80\x80", "too far \uFFFD\uFFFD\uFFFD\uFFFD"},
        {"\xE2"
         "a",
         "\uFFFDa"},
    };
    for (auto& [text, mended] : cases) {
        EXPECT_EQ(MendUtf8(text), mended);
        EXPECT_EQ(IsUtf8(text), text == mended) << mended;
    }
}

TEST(Text, LowerCaseOfAllOurLanguages) {
    EXPECT_EQ(ToLower("ABZ[ 1"), "abz[ 1");
    EXPECT_EQ(ToLower("ÀÇÉÑÕÖ×ØÞß÷"), "àçéñõö×øþß÷");
    EXPECT_EQ(ToLower("ĀĞŁŃŒŠŸŻŽſ"), "āğłńœšÿżžſ");
    EXPECT_EQ(ToLower("ИСТИНА ЁЖЯ ЄІЇҐ"), "истина ёжя єіїґ");
    EXPECT_EQ(ToLower("ΆΈΉΊΌΎΏΑΩΫ"), "άέήίόύώαωϋ");
}

TEST(Text, Trims) {
    EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
}

TEST(Format, FillsPlaceholders) {
    EXPECT_EQ(Format("{1} of {0}, {{{1}}}", 7, "x"), "x of 7, {x}");
    EXPECT_EQ(Format("{0} {1} {2} {3}", 0.5f, 2.0f, 0.1f + 0.2f, 1234567890123), "0.5 2 0.3 1234567890123");
    EXPECT_EQ(Format("{0} {1}", 1e20f, 0.1 + 0.2), "1E+20 0.3");
    EXPECT_EQ(Format("{0:0.00} {1:0.00} {2:00}", 2.675, -0.004, 7.5f), "2.68 0.00 08");
    EXPECT_EQ(Format("{0:0.00}", Decimal::Parse("4.9").value()), "4.90");
    EXPECT_EQ(Format("{0}", "{1}"), "{1}");
}

TEST(Format, WritesNumbersAsAsked) {
    const struct {
        const char* format;
        double number;
        const char* text;
    } cases[] = {
        {"{0:0.#}", 2.0, "2"},
        {"{0:0.#}", 2.25, "2.3"},
        {"{0:0.0##}", 2.0, "2.0"},
        {"{0:0.0##}", -2.34567, "-2.346"},
        {"{0:N0}", 999, "999"},
        {"{0:N0}", -1234567.5, "-1,234,568"},
        {"{0:n}", 1234, "1,234.00"},
        {"{0:#,##0.#}", 123456.78, "123,456.8"},
        {"{0:F1}", 1234.56, "1234.6"},
        {"{0:D3}", 7, "007"},
        {"{0,5}|", 42, "   42|"},
        {"{0,-5}|", 42, "42   |"},
        {"{0,2}|", 1234, "1234|"},
        {"{0,8:N1}", 1234, " 1,234.0"},
        // Nobody knows these: the plain number.
        {"{0:x}", 1234.5, "1234.5"},
        {"{0:0.0.0}", 1234.5, "1234.5"},
        {"{0:0,}", 1234.5, "1234.5"},
        {"{0:N-1}", 1234.5, "1234.5"},
        {"{0:0 coins}", 1234.5, "1234.5"},
        {"{0,wide}", 1234.5, "1234.5"},
        {"{0,2000000000}", 1234.5, "1234.5"},
        {"{0,-2147483648}", 1234.5, "1234.5"},
    };
    for (const auto& [format, number, text] : cases) EXPECT_EQ(Format(format, number), text) << format;
    EXPECT_EQ(Format("{0,4}|{0,-4:0.0}|", "ёж"), "  ёж|ёж  |");
}

TEST(Format, RefusesMalformedTexts) {
    for (const char* format : {"{", "}", "{0", "{}", "{x}", "{2}", "{-1}", "{0}}", "{ 0}"}) {
        EXPECT_THROW(Format(format, 1, 2), GameError) << format;
    }
}

}  // namespace
