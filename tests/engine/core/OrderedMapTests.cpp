/*
 * Holds OrderedMap against a plain list of pairs that is searched from front to back. Each random
 * step does the same to both, then the two are compared entry by entry, so a lost key, a stale
 * value and a wrong order all show. A second test checks the message for a key that isn't there.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "engine/core/GameError.h"
#include "engine/core/OrderedMap.h"

namespace {

using engine::OrderedMap;

// Random work on keys that often meet, held against a plain list.
TEST(OrderedMap, KeepsOrderAndFindsEveryKey) {
    std::mt19937 random(3);
    OrderedMap<std::string, int> map;
    std::vector<std::pair<std::string, int>> list;
    const auto find = [&](const std::string& key) {
        return std::find_if(list.begin(), list.end(), [&](auto& entry) { return entry.first == key; });
    };
    for (int i = 0; i < 20000; ++i) {
        // With 300 keys for 20000 steps, the same ones are erased and added again many times.
        const std::string key = "key" + std::to_string(random() % 300);
        const auto known = find(key);
        // Noted before the list changes, since erasing or appending may invalidate the iterator.
        const bool found = known != list.end();
        switch (random() % 4) {
            case 0:
                EXPECT_EQ(map.erase(key), found);
                if (found) list.erase(known);
                break;
            case 1:
                // A known key gets the new value but keeps its place; a new one goes to the end.
                map[key] = i;
                if (found) {
                    known->second = i;
                } else {
                    list.emplace_back(key, i);
                }
                break;
            case 2:
                // Unlike the brackets, Add leaves the value of a known key alone and returns
                // false.
                EXPECT_EQ(map.Add(key, i), !found);
                if (!found) list.emplace_back(key, i);
                break;
            default: ASSERT_EQ(map.contains(key), found); ASSERT_TRUE(!found || map.at(key) == known->second);
        }
        // Emptied now and then, so that a map is also used again after clear.
        if (i % 5000 == 4999) map.clear(), list.clear();
        ASSERT_TRUE(std::equal(map.begin(), map.end(), list.begin(), list.end()));
    }
}

TEST(OrderedMap, NamesAMissingKey) {
    const OrderedMap<int32_t, int> levels{{1, 10}};
    EXPECT_EQ(levels.at(1), 10);
    try {
        levels.at(7);
        ADD_FAILURE();
    } catch (const engine::GameError& error) {
        // The number is shown as text between quotes.
        EXPECT_STREQ(error.what(), "There is no entry \"7\"");
    }
}

}  // namespace
