/*
 * Lays content out in a grid of cells under a slanted orthographic camera and writes the result as
 * a PNG. A Sheet first sets up camera, floor and canvas, with stage and UI in the same pixels; Add
 * and Write then fill its cells, and Draw renders the shared Stage and the UI into the file. The
 * functions at the end choose the grid and scale for their kind of content, fill a Sheet and draw
 * it last. They count on the caller for a current Resources, and DrawEffects for a current Frame
 * too.
 */
#include "Sheet.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/animation/Animator.h"
#include "engine/core/GameError.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/Png.h"
#include "engine/render/Stage.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

using namespace engine;

namespace {

// The camera looks down and towards +z, so a greater z lies higher in the picture. Distances along
// z on the ground look shortened to about 0.79 of their length, the size of this y, which
// Sheet::Place divides out.
const glm::vec3 Downwards = glm::normalize(glm::vec3(0, -0.79f, 0.61f));
constexpr float FeetAt = 0.27f;  // of a cell's height, from its bottom

// A name may end in how far to turn: ":90".
std::string PathOf(const std::string& name) { return name.substr(0, name.find(':')); }

// Throws rather than returning null, so callers use the result without asking.
std::shared_ptr<const Template> LoadTemplate(const std::string& name) {
    const auto loaded = Resources::Current().Load<Template>(PathOf(name));
    if (!loaded) throw GameError("There is no usable " + name);
    return loaded;
}

// As the animator shows a clip.
void Pose(SceneObject& figure, const AnimatorController& controller, const AnimationClip& clip, float time) {
    // One pose for each of the controller's parts, in the same order, so the index i serves both
    // lists.
    std::vector<PartPose> poses(controller.Parts().size());
    clip.Pose(time, poses);
    for (std::size_t i = 0; i < poses.size(); ++i) {
        SceneObject* part = figure.Find(controller.Parts()[i]);
        if (!part) continue;
        // The pose comes on top of what the part has already, so the figure must be fresh from its
        // template: a second call would add to the first. Turns are in degrees, and a grow of 0
        // keeps the size.
        part->SetLocalPosition(part->LocalPosition() + poses[i].move);
        part->SetLocalRotation(part->LocalRotation() * glm::quat(glm::radians(poses[i].turn)));
        part->SetLocalScale(part->LocalScale() * (1.0f + poses[i].grow));
    }
}

}  // namespace

std::string NameOf(const std::string& path) {
    const std::string whole = PathOf(path);
    // Without a slash rfind gives npos, and npos + 1 is 0, so the whole name stays.
    // "looks/enemies/waxling:90" becomes "waxling".
    return whole.substr(whole.rfind('/') + 1);
}

engine::Handle<SceneObject> Place(const std::string& name) {
    const std::size_t sign = name.find(':');
    const std::string path = PathOf(name);
    // stof throws if what follows the colon doesn't begin with a number.
    const float turn = sign == name.npos ? 0 : glm::radians(std::stof(name.substr(sign + 1)));
    const auto object =
        path.starts_with("templates/") ? LoadTemplate(path)->Instantiate() : SceneObject::Create(path);
    if (!path.starts_with("templates/")) object->AddComponent<Figure>().SetLook(path);
    // Without a turn this is about (0.30, 0, -0.96): towards the camera, which stands at negative
    // z, but 0.3 radians aside. ":90" gives about (0.96, 0, 0.30), towards the right of the
    // picture.
    object->SetForward({std::sin(turn + 0.3f), 0, -std::cos(turn + 0.3f)});
    return object;
}

Sheet::Sheet(glm::ivec2 cells, glm::vec2 cell, float pixelsPerMetre)
    : _cells(cells), _cell(cell), _scale(pixelsPerMetre) {
    const Object eye = SceneObject::Create("Camera");
    auto& camera = eye->AddComponent<Camera>();
    camera.Orthographic = true;
    // Half the height of all rows together: two rows of 1.9 metres give 1.9.
    camera.OrthographicSize = float(cells.y) * cell.y / 2;
    camera.Background = {0.3f, 0.36f, 0.45f, 1};
    camera.Post.bloom = 0.35f;
    camera.Post.saturation = 1.08f;
    camera.Post.contrast = 1.06f;
    eye->SetForward(Downwards);
    // Backing off from the origin along the view keeps the origin in the middle of the picture, on
    // which Place relies. The distance doesn't change how large things look, as the view is
    // orthographic.
    eye->SetPosition(Downwards * -60.0f);

    MeshBuilder floor;
    // A little below height 0, where things are placed, so that flat ones don't fight with the
    // floor for the same depth.
    floor.brush.place = glm::translate(glm::mat4(1), {0, -0.02f, 0});
    for (int x = -30; x < 30; ++x) {
        for (int z = -160; z < 160; ++z) {
            // For negative odd sums % gives -1, which counts as true as well, so the pattern goes
            // on unbroken across 0.
            floor.brush.colour =
                (x + z) % 2 ? glm::vec4(0.42f, 0.66f, 0.34f, 1) : glm::vec4(0.46f, 0.70f, 0.36f, 1);
            floor.Quad({x, 0, z}, {x, 0, z + 1}, {x + 1, 0, z + 1}, {x + 1, 0, z});
        }
    }
    auto& ground = SceneObject::Create("Floor")->AddComponent<MeshRenderer>();
    ground.Mesh = floor.Build();
    ground.ThrowsShadow = false;

    // Draw makes its context from the same product, so the stage, the UI and the picture agree in
    // size.
    const glm::ivec2 pixels(glm::vec2(cells) * cell * pixelsPerMetre);
    Stage::Get().SetScreenSize(pixels);
    UiSystem::Get().SetWindow(pixels);
    _canvas = SceneObject::Create("Canvas");
    _canvas->AddComponent<Canvas>();
}

