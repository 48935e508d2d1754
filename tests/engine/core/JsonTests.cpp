/*
 * Reads and writes described types as JSON and checks the values, the exact text and the messages.
 * Small enums and structs are registered through the DESCRIBE macros, or by hand for Colour, and
 * Shelf gathers fields of many kinds so that one text can exercise them together. ReadJson comes
 * in two forms here: one returns a value and throws GameError, the other fills a given object and
 * reports unknown enum names to a callback while it reads on.
 */
#include <gtest/gtest.h>

#include <bit>
#include <cmath>
#include <cstdlib>
#include <random>

#include "engine/core/Describe.h"
#include "engine/core/GameError.h"
#include "engine/core/Json.h"
#include "engine/core/OrderedMap.h"

namespace {

using engine::OrderedMap;
using engine::ReadJson;
using engine::WriteJson;

// The values leave gaps on purpose of use below: 5 is read as Epic, while 4 has no name.
enum class Rarity { Common, Great = 2, Epic = 5 };
DESCRIBE_ENUM(Rarity, Common, Great, Epic)

enum class Target { None = 0, Flying = 1, Melee = 4, Boss = 32 };
DESCRIBE_FLAGS(Target, None, Flying, Melee, Boss)

struct Item {
    // The defaults differ from empty and zero, so a field that was missing can be told from one
    // that was null.
    std::string Name = "fist";
    Rarity Grade = Rarity::Great;
    int32_t Level = 1;
};
DESCRIBE(Item, Name, Grade, Level)

// Written and read as a text.
struct Colour {
    int32_t red = 0;
};
std::string WriteColour(const Colour& colour) { return "red " + std::to_string(colour.red); }
// Skips the four characters of "red ". A text shorter than that makes substr throw.
void ReadColour(Colour& colour, const std::string& text) { colour.red = std::stoi(text.substr(4)); }
const engine::TypeInfo& DescribeType(engine::Tag<Colour>) {
    // Static, because the caller gets a reference that must outlive the call.
    static constexpr auto info = engine::MakeForm<Colour, WriteColour, ReadColour>("colour");
    return info;
}

struct Shelf {
    bool Open = false;
    int64_t Since = 0;
    float Weight = 0;
    double Exact = 0;
    Target Targets = Target::None;
    std::optional<Item> Best;
    std::vector<Item> Items;
    std::vector<std::optional<int32_t>> Gaps;
    OrderedMap<std::string, Item> ByName;
    OrderedMap<int32_t, std::string> ByLevel;
    OrderedMap<Rarity, float> ByGrade;
    std::optional<Colour> Paint;
    // A vector may be declared while Shelf is still incomplete, which lets shelves nest.
    std::vector<Shelf> Inner;
};
DESCRIBE(Shelf, Open, Since, Weight, Exact, Targets, Best, Items, Gaps, ByName, ByLevel, ByGrade, Paint,
         Inner)

struct Shop : Item {
    std::vector<int32_t> Prices;
    int32_t Sum = 0;
    void Derive() {
        // Starts from zero so that deriving again doesn't add to the old sum.
        Sum = 0;
        for (int32_t price : Prices) Sum += price;
    }
};
// Sum is left out, so it is neither read nor written and comes from Derive alone.
DESCRIBE_DERIVED(Shop, Item, Prices)

const std::string everything =
    R"({"Open":true,"Since":9223372036854775807,"Weight":0.1,"Exact":0.30000000000000004,)"
    R"("Targets":"Flying, Boss","Best":{"Name":"\"\\\n\u0001é","Grade":"Epic","Level":-3},)"
    R"("Items":[{"Name":"","Grade":"Common","Level":0}],"Gaps":[1,null,2],)"
    R"("ByName":{"z":{"Name":"z","Grade":"Great","Level":1},"a":{"Name":"a","Grade":"Great","Level":1}},)"
    R"("ByLevel":{"-7":"x","3":"y"},"ByGrade":{"Epic":1e+20,"Common":5},"Paint":"red 7",)"
    R"("Inner":[{"Open":false,"Since":0,"Weight":0,"Exact":0,"Targets":"None","Best":null,"Items":[],)"
    R"("Gaps":[],"ByName":{},"ByLevel":{},"ByGrade":{},"Paint":null,"Inner":[]}]})";

