#include <gtest/gtest.h>

#include "engine/core/GameError.h"
#include "engine/core/Hash.h"
#include "engine/core/Packing.h"

namespace {

using namespace engine;

TEST(Packing, UnpacksWhatItPacked) {
    std::string data;
    for (int i = 0; i < 100000; ++i) data += static_cast<char>(i % 251 * i >> 7);
    for (const std::size_t size : {0, 1, 2, 3, 100000}) {
        const std::string part = data.substr(0, size);
        EXPECT_EQ(UnGZip(GZip(part)), part);
        EXPECT_EQ(FromBase64(ToBase64(part)), part);
    }
    const std::string zeros(5'000'000, '\0');
    EXPECT_EQ(UnGZip(GZip(zeros)), zeros);
    EXPECT_EQ(ToBase64("any carnal pleas"), "YW55IGNhcm5hbCBwbGVhcw==");
}

TEST(Packing, RefusesDamagedData) {
    std::string packed = GZip("some text that is long enough to be damaged");
    EXPECT_THROW(UnGZip(""), GameError);
    EXPECT_THROW(UnGZip("no gzip at all"), GameError);
    EXPECT_THROW(UnGZip(packed.substr(0, packed.size() - 1)), GameError);
    packed[packed.size() - 6] ^= 1;  // checksum
    EXPECT_THROW(UnGZip(packed), GameError);
    for (const char* text : {"YQ=", "YQ", "Y===", "Y Q=", "YQ=a", "Y\xC3\xA9="}) {
        EXPECT_THROW(FromBase64(text), GameError) << text;
    }
}

TEST(Packing, RefusesWhatIsTooLargeForTheGame) {
    EXPECT_NO_THROW(UnGZip(GZip(std::string(20 << 20, '\0'))));
    EXPECT_THROW(UnGZip(GZip(std::string(40 << 20, '\0'))), GameError);
}

TEST(Packing, DigestIsUpperCaseHexadecimal) {
    EXPECT_EQ(Sha256("abc"), "BA7816BF8F01CFEA414140DE5DAE2223B00361A396177A9CB410FF61F20015AD");
}

}  // namespace
