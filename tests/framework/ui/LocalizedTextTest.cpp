/*
 * Checks that labels show the text of their key in the present language. A key comes from the
 * markup, marked with @, or from Localize, and the label is filled again when a service is
 * injected or its language changes.
 */
#include "engine/storage/AppFolder.h"
#include "engine/ui/Label.h"
#include "framework/SceneTest.h"
#include "framework/services/LocalizationService.h"
#include "framework/services/LocalizationServiceProvider.h"
#include "framework/ui/LocalizedText.h"

namespace framework {
namespace {

struct LocalizedTextTest : SceneTest {
    LocalizedTextTest() { engine::AppFolder::Choose(folder.Path()); }
    // The provider is shared by all tests, so the service is taken out again before the next one.
    ~LocalizedTextTest() override { LocalizationServiceProvider::Inject(nullptr); }
};

TEST_F(LocalizedTextTest, LabelsFollowTheLanguage) {
    const auto* written = Instantiate(R"(<text text="@Level" args="7;;8"/>)")->GetComponent<engine::Label>();
    auto* set = Instantiate("<text/>")->GetComponent<engine::Label>();
    const auto* plain = Instantiate(R"(<text text="100"/>)")->GetComponent<engine::Label>();
    EXPECT_EQ(written->Text(), "@Level");
    const auto texts =
        std::make_shared<LocalizationService>("key,en,es\nlevel,L{0}/{1},N{0}-{1}\nbad,{0,{1}\n", "en");
    LocalizationServiceProvider::Inject(texts);
    // The label was made before there was a service and catches up on injection. The empty
    // argument in "7;;8" is skipped, which leaves 7 and 8.
    EXPECT_EQ(written->Text(), "L7/8");
    Localize(*set, "level", std::string("a"), 2);
    EXPECT_EQ(set->Text(), "La/2");
    texts->LoadLanguage("es");
    EXPECT_EQ(written->Text(), "N7-8");
    EXPECT_EQ(set->Text(), "Na-2");
    EXPECT_EQ(plain->Text(), "100");
    Localize(*set, "level");  // the arguments are missing: the text stays as the table has it
    EXPECT_EQ(set->Text(), "N{0}-{1}");
    texts->LoadLanguage("en");
    Localize(*set, "bad", 1);
    // The comma splits this row, so the English text is "{0". That can't be formatted, and the key
    // is shown instead.
    EXPECT_EQ(set->Text(), "bad");
    Localize(*set, "");
    EXPECT_EQ(set->Text(), "");
}

TEST_F(LocalizedTextTest, AMissingTextIsReportedOnce) {
    LocalizationServiceProvider::Inject(std::make_shared<LocalizationService>("key,en\na,b\n", "en"));
    Localize(*Instantiate("<text/>")->GetComponent<engine::Label>(), "gone");
    EXPECT_THAT(log.lines, testing::ElementsAre("Localization key was not found: gone"));
}

}  // namespace
}  // namespace framework
