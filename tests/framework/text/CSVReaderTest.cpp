/*
 * Splits lines into fields and a text into lines, and checks the results field by field.
 */
#include <gmock/gmock.h>

#include "framework/text/CSVReader.h"

using framework::CSVReader;
using testing::ElementsAre;

TEST(CSVReader, SplitsFieldsAtSeparatorsOutsideQuotes) {
    const struct {
        const char* line;
        std::vector<std::string> fields;
    } cases[] = {
        {R"(a,"b,c",d)", {"a", "b,c", "d"}},
        {R"(x,"")", {"x", ""}},
        {"", {""}},
        {" a ,", {" a ", ""}},
        {R"("say ""yes""",n)", {R"(say ""yes)", "n"}},
        {R"("open,a)", {"open,a"}},
    };
    // Split works on the line it is given, so the header here plays no part. Quotes around a field
    // are dropped, doubled ones inside it stay, and an unclosed quote runs to the end.
    const CSVReader reader("h", ',');
    for (const auto& c : cases) EXPECT_EQ(reader.Split(c.line), c.fields) << c.line;
}

TEST(CSVReader, ReadsLinesWithAnyLineEnd) {
    CSVReader reader("id;en\r\na;1\rb;2\n\nc;3", ';');
    EXPECT_THAT(reader.Headers(), ElementsAre("id", "en"));
    std::vector<std::string> first;
    while (reader.ReadLine()) first.push_back(reader.Line()[0]);
    // An empty line gives one empty field, so reading field 0 is valid for each line. After the
    // end the last line is still there.
    EXPECT_THAT(first, ElementsAre("a", "b", "", "c"));
    EXPECT_THAT(reader.Line(), ElementsAre("c", "3"));
}
