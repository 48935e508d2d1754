// Draws a view without a display: look VIEW PICTURE.png [WIDTHxHEIGHT] [WORDS]
// WORDS is a file with a line "shown text=another text" for each text to replace, such as a long language.
#include <fstream>
#include <iostream>
#include <map>

#include "engine/RegisterComponents.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Png.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiSystem.h"

using namespace engine;

namespace {

void ReplaceWords(const SceneObject& object, const char* path) {
    std::map<std::string, std::string> words;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        const auto sign = line.find('=');
        if (sign != line.npos) words[line.substr(0, sign)] = line.substr(sign + 1);
    }
    std::vector<Label*> labels;
    object.GetComponentsInChildren(labels, true);
    for (Label* label : labels) {
        const auto word = words.find(label->Text());
        if (word != words.end()) label->SetText(word->second);
    }
}

void Look(const std::string& view, const std::string& picture, glm::ivec2 size, const char* words) {
    UiSystem& ui = UiSystem::Get();
    Resources resources{ContentFolder("content")};
    ui.Open("build/art");
    ui.SetWindow(size);
    RegisterComponents();
    const auto loaded = resources.Load<Template>(view);
    if (!loaded) throw GameError("There is no view " + view);
    // A view without a canvas of its own gets one.
    const bool whole = loaded->Prototype().GetComponent<Canvas>();
    const auto canvas = SceneObject::Create("Canvas");
    if (!whole) canvas->AddComponent<Canvas>();
    const auto object = loaded->Instantiate(whole ? nullptr : canvas.Get());
    if (words) ReplaceWords(*object, words);

    OffscreenContext context(size);
    GlesRenderer renderer(context);
    renderer.BeginFrame();
    renderer.DrawCanvas(ui.Draw());
    renderer.EndFrame();
    WritePng(picture, renderer.ReadPixels());
    std::cout << renderer.Counters().drawCalls << " draw calls, " << renderer.Counters().triangles
              << " triangles\n";
    SceneSystem::Get().Clear();
}

}  // namespace

int main(int count, char** arguments) {
    glm::ivec2 size(1080, 1920);
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &size.x, &size.y);
    if (count < 3 || size.x < 1 || size.y < 1) {
        std::cerr << "look VIEW PICTURE.png [WIDTHxHEIGHT] [WORDS]\n";
        return 2;
    }
    try {
        Look(arguments[1], arguments[2], size, count > 4 ? arguments[4] : nullptr);
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
