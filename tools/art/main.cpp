// Makes the game's sprites and fonts: make_art CONTENT_ART_FOLDER PACKAGES_FOLDER OUTPUT_FOLDER
#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <fstream>
#include <iostream>
#include <thread>

#include "Drawings.h"
#include "engine/core/GameError.h"
#include "engine/render/Png.h"
#include "engine/storage/Files.h"

using Path = std::filesystem::path;

namespace {

// Starts the program that the first word names, found through PATH, and waits for its end. The
// words come by value because the argument pointers lead into these strings, which must stay
// unmoved until the child has started.
void Run(std::vector<std::string> words) {
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t child = 0;
    int status = posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments.data(), environ);
    // At first status is the error of the start; then waitpid puts the child's result into it.
    // That is 0 only for a normal exit with code 0, so a child killed by a signal ends in the
    // throw as well.
    if (status == 0 && waitpid(child, &status, 0) == child && status == 0) return;
    std::string line;
    for (const std::string& word : words) line += word + " ";
    throw engine::GameError("Failed: " + line);
}

// Rounds to the nearest whole pixel: 0.75 units at 50 pixels per unit are 37.5 and give 38.
std::string PixelsOf(float length, const Drawing& drawing) {
    return std::to_string(std::lround(length * drawing.pixelsPerUnit));
}

// Also names what the text alone doesn't show: a picture is made again only when its recipe has changed.
std::string Recipe(const Drawing& drawing, const ModelPainter& painter) {
    const std::string source =
        drawing.model.look.empty() ? drawing.picture.string() : painter.Fingerprint(drawing.model);
    // The text is both the note to compare with and the SVG that rsvg-convert reads. Sizes and
    // source stand in an XML comment, so that they change the note but not the picture.
    return "<!-- " + PixelsOf(drawing.width, drawing) + " x " + PixelsOf(drawing.height, drawing) + " " +
           source + " -->\n" + drawing.svg;
}

void Make(const Drawing& drawing, const Path& folder) {
    const Path recipes = folder / "recipes", fresh = recipes / (drawing.name + ".png");
    if (!drawing.picture.empty()) {
        Run({"dwebp", "-quiet", drawing.picture, "-o", recipes / (drawing.name + ".picture.png")});
    }
    Run({"rsvg-convert", "-w", PixelsOf(drawing.width, drawing), "-h", PixelsOf(drawing.height, drawing),
         recipes / drawing.name, "-o", fresh});
    // Only a finished sprite gets to its final place. A failed conversion throws before this, so
    // no half-written file passes for a sprite in Prepare.
    rename(fresh, folder / (drawing.name + ".png"));
}

// Leaves those that have changed, with their recipes written and their models painted.
std::vector<Drawing> Prepare(std::vector<Drawing> drawings, const Path& folder, ModelPainter& painter) {
    std::erase_if(drawings, [&](const Drawing& drawing) {
        const Path note = folder / "recipes" / drawing.name;
        const std::string recipe = Recipe(drawing, painter);
        if (exists(folder / (drawing.name + ".png")) && engine::ReadFile(note) == recipe) return true;
        // The picture comes before the note: if painting throws, this drawing's old note stays and
        // the next run tries it again.
        if (!drawing.model.look.empty()) {
            engine::WritePng(folder / "recipes" / (drawing.name + ".picture.png"),
                             painter.Paint(drawing.model));
        }
        std::ofstream(note, std::ios::binary) << recipe;
        return false;
    });
    return drawings;
}

void MakeAll(const std::vector<Drawing>& drawings, const Path& folder) {
    // next++ gives each index to one worker, so a slow drawing holds up only its own thread.
    std::atomic<std::size_t> next = 0, failed = 0;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(std::thread::hardware_concurrency(), 1u); ++i) {
        workers.emplace_back([&] {
            for (std::size_t at; (at = next++) < drawings.size();) {
                // An exception that left the thread would end the program; caught here, it lets
                // the worker go on with other drawings.
                try {
                    Make(drawings[at], folder);
                } catch (const std::exception& error) {
                    std::cerr << error.what() << '\n';
                    // Without its note the drawing counts as changed in the next run, even if an
                    // older sprite is still there.
                    remove(folder / "recipes" / drawings[at].name);
                    ++failed;
                }
            }
        });
    }
    // Destroying the jthreads waits for them, so failed has its final value below.
    workers.clear();
    if (failed) throw engine::GameError(std::to_string(failed) + " pictures couldn't be made");
}

void MakeArt(const Path& content, const Path& packages, const Path& output) {
    const Path sprites = output / "sprites", fonts = output / "fonts";
    create_directories(sprites / "recipes");
    create_directories(fonts);

    const Palette palette = ReadPalette(content / "palette.xml");
    std::vector<Drawing> drawings = ReadIcons(content / "icons.xml", content / "styles", packages, palette);
    for (const auto& file : std::filesystem::directory_iterator(content / "shapes")) {
        if (file.path().extension() != ".svg") continue;
        for (Drawing& drawing : ReadShape(file.path(), palette)) drawings.push_back(std::move(drawing));
    }
    // Sorting puts equal names side by side, as adjacent_find needs, and makes the index
    // independent of the folder's order.
    std::sort(drawings.begin(), drawings.end(), [](auto& a, auto& b) { return a.name < b.name; });
    const auto twice = std::adjacent_find(drawings.begin(), drawings.end(),
                                          [](auto& a, auto& b) { return a.name == b.name; });
    if (twice != drawings.end()) throw engine::GameError("Two drawings are named " + twice->name);
    ModelPainter painter(content.parent_path());
    // Prepare gets a copy, so that the index below lists unchanged drawings too. A failure throws
    // here and leaves the old index.
    MakeAll(Prepare(drawings, sprites, painter), sprites);

    std::ofstream index(sprites / "index.txt");
    for (const Drawing& drawing : drawings) {
        index << drawing.name << ' ' << drawing.pixelsPerUnit << ' ' << drawing.border << ' '
              << drawing.overhang << '\n';
    }

    const Path font = packages / "@expo-google-fonts/nunito";
    const auto replace = std::filesystem::copy_options::overwrite_existing;
    copy_file(font / "900Black/Nunito_900Black.ttf", fonts / "title.ttf", replace);
    copy_file(font / "800ExtraBold/Nunito_800ExtraBold.ttf", fonts / "text.ttf", replace);
}

}  // namespace

int main(int count, char** words) {
    if (count != 4) {
        std::cerr << "make_art CONTENT_ART_FOLDER PACKAGES_FOLDER OUTPUT_FOLDER\n";
        return 2;
    }
    try {
        MakeArt(words[1], words[2], words[3]);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
