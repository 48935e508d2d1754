#pragma once
#include <cstdint>
#include <filesystem>
#include <span>
#include <vector>

#include "engine/render/Image.h"

namespace engine {

// Every kind of PNG is read as 8-bit RGBA. A broken one throws a GameError that says what is wrong.
Image DecodePng(std::span<const std::uint8_t> file);
Image ReadPng(const std::filesystem::path& path);
// Only width and height; there are no pixels.
Image ReadPngSize(const std::filesystem::path& path);

std::vector<std::uint8_t> EncodePng(const Image& image);
void WritePng(const std::filesystem::path& path, const Image& image);

}  // namespace engine