// With two rows of 1.9 metres, row 0 has down = 0 + 1 - 0.27 - 1 = -0.27 and z = -0.27 * 1.9 /
// -0.79, about 0.65, above the middle. Row 1 has down = 0.73 and z of about -1.75, below it.
glm::vec3 Sheet::Place(int column, int row) const {
    const float down = float(row) + 1 - FeetAt - float(_cells.y) / 2;
    return {(float(column) + 0.5f - float(_cells.x) / 2) * _cell.x, 0, down * _cell.y / Downwards.y};
}

Sheet::Object Sheet::Add(const std::string& name, int column, int row) {
    // The :: is needed, as the member Place hides the free function here.
    const Object object = ::Place(name);
    // Shots and weapons are shown half a metre above the ground instead of lying on it.
    const bool flies = name.starts_with("looks/shots/") || name.starts_with("looks/weapons/");
    object->SetPosition(Place(column, row) + glm::vec3(0, flies ? 0.5f : 0, 0));
    return object;
}

void Sheet::Write(const std::string& text, int column, int row) {
    const Object object = SceneObject::Create("Name", &*_canvas);
    auto& rect = object->AddComponent<RectTransform>();
    auto& label = object->AddComponent<Label>();
    // The middle of the text, 0.91 of the cell's height from its top; the feet are at 0.73, so the
    // name comes below them.
    const glm::vec2 pixel = glm::vec2(float(column) + 0.5f, float(row) + 0.91f) * _cell * _scale;
    // Canvas units for one pixel. Sizes multiplied by it stay the same in the picture however the
    // UI is scaled.
    const float unit = 1 / UiSystem::Get().PixelsPerUnit();
    rect.SetAnchoredPosition(UiSystem::Get().ToCanvas(pixel));
    rect.SetSizeDelta(glm::vec2(_cell.x * _scale, 60) * unit);
    TextLook look;
    look.size = 24 * unit;
    look.leastSize = 10 * unit;
    look.outline = 3 * unit;
    look.outlineColour = {0.1f, 0.13f, 0.3f, 1};
    look.wrap = false;
    label.SetLook(look);
    label.SetText(text);
}

void Sheet::Draw(const std::string& file) {
    OffscreenContext context(glm::vec2(_cells) * _cell * _scale);
    GlesRenderer renderer(context);
    renderer.BeginFrame();
    Stage::Get().Draw(renderer, 2);
    // After the stage, so that the names lie over the figures.
    renderer.DrawCanvas(UiSystem::Get().Draw());
    renderer.EndFrame();
    WritePng(file, renderer.ReadPixels());
    std::printf("%d triangles\n", renderer.Counters().triangles);
}

void DrawLineUp(const std::string& file, std::span<char*> names) {
    constexpr glm::vec2 Cell(2, 1.9f);
    constexpr float Width = 1560;  // pixels
    // Seven names give ceil(sqrt(6.3)) = 3 columns and (7 + 2) / 3 = 3 rows. At least one column
    // keeps the divisions below from dividing by zero.
    const int count = int(names.size()), columns = std::clamp(int(std::ceil(std::sqrt(count * 0.9f))), 1, 5);
    // The scale follows from the columns, so the picture stays 1560 pixels wide: 3 columns of 2
    // metres get 260 pixels per metre.
    Sheet sheet({columns, (count + columns - 1) / columns}, Cell, Width / float(columns) / Cell.x);
    for (int i = 0; i < count; ++i) {
        sheet.Add(names[i], i % columns, i / columns);
        sheet.Write(NameOf(names[i]), i % columns, i / columns);
    }
    sheet.Draw(file);
}