TEST(Json, WritesWhatItReads) {
    const auto shelf = ReadJson<Shelf>(everything);
    EXPECT_EQ(shelf.Best->Name, "\"\\\n\x01é");
    EXPECT_EQ(shelf.ByGrade.at(Rarity::Epic), 1e20f);
    EXPECT_EQ(shelf.Paint->red, 7);
    // Holds only because the text is already in the writer's own form: fields in the order
    // described, map entries in the order of insertion ("z" before "a"), no spaces, nulls written
    // out.
    EXPECT_EQ(WriteJson(shelf), everything);
    EXPECT_EQ(ReadJson<Shelf>(WriteJson(shelf)), shelf);
}

TEST(Json, ReadsLeniently) {
    // A missing field, or null for the whole item, keeps the defaults, while null for a field
    // empties it: "fist" becomes "" and Great becomes Common, the zero value. Names of fields and
    // enum values match in any case, 4.0 passes as a whole number, an enum may be given by number,
    // and unknown fields are skipped with all they contain.
    const std::pair<const char*, Item> cases[] = {
        {R"({})", {}},
        {R"(null)", {}},
        {R"( { "level" : 4.0 , "NAME" : "x" } )", {"x", Rarity::Great, 4}},
        {R"({"Name":null,"Grade":null,"Level":null})", {"", Rarity::Common, 0}},
        {R"({"grade":"ePIC"})", {"fist", Rarity::Epic, 1}},
        {R"({"grade":5})", {"fist", Rarity::Epic, 1}},
        {R"({"grade":" 5 "})", {"fist", Rarity::Epic, 1}},
        {R"({"Other":{"Level":[1,{"Level":9}]},"Level":2,"Else":"\n"})", {"fist", Rarity::Great, 2}},
    };
    for (auto& [text, item] : cases) EXPECT_EQ(ReadJson<Item>(text), item) << text;
}

