/*
 * Pins down how the collection helpers answer awkward input: repeated keys, missing keys, indices
 * outside the list and an empty list.
 */
#include <gmock/gmock.h>

#include "framework/collections/Collections.h"

namespace framework {
namespace {

TEST(Collections, TheFirstRowOfAKeyWins) {
    const std::vector<std::string> rows{"b1", "a2", "b3"};
    // The first character is the key and the second the value, so "b3" finds b already holding '1'
    // and is dropped.
    const auto made = ToDictionarySafe(
        rows, [](auto& row) { return row.substr(0, 1); }, [](auto& row) { return row[1]; });
    EXPECT_EQ(made, (engine::OrderedMap<std::string, char>{{"b", '1'}, {"a", '2'}}));
    EXPECT_EQ(GetOrDefault(made, "c", '-'), '-');
}

TEST(Collections, AnIndexBeyondTheEndMeansTheLast) {
    const std::vector<int> list{1, 2, 3};
    for (auto [index, value] : {std::pair{0, 1}, {2, 3}, {100, 3}})
        EXPECT_EQ(ByIndexClamped(list, index), value);
    // An empty list has no last element to fall back on and yields 0, whereas a negative index
    // throws even when there are elements.
    EXPECT_EQ(ByIndexClamped(std::vector<int>(), 5), 0);
    EXPECT_THROW(ByIndexClamped(list, -1), engine::GameError);
}

}  // namespace
}  // namespace framework
