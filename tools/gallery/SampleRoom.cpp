/*
 * Builds a furnished room as a scene to look at, with the ground read from a map of letters and
 * the figures, effects and shots set by hand. The constructor places everything; things that fly
 * or start later leave a function of time in _motions. Step moves the clock on, calls these
 * functions and then steps the frame. Sizes and turns that look random come from the place itself,
 * so the room is the same each time.
 */
#include "SampleRoom.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>
#include <string_view>

#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/ShadowBlob.h"
#include "engine/render/Stage.h"
#include "engine/render/TextRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"

using namespace engine;

namespace {

// One letter a square metre, the far end first.
constexpr std::string_view Map[] = {
    "PTPTPPTPTPPTPTP",  //
    "TPTPTPPTPTTPTPT",  //
    "PTP##  G  ##PTP",  //
    "TP##f.,,,.f##PT",  //
    "PT#.;.,,,.;.#TP",  //
    "TP#...,,,...#PT",  //
    "PT#.##.,.;..#TP",  //
    "TP#.#..,....#PT",  //
    "PT#..;,,..c.#TP",  //
    "TP#....,..cb#PT",  //
    "PT#;...,....#TP",  //
    "TP#....,,...#PT",  //
    "PT#o...,..;.#TP",  //
    "TP#...,,....#PT",  //
    "PT#.;..,..##.TP",  //
    "TP#....,...#.PT",  //
    "PT#.c..,,...#TP",  //
    "TP#cb..,...;#PT",  //
    "PT#...,,....#TP",  //
    "TP#..;.,....#PT",  //
    "PT##f..,..f##TP",  //
    "TPT##..,..##TPT",  //
    "PTPT##.,.##TPTP",  //
    "TPTPT#.,.#TPTPT",  //
    "PTPTP#.,.#PTPTP",  //
    "TPTPT#.,.#TPTPT",  //
    "PTPTP#.,.#PTPTP",  //
};
// Columns run from x = -7 to 7 and the 27 rows from z = 13 down to -13. Every row needs Width
// letters, since PlaceGround reads them without a check.
constexpr int Width = 15, Length = int(std::size(Map)), FarEnd = 13;

// The same answer for the same place, 0 to 1.
float Chance(float x, float z) {
    // The large factor makes neighbouring places differ widely, and only the fraction is kept.
    // Floor rounds down below zero too, so -0.3 gives 0.7 and the result is never negative.
    const float value = std::sin(x * 12.9898f + z * 78.233f) * 43758.547f;
    return value - std::floor(value);
}

}  // namespace

SampleRoom::SampleRoom() {
    PlaceCamera();
    PlaceGround();
    PlaceAir();
    PlaceFigures();
    PlaceShots();
}

// Motions get the whole time since the start, not the step, so a path doesn't depend on the frame
// rate. They run before the frame steps, so that it works with the new positions.
void SampleRoom::Step(float seconds) {
    _time += seconds;
    for (const Motion& motion : _motions) motion(_time);
    Frame::Current().Step(seconds);
}

void SampleRoom::PlaceCamera() {
    const auto object = SceneObject::Create("Camera");
    auto& camera = object->AddComponent<Camera>();
    camera.Orthographic = true;
    // Half the height of the view, so 20.8 metres are seen from top to bottom.
    camera.OrthographicSize = 10.4f;
    camera.Background = {0.12f, 0.22f, 0.30f, 1};
    camera.Post.bloom = 0.75f;
    camera.Post.saturation = 1.08f;
    camera.Post.contrast = 1.06f;
    camera.Post.vignette = {0.05f, 0.08f, 0.22f, 0.55f};
    object->SetForward({0, -0.79f, 0.61f});
    // Looks at a point just beyond the middle, from 40 metres away. The direction has to be set
    // first, as Forward is used here.
    object->SetPosition(glm::vec3(0, 0, 0.4f) - object->Forward() * 40.0f);
}

