#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "engine/core/RecycledMemory.h"

namespace engine {
namespace {

struct Block {
    unsigned char* bytes;
    std::size_t size;
    unsigned char mark;
};

TEST(RecycledMemoryTest, BlocksOfAllSizesNeverOverlap) {
    std::vector<Block> blocks;
    unsigned number = 1;
    for (int round = 0; round < 4000; ++round) {
        number = number * 1664525u + 1013904223u;
        const std::size_t size = (number >> 8) % (round % 10 ? 1500 : 100'000);
        auto* bytes = static_cast<unsigned char*>(TakeBlock(size));
        blocks.push_back({bytes, size, static_cast<unsigned char>(round)});
        std::fill_n(bytes, size, blocks.back().mark);
        if (round % 3 == 0) continue;
        std::swap(blocks[number % blocks.size()], blocks.back());
        const Block& last = blocks.back();
        ASSERT_EQ(std::count(last.bytes, last.bytes + last.size, last.mark), last.size) << round;
        GiveBlock(last.bytes, last.size);
        blocks.pop_back();
    }
    for (const Block& block : blocks) {
        ASSERT_EQ(std::count(block.bytes, block.bytes + block.size, block.mark), block.size);
        GiveBlock(block.bytes, block.size);
    }
}

}  // namespace
}  // namespace engine
