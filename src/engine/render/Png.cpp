#include "engine/render/Png.h"

#include <png.h>

#include <fstream>
#include <iterator>
#include <string>

#include "engine/core/GameError.h"

namespace engine {
namespace {

// Larger pictures are a fault of the file: nothing the game draws comes near.
constexpr png_uint_32 MaxSide = 8192;

struct Png {
    png_image image{};
    Png() { image.version = PNG_IMAGE_VERSION; }
    ~Png() { png_image_free(&image); }
    void Require(bool fine) const {
        if (!fine) throw GameError("Broken PNG: " + std::string(image.message));
    }
    void Begin(bool fine) const {
        Require(fine);
        if (image.width > MaxSide || image.height > MaxSide) throw GameError("Broken PNG: too large");
    }
};

}  // namespace

Image DecodePng(std::span<const std::uint8_t> file) {
    Png png;
    png.Begin(png_image_begin_read_from_memory(&png.image, file.data(), file.size()));
    png.image.format = PNG_FORMAT_RGBA;
    Image image{int(png.image.width), int(png.image.height), {}};
    image.pixels.resize(PNG_IMAGE_SIZE(png.image));
    png.Require(png_image_finish_read(&png.image, nullptr, image.pixels.data(), 0, nullptr));
    return image;
}

Image ReadPng(const std::filesystem::path& path) {
    std::ifstream in(path, std::ios::binary);
    if (!in) throw GameError("Picture not found");
    const std::vector<std::uint8_t> file{std::istreambuf_iterator<char>(in), {}};
    return DecodePng(file);
}

Image ReadPngSize(const std::filesystem::path& path) {
    Png png;
    png.Begin(png_image_begin_read_from_file(&png.image, path.c_str()));
    return {int(png.image.width), int(png.image.height), {}};
}

std::vector<std::uint8_t> EncodePng(const Image& image) {
    Png png;
    png.image.width = png_uint_32(image.width);
    png.image.height = png_uint_32(image.height);
    png.image.format = PNG_FORMAT_RGBA;
    png.image.flags = PNG_IMAGE_FLAG_FAST;
    std::vector<std::uint8_t> file(PNG_IMAGE_PNG_SIZE_MAX(png.image));
    png_alloc_size_t size = file.size();
    png.Require(
        png_image_write_to_memory(&png.image, file.data(), &size, 0, image.pixels.data(), 0, nullptr));
    file.resize(size);
    return file;
}

void WritePng(const std::filesystem::path& path, const Image& image) {
    const auto file = EncodePng(image);
    std::ofstream out(path, std::ios::binary);
    out.write(reinterpret_cast<const char*>(file.data()), std::streamsize(file.size()));
    if (!out.flush()) throw GameError("Can't write " + path.string());
}

}  // namespace engine