void SampleRoom::PlaceGround() {
    for (int row = 0; row < Length; ++row) {
        for (int column = 0; column < Width; ++column) {
            const char kind = Map[row][std::size_t(column)];
            const glm::vec3 at(column - Width / 2, 0, FarEnd - row);
            const float chance = Chance(at.x, at.z);
            // Neighbouring squares differ, which gives a chequered lawn.
            const bool light = (row + column) % 2 == 0;
            // Every square gets a tile, also beneath walls and trees. Slabs are turned by quarters
            // to hide the repetition: a chance of 0.6 gives 2, thus 180 degrees. Flat ground needs
            // no shadow.
            Place(kind == ',' ? "tiles/slab"
                  : light     ? "tiles/grass-light"
                              : "tiles/grass",
                  at, kind == ',' ? float(int(chance * 4)) * 90 : 0)
                ->GetComponent<Figure>()
                ->ThrowsShadow = false;
            // Up to a quarter of a metre off the centre each way, so that plants don't stand in
            // rows. Swapping x and z gives a second number from the same place.
            const glm::vec3 aside = at + glm::vec3(chance - 0.5f, 0, Chance(at.z, at.x) - 0.5f) * 0.5f;
            switch (kind) {
                case '#':
                    // Chance picks the mossy kind for about three walls in ten, and turns some by
                    // half: 0.37 gives 7, which is odd, thus 180 degrees.
                    Place(chance > 0.7f ? "things/wall-moss" : "things/wall", at,
                          float(int(chance * 20) % 2) * 180);
                    break;
                case 'T': Place("things/tree", aside, chance * 360, 0.9f + chance * 0.4f); break;
                case 'P': Place("things/pine", aside, chance * 360, 0.9f + chance * 0.5f); break;
                case 'G':
                    Place("things/gate", at, 0);
                    PlaceEffect("gate_light", at + glm::vec3(0, 0.8f, -0.3f));
                    PlaceText("12", at + glm::vec3(0, 2.6f, -0.8f), 1, glm::vec4(1));
                    break;
                case 'o': Place("things/rock", at, chance * 360); break;
                // Crates stand almost straight, at most 10 degrees off.
                case 'c': Place("things/crate", at, chance * 20 - 10); break;
                case 'b': Place("things/barrel", at, chance * 360); break;
                case ';':
                    Place("things/flower", aside, chance * 360, 1.3f);
                    Place("things/flower", aside + glm::vec3(0.25f, 0, 0.15f), 90, 1.1f);
                    break;
                case 'f':
                    Place("things/torch", at);
                    PlaceEffect("fire", at + glm::vec3(0, 1, 0));
                    break;
                case '.':
                    // A tuft grows on roughly a quarter of these squares. Only chances above 0.72
                    // get here, so 360 would leave turns between 259 and 360 degrees; 3600 spreads
                    // them over the whole circle.
                    if (chance > 0.72f) Place("things/tuft", aside, chance * 3600, 0.9f);
                    break;
                // Slabs and blanks have nothing but their tile.
                default: break;
            }
        }
    }
}

void SampleRoom::PlaceAir() {
    PlaceEffect("motes", {0, 1.2f, 0});
    for (const glm::vec3 at :
         {glm::vec3(-2.6f, 0, 6.4f), glm::vec3(2.4f, 0, -1.8f), glm::vec3(-1.6f, 0, -8.4f)}) {
        Place("things/sunlight", at, at.x * 40);
    }
}

// The look names both the object and its file under "looks/". The turn is in degrees about the
// vertical axis.
SampleRoom::Object SampleRoom::Place(const std::string& look, glm::vec3 position, float turn, float size) {
    const Object object = SceneObject::Create(look);
    object->SetPosition(position);
    object->SetLocalRotation(glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0)));
    object->SetLocalScale(glm::vec3(size));
    object->AddComponent<Figure>().SetLook("looks/" + look);
    return object;
}

// Makes a figure from its template and sets the animator's flag named by `doing`. The template
// needs an Animator on itself or below, since the result isn't checked.
SampleRoom::Object SampleRoom::PlaceFigure(const std::string& name, glm::vec3 position, float turn,
                                           const char* doing) {
    const Object object = Resources::Current().Load<Template>("templates/" + name)->Instantiate();
    object->SetPosition(position);
    object->SetLocalRotation(glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0)));
    object->AddComponent<ShadowBlob>().Size = glm::vec2(1.1f);
    object->GetComponentInChildren<Animator>()->SetBool(doing, true);
    return object;
}

void SampleRoom::PlaceEffect(const std::string& effect, glm::vec3 position, float startTime) {
    const Object object = SceneObject::Create(effect);
    object->SetPosition(position);
    auto& particles = object->AddComponent<ParticleEffect>();
    // Switched off before the effect is set, so that it waits for its start time.
    particles.PlayOnEnabled = false;
    particles.SetEffect("effects/" + effect);
    // The closure keeps its own `started`, so the effect is played once, in the first step that
    // reaches the start time. The object is captured by value, as this method has long returned by
    // then.
    _motions.push_back([=, started = false](float time) mutable {
        if (started || time < startTime) return;
        started = true;
        object->GetComponent<ParticleEffect>()->Play();
    });
}

void SampleRoom::PlaceText(const std::string& text, glm::vec3 position, float size, glm::vec4 colour) {
    const Object object = SceneObject::Create(text);
    object->SetPosition(position);
    auto& shown = object->AddComponent<TextRenderer>();
    shown.Text = text;
    shown.Size = size;
    shown.Colour = colour;
}

