#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "ModelPainter.h"

// A picture to be made, and what the game has to know about it.
struct Drawing {
    std::string name;
    std::string svg;  // its text
    // What the text shows as "NAME.picture.png", if anything: a file or a look.
    std::filesystem::path picture;
    Model model;
    float width = 0, height = 0;  // canvas units
    float pixelsPerUnit = 1.5f;
    std::string border = "0 0 0 0", overhang = "0 0 0 0";
};

// Colours by their place in a drawing ("light", "base" …), for each colour that a drawing can come in.
using Palette = std::map<std::string, std::map<std::string, std::string>>;

Palette ReadPalette(const std::filesystem::path& file);

// The drawing of an SVG file, once for each colour that its attribute data-colours names. "{base}" stands for
// a colour of the palette, data-border and data-overhang for what Sprite says of them.
std::vector<Drawing> ReadShape(const std::filesystem::path& file, const Palette& palette);

// The icons that a list takes from the packages. The folder `styles` holds the drawings that symbols are put
// into, in place of "{symbol}".
std::vector<Drawing> ReadIcons(const std::filesystem::path& file, const std::filesystem::path& styles,
                               const std::filesystem::path& packages, const Palette& palette);