void DrawClips(const std::string& file, std::span<char*> names) {
    constexpr int Frames = 8;
    // A path is a template, anything else the clips that are wanted.
    const auto clips = std::stable_partition(
        names.begin(), names.end(), [](std::string_view name) { return name.find('/') != name.npos; });
    // The names are now reordered in place: paths before `clips`, clip names from there on.
    // Without any clip names each clip is wanted.
    auto wanted = [&](const AnimationClip& clip) {
        return clips == names.end() || std::find(clips, names.end(), clip.name) != names.end();
    };
    std::vector<std::pair<std::string, const AnimationClip*>> rows;
    for (const std::string path : std::span(names.begin(), clips)) {
        const auto figure = LoadTemplate(path);
        const auto* animator = figure->Prototype().GetComponentInChildren<Animator>(true);
        if (!animator || !animator->Controller()) throw GameError(path + " has no animator");
        for (const AnimationClip& clip : animator->Controller()->Clips()) {
            if (wanted(clip)) rows.emplace_back(path, &clip);
        }
    }
    Sheet sheet({Frames, int(rows.size())}, {2, 1.8f}, 100);
    for (int row = 0; row < int(rows.size()); ++row) {
        auto& [path, clip] = rows[row];
        for (int i = 0; i < Frames; ++i) {
            const auto figure = sheet.Add(path, i, row);
            // Undoes the template's own scale, so that large and small figures all have the size
            // of their parts.
            figure->SetLocalScale(glm::vec3(1));
            const auto* animator = figure->GetComponentInChildren<Animator>(true);
            // A loop ends where it begins, so its 8 frames stop at 7/8 rather than show the first
            // pose twice. Other clips go from 0 to 7/7 and show their last pose.
            Pose(*figure, *animator->Controller(), *clip, float(i) / float(clip->loop ? Frames : Frames - 1));
        }
        sheet.Write(NameOf(path) + " " + clip->name, 0, row);
    }
    sheet.Draw(file);
}

void DrawEffects(const std::string& file, std::span<char*> effects) {
    constexpr int Frames = 7;
    // Seconds between neighbouring frames, and the length of one simulated step.
    constexpr float Step = 0.12f, Tick = 1 / 60.0f;
    Sheet sheet({Frames, int(effects.size())}, {3, 2.6f}, 100);
    struct Start {
        float at;
        Sheet::Object object;
    };
    std::vector<Start> starts;
    for (int row = 0; row < int(effects.size()); ++row) {
        for (int i = 0; i < Frames; ++i) {
            const auto object = SceneObject::Create("Effect");
            object->SetPosition(sheet.Place(i, row) + glm::vec3(0, 0.1f, 0));
            auto& effect = object->AddComponent<ParticleEffect>();
            // Set before the effect is given, as the loop below decides when each one starts.
            effect.PlayOnEnabled = false;
            effect.SetEffect(effects[row]);
            starts.push_back({float(i + 1) * Step, object});
        }
        sheet.Write(NameOf(effects[row]), 0, row);
    }
    // All effects share one clock, so the frames are got by starting late: `left` counts down from
    // 8 * 0.12 = 0.96 seconds to the picture, and an effect starts once no more than its `at` is
    // left. Column 0 is then about 0.12 seconds old, column 6 about 0.84.
    for (float left = float(Frames + 1) * Step; left > 0; left -= Tick) {
        for (Start& start : starts) {
            if (left > start.at || !start.object) continue;
            start.object->GetComponent<ParticleEffect>()->Play();
            // Emptied so that the effect isn't started again at the next tick.
            start.object = {};
        }
        Frame::Current().Step(Tick);
    }
    sheet.Draw(file);
}

void DrawSprites(const std::string& file, std::span<char*> beginnings) {
    std::vector<std::string> names = UiSystem::Get().Sprites().Names();
    std::erase_if(names, [&](const std::string& name) {
        return !beginnings.empty() && std::ranges::none_of(beginnings, [&](const char* beginning) {
            return name.starts_with(beginning);
        });
    });
    // Forty sprites give int(sqrt(48)) = 6 columns and (40 + 5) / 6 = 7 rows.
    const int count = int(names.size()), columns = std::clamp(int(std::sqrt(count * 1.2f)), 1, 12);
    Sheet sheet({columns, (count + columns - 1) / columns}, {1.6f, 1.8f}, 100);
    const auto canvas = SceneObject::Create("Pictures");
    // Below the sheet's own canvas, so that the names stay on top of the pictures and their
    // ground.
    canvas->AddComponent<Canvas>().SetOrder(-1);
    const auto ground = SceneObject::Create("Ground", &*canvas);
    ground->AddComponent<RectTransform>().SetAnchors({{0, 0}, {1, 1}});
    ground->AddComponent<Picture>().SetTint({0.16f, 0.22f, 0.48f, 1});
    const float unit = 1 / UiSystem::Get().PixelsPerUnit();
    for (int i = 0; i < count; ++i) {
        const auto object = SceneObject::Create(names[i], &*canvas);
        auto& rect = object->AddComponent<RectTransform>();
        auto& picture = object->AddComponent<Picture>();
        picture.SetSprite(names[i]);
        picture.SetKeepAspect(true);
        // 160 and 180 are the sheet's cell in pixels, 1.6 and 1.8 metres at 100 each, and must
        // change with it. The middle is at 0.42 to leave room for the name.
        const glm::vec2 pixel((float(i % columns) + 0.5f) * 160, (float(i / columns) + 0.42f) * 180);
        rect.SetAnchoredPosition(UiSystem::Get().ToCanvas(pixel));
        rect.SetSizeDelta(glm::vec2(140) * unit);
        sheet.Write(names[i], i % columns, i / columns);
    }
    sheet.Draw(file);
}