void SampleRoom::PlaceFigures() {
    const Object hero = PlaceFigure("Heroes/tilly", {0.3f, 0, -5.6f}, 4, "Shooting");
    // A child of the hand, so the bow follows the arm; its turn and scale are relative to the
    // hand.
    const Object bow = SceneObject::Create("Bow", hero->Find("HandLeft"));
    bow->SetLocalRotation(glm::angleAxis(glm::radians(-62.0f), glm::vec3(0, 0, 1)));
    bow->SetLocalScale(glm::vec3(1.45f));
    bow->AddComponent<Figure>().SetLook("looks/weapons/hazel_bow");
    PlaceEffect("ground_light", {0.3f, 0.05f, -5.6f});
    PlaceFigure("Pets/acorn_mouse", {-1.1f, 0, -6.4f}, 20, "Move");

    // Some are about to strike.
    constexpr const char *Walks = "Move", *Strikes = "TriggerCast";
    PlaceFigure("Enemies/cobbleback", {0.2f, 0, 5.8f}, 176, Strikes);
    PlaceFigure("Enemies/snufflet", {3, 0, 7.4f}, 196, Walks);
    PlaceFigure("Enemies/gobblecook", {-2.2f, 0, 1.4f}, 165, Walks);
    PlaceFigure("Enemies/waxling", {1.7f, 0, -0.2f}, 195, Walks);
    PlaceFigure("Enemies/waxling", {2.8f, 0, 0.8f}, 215, "");
    PlaceFigure("Enemies/rattlepot", {1.5f, 0, 2.7f}, 190, Strikes);
    PlaceFigure("Enemies/frostcap", {-3.4f, 0, -1.7f}, 155, "");
    PlaceFigure("Enemies/emberbug", {3.3f, 0, -4.6f}, 235, Walks);
    PlaceFigure("Enemies/thistlet", {-3.2f, 0, 8.1f}, 170, Strikes);
    PlaceFigure("Enemies/draught", {-3.4f, 0, 4.6f}, 165, Walks);
    // This one and the next are lifted off the ground, as they fly.
    PlaceFigure("Enemies/flittermouse", {-1.1f, 0.35f, 3.4f}, 185, Walks);
    PlaceFigure("Enemies/bumbler", {3.3f, 0.4f, 4.2f}, 185, Walks);
    PlaceText("Медный ключ x3", {2.3f, 0.9f, -3.4f}, 0.4f, {1, 0.85f, 0.3f, 1});
}

void SampleRoom::PlaceShots() {
    // The hero's arrows fly in a fan and leave trails.
    const glm::vec3 bow(0.35f, 0.65f, -5.0f);
    // Nine arrows in three volleys of three: the remainder gives the angle of -13, 0 or 13
    // degrees, the quotient the volley. Arrow 5 flies at 13 degrees in the second.
    for (int i = 0; i < 9; ++i) {
        const float angle = glm::radians(float(i % 3 - 1) * 13.0f);
        const glm::vec3 way(std::sin(angle), 0, std::cos(angle));
        const Object arrow = Place("shots/arrow", bow, glm::degrees(angle), 1.2f);
        arrow->GetComponent<Figure>()->ThrowsShadow = false;
        arrow->AddComponent<ShadowBlob>().Size = {0.3f, 0.8f};
        auto& trail = arrow->AddComponent<TrailRenderer>();
        trail.Colour = {0.45f, 0.95f, 1, 0.9f};
        trail.EndColour = {0.1f, 0.4f, 1, 0};
        // At 13 metres a second, a trail of 0.22 seconds is nearly 3 metres long.
        trail.Time = 0.22f;
        trail.Width = 0.34f;
        // The volleys leave at 1.5, 1.67 and 1.84 seconds.
        const float begin = 1.5f + float(i / 3) * 0.17f;
        // Until its time comes the maximum is 0 and the arrow stays at the bow; at 2 seconds the
        // first volley has flown 6.5 metres. Everything is captured by value, because the loop's
        // variables are gone when this is called.
        _motions.push_back(
            [=](float time) { arrow->SetPosition(bow + way * std::max(0.0f, time - begin) * 13.0f); });
    }
    // The wizard's orbs.
    for (int i = 0; i < 5; ++i) {
        // Five directions from 168 to 232 degrees. An angle of 0 points to the far end, so these
        // all come towards the near one.
        const float angle = glm::radians(168.0f + float(i) * 16);
        const glm::vec3 way(std::sin(angle), 0, std::cos(angle)), from(2.9f, 0.7f, 7);
        const Object orb = Place("shots/spark", from, 0, 1.2f);
        orb->AddComponent<ShadowBlob>().Size = glm::vec2(0.5f);
        auto& effect = orb->AddComponent<ParticleEffect>();
        effect.SetEffect("effects/shot_dark");
        // They wait like the arrows, until 1.2 seconds, and then fly much slower, at 3.2 metres a
        // second.
        _motions.push_back(
            [=](float time) { orb->SetPosition(from + way * std::max(0.0f, time - 1.2f) * 3.2f); });
    }
    // Start times are on the same clock as the shots: the hit comes 0.4 seconds after the first
    // volley leaves.
    PlaceEffect("hit", {1.5f, 0.8f, 2.3f}, 1.9f);
    PlaceEffect("explosion", {-2.0f, 0.3f, -4.4f}, 1.78f);
    for (int i = 0; i < 7; ++i) {
        // Seven coins on an oval, 0.9 radians apart. The last is at 5.4, short of a full circle of
        // 6.28, so it doesn't land on the first.
        const float angle = float(i) * 0.9f;
        // Times 57 turns radians into degrees, closely enough, so each coin is turned according to
        // its place on the oval.
        Place("shots/coin", {2.2f + std::cos(angle) * 0.7f, 0.25f, -2.9f + std::sin(angle) * 0.6f},
              angle * 57, 0.95f);
    }
}
