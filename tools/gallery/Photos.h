#pragma once
#include <filesystem>
#include <span>

// A picture of each thing alone, seen from the front, on a transparent ground and as large as fits:
// "tilly.png" of "templates/Heroes/tilly". They have 1400 × 2048 pixels, times `scale`. Of two with one name
// the last stays.
void TakePhotos(const std::filesystem::path& folder, float scale, std::span<char*> names);
