// Draws a view without a display, with the game's own components and texts:
//     look VIEW PICTURE.png [WIDTHxHEIGHT] [LANGUAGE]
// The language "long" has longer words than any real one.
#include <cstdio>
#include <iostream>

#include "app/Program.h"
#include "configuration/resolver/StoredDocument.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Png.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/storage/AppFolder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiSystem.h"
#include "framework/services/LocalizationService.h"
#include "framework/services/LocalizationServiceProvider.h"

using namespace engine;

namespace {

void Look(const std::string& view, const std::string& picture, glm::ivec2 size, const char* language) {
    // Chosen before the program is prepared, so that it finds the temporary folder already set.
    AppFolder::Choose(std::filesystem::temp_directory_path());
    game::Program::PrepareOnce();
    Frame frame;
    Resources resources(ContentFolder("content"), ContentFolder("build/content"));
    // Absent texts or a failed decryption don't stop the picture: both fall back to an empty
    // string.
    const auto texts =
        configuration::StoredDocument::Decrypt(resources.Text("Localization/nunit").value_or(""));
    // Has to come before the view is instantiated, whose components may ask for texts.
    framework::LocalizationServiceProvider::Inject(
        std::make_shared<framework::LocalizationService>(texts.value_or(""), language));
    UiSystem& ui = UiSystem::Get();
    ui.SetWindow(size);
    const auto loaded = resources.Load<Template>(view);
    if (!loaded) throw GameError("There is no view " + view);
    // A view without a canvas of its own gets one.
    const bool whole = loaded->Prototype().GetComponent<Canvas>();
    const auto canvas = SceneObject::Create("Canvas");
    if (!whole) canvas->AddComponent<Canvas>();
    // A view with its own canvas becomes a root; the object made above then stays empty, without a
    // Canvas.
    loaded->Instantiate(whole ? nullptr : canvas.Get());

    OffscreenContext context(size);
    GlesRenderer renderer(context);
    renderer.BeginFrame();
    renderer.DrawCanvas(ui.Draw());
    renderer.EndFrame();
    WritePng(picture, renderer.ReadPixels());
    std::cout << renderer.Counters().drawCalls << " draw calls, " << renderer.Counters().triangles
              << " triangles\n";
    // Done while `frame` and `resources` still exist, as both go at the end of this function.
    SceneSystem::Get().Clear();
}

}  // namespace

int main(int count, char** arguments) {
    glm::ivec2 size(1080, 1920);
    // What can't be read keeps its default: "800x600" sets both, "800" only the width, with 1920
    // left as the height.
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &size.x, &size.y);
    // Sizes below 1 are refused like missing arguments, with 2; a failure while drawing returns 1.
    if (count < 3 || size.x < 1 || size.y < 1) {
        std::cerr << "look VIEW PICTURE.png [WIDTHxHEIGHT] [LANGUAGE]\n";
        return 2;
    }
    try {
        Look(arguments[1], arguments[2], size, count > 4 ? arguments[4] : "en");
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
