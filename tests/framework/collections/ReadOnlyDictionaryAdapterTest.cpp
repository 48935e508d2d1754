/*
 * Checks that the adapter converts values as they are read and shows entries added to its source
 * after it was built.
 */
#include <gmock/gmock.h>

#include "framework/collections/ReadOnlyDictionaryAdapter.h"

namespace framework {
namespace {

TEST(ReadOnlyDictionaryAdapter, ShowsTheSourceAsItIsNow) {
    engine::OrderedMap<std::string, int> source{{"b", 2}};
    ReadOnlyDictionaryAdapter view(source, [](int x) { return x * 0.5; });
    source.Add("a", 1);
    std::string text;
    for (auto [key, value] : view) text += key + std::to_string(value).substr(0, 3) + " ";
    // Insertion order decides, not key order, so b comes before a; to_string writes 0.500000, of
    // which three characters are kept.
    EXPECT_EQ(text, "b1.0 a0.5 ");
    EXPECT_EQ(view.Find("a"), 0.5);
    EXPECT_EQ(view.Find("c"), std::nullopt);
}

}  // namespace
}  // namespace framework