TEST(Json, RefusesWithPlaceAndReason) {
    // Places count from 1. In the case with two lines, the space, "Items":[{},{ and "Level": take
    // 22 columns, so true stands at 23. The numbers lie just past their range, such as 2147483648
    // for 32 bits. The deep nesting at the end must give an error before it exhausts the stack.
    const std::pair<std::string, std::string> cases[] = {
        {"", "JSON, line 1, column 1: incomplete JSON"},
        {"{} x", "JSON, line 1, column 4: "},
        {std::string("{}\0", 3), "JSON, line 1, column 3: "},
        {"{\n \"Items\":[{},{\"Level\":true}]}",
         "JSON, line 2, column 23, Items[1].Level: expected 32-bit integer, found a truth value"},
        {R"({"ByName":{"axe":{"Level":2147483648}}})", "ByName[axe].Level: expected 32-bit integer"},
        {R"({"Best":{"Level":1.5}})", "Best.Level: expected"},
        {R"({"Best":{"Grade":"Weird"}})", "Best.Grade: expected Rarity, found a text"},
        {R"({"Weight":1e39})", "Weight: expected number"},
        {R"({"Since":9223372036854775808})", "Since: expected 64-bit integer"},
        {R"({"Items":{}})", "Items: expected list, found an object"},
        {R"({"Best":[]})", "Best: expected Item, found a list"},
        {R"({"ByLevel":{"x":""}})", "ByLevel: expected 32-bit integer, found the key \"x\""},
        {"{\"Best\":{\"Name\":\"\xff\"}}", "Best.Name: "},
        {std::string(100000, '['), "JSON"},
    };
    for (auto& [text, message] : cases) {
        try {
            ReadJson<Shelf>(text);
            ADD_FAILURE() << "no error for " << text;
        } catch (const engine::GameError& error) {
            // A part of the message is enough, so a case states only what matters to it.
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
}

TEST(Json, UnknownNamesCostOnlyTheirEntry) {
    const std::string text =
        R"({"Items":[{"Name":"a"},{"Grade":"Gone","Name":"b"},{"Name":"c"}],"Best":{"Grade":"Gone","Level":7},)"
        R"("ByName":{"x":{"Grade":"Gone"},"y":{}},"ByGrade":{"Gone":1,"Epic":2}})";
    std::vector<std::string> reports;
    Shelf shelf;
    // With a callback an unknown enum name is reported and reading goes on; without one it is an
    // error, as "Weird" shows above.
    ReadJson(text, shelf, [&](const std::string& report) { reports.push_back(report); });
    // In a list or map the whole entry goes, even its good Name "b". Best is no entry of a list,
    // so it stays, with Level 7 read and Grade at its default.
    EXPECT_EQ(shelf.Items, (std::vector<Item>{{"a"}, {"c"}}));
    EXPECT_EQ(shelf.Best, (Item{"fist", Rarity::Great, 7}));
    EXPECT_EQ(shelf.ByName, (OrderedMap<std::string, Item>{{"y", {}}}));
    EXPECT_EQ(shelf.ByGrade, (OrderedMap<Rarity, float>{{Rarity::Epic, 2}}));
    ASSERT_EQ(reports.size(), 4u);
    EXPECT_EQ(reports[0], "Items[1].Grade: \"Gone\" is no Rarity");
}

TEST(Json, ReadsFloatsToTheLastDigit) {
    std::mt19937 random(7);
    for (int i = 0; i < 20000; ++i) {
        // Around the middle between two floats, written with 1 to 17 digits.
        const auto number = std::bit_cast<float>(static_cast<uint32_t>(random()) & 0x7FFFFFFF);
        // Clearing the top bit leaves no negative numbers, but the pattern may still be infinity
        // or NaN, which JSON can't hold.
        if (!std::isfinite(number)) continue;
        // Exact in a double, which has 53 bits where the middle of two neighbouring floats needs
        // 25.
        const double middle = (static_cast<double>(number) + std::nextafterf(number, 0)) / 2;
        char text[40];
        std::snprintf(text, sizeof text, "%.*e", static_cast<int>(random() % 17), middle);
        // Reading by way of a double would round twice: a text just above the middle could first
        // fall onto it and then go to the wrong neighbour. strtof rounds once and serves as the
        // measure.
        ASSERT_EQ(ReadJson<float>(text), std::strtof(text, nullptr)) << text;
        ASSERT_EQ(ReadJson<float>(WriteJson(number)), number);
        ASSERT_EQ(ReadJson<double>(WriteJson(middle)), middle);
    }
}

TEST(Json, DerivesAfterReading) {
    const auto shop = ReadJson<Shop>(R"({"Name":"corner","Prices":[3,4]})");
    EXPECT_EQ(shop.Sum, 7);
    // The base's fields come first, and the derived Sum doesn't appear.
    EXPECT_EQ(WriteJson(shop), R"({"Name":"corner","Grade":"Great","Level":1,"Prices":[3,4]})");
}

TEST(Json, WritesOnlyWhatCanBeReadBack) {
    Shelf shelf;
    shelf.Weight = std::numeric_limits<float>::infinity();
    // \xC3 opens a character of two bytes that "(" can't complete, so it comes back as U+FFFD with
    // the bracket kept. Grade 4 has no name and must survive all the same, even though enums are
    // written as names here.
    shelf.Best = Item{"\xC3(", Rarity{4}, 0};
    const auto text = WriteJson(shelf, {.enumsAsNumbers = false, .skipNull = true});
    EXPECT_EQ(text.find("null"), std::string::npos);
    const auto back = ReadJson<Shelf>(text);
    // JSON has no infinity, so the weight comes back as 0.
    EXPECT_EQ(back.Weight, 0);
    EXPECT_EQ(back.Best, (Item{"\uFFFD(", Rarity{4}, 0}));
    EXPECT_EQ(WriteJson(Item{}, {.enumsAsNumbers = true}), R"({"Name":"fist","Grade":2,"Level":1})");
}

}  // namespace
