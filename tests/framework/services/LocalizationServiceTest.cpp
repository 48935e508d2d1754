/*
 * Checks how texts are found by key and language, and what happens when a switch of language
 * fails. The service is built from a table and a starting language and puts a copy of the table in
 * the app folder, which LoadLanguage needs later. The fixture therefore chooses a temporary app
 * folder before any service exists, and captures the log to count the reports.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/core/GameError.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/TestContext.h"
#include "framework/services/LocalizationService.h"

namespace framework {
namespace {

using testing::ElementsAre;
namespace fs = std::filesystem;

// The table holds the awkward cases: a header with spaces and capitals, a quoted comma, an empty
// line, a row that ends early, a repeated key and a key in Cyrillic capitals. The description
// column isn't taken for a language.
constexpr const char* Table =
    "key, EN ,es,ru,description,x\n"
    "Hello,Hello {0},\"Hola, {0}\",Привет,a greeting,y\n"
    "\n"
    "lines,one\\ntwo\n"
    "hello,second,segundo,второй\n"
    "ЖУК,beetle,,жук\n";

struct LocalizationServiceTest : testing::Test {
    LocalizationServiceTest() { engine::AppFolder::Choose(folder.Path()); }
    engine::TemporaryFolder folder;
    CapturedLog log;
};

TEST_F(LocalizationServiceTest, FindsTextsHoweverKeysAndLanguagesAreWritten) {
    LocalizationService texts(Table, " Es ");
    EXPECT_THAT(texts.Supported(), ElementsAre("en", "es", "ru", "x"));
    // The key is trimmed and compared without case. Of the two rows for hello the first one
    // counts, so this isn't "segundo".
    EXPECT_EQ(texts.Localize(" HELLO ", "Ana"), "Hola, Ana");
    EXPECT_EQ(texts.Localize("  "), "");
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(texts.Localize("Lines"), "*lines*");  // the line ends before this language
    // An empty field counts as missing, just like a row that is too short: the key is shown
    // between stars and reported.
    EXPECT_EQ(texts.Localize("жук"), "*жук*");
    EXPECT_THAT(log.lines,
                ElementsAre("Localization key was not found: lines", "Localization key was not found: жук"));
    texts.LoadLanguage("en");
    // The table has a backslash and an n here, which become a real line break.
    EXPECT_EQ(texts.Localize("Lines"), "one\ntwo");
    EXPECT_EQ(texts.Localize("жук"), "beetle");
}

TEST_F(LocalizationServiceTest, ASecondTableKnowsTheNewKeys) {
    LocalizationService texts(Table, "en", "key,ru,en\nhello,Другой,Other\nnew,Новый,New\n");
    // The second table only adds keys, so hello keeps its text from the first. Its columns are
    // matched by header, as ru comes before en there.
    EXPECT_EQ(texts.Localize("hello", 1), "Hello 1");
    EXPECT_EQ(texts.Localize("new"), "New");
    texts.LoadLanguage("ru");
    EXPECT_EQ(texts.Localize("new"), "Новый");
    texts.LoadLanguage("es");
    // The second table has no Spanish column, so its keys are missing in that language.
    EXPECT_EQ(texts.Localize("new"), "*new*");
}

TEST_F(LocalizationServiceTest, TellsEachChangeOfLanguageOnce) {
    LocalizationService texts(Table, "en");
    int changes = 0;
    auto subscription = texts.LanguageChanged.Subscribe([&] { ++changes; });
    texts.LoadLanguage("EN");
    texts.LoadLanguage("Klingon");  // the first one, which is shown already
    EXPECT_EQ(changes, 0);
    texts.LoadLanguage("ru");
    EXPECT_EQ(changes, 1);
    EXPECT_THAT(log.lines, ElementsAre("Unsupported localization - Klingon"));
    // The header names no language, so there is nothing to show and the constructor throws.
    EXPECT_THROW(LocalizationService("key,a long note\n", "en"), engine::GameError);
}

TEST_F(LocalizationServiceTest, AFailedSwitchChangesNothing) {
    LocalizationService texts(Table, "en");
    const fs::path copy = folder.Path() / "Temp/locale";
    const auto size = fs::file_size(copy);
    // The copy is first cut short by five bytes and then emptied. Multiplying by zero keeps both
    // values of one type, as the braced list needs.
    for (const auto left : {size - 5, size * 0}) {
        fs::resize_file(copy, left);
        EXPECT_THROW(texts.LoadLanguage("es"), engine::GameError);
    }
    fs::remove(copy);
    EXPECT_THROW(texts.LoadLanguage("es"), engine::GameError);
    // The language and its texts may be replaced only after the new ones were read completely.
    EXPECT_EQ(texts.Current(), "en");
    EXPECT_EQ(texts.Localize("hello", 1), "Hello 1");
}

TEST_F(LocalizationServiceTest, WorksWithoutRoomForTheCopy) {
    // A plain file with the folder's name keeps the folder from being made. That costs one line in
    // the log, and switching still works.
    std::ofstream(folder.Path() / "Temp") << "a file where the folder should be";
    LocalizationService texts(Table, "en");
    EXPECT_EQ(log.lines.size(), 1u);
    texts.LoadLanguage("ru");
    EXPECT_EQ(texts.Localize("hello"), "Привет");
}

}  // namespace
}  // namespace framework
