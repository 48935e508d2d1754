#include "engine/RegisterComponents.h"
#include "engine/render/Camera.h"
#include "engine/render/Figure.h"
#include "engine/render/ParticleEffect.h"
#include "engine/render/SceneLight.h"
#include "engine/render/ShadowBlob.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/TextRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/scene/ComponentTypes.h"

namespace engine {

DESCRIBE(Camera, Orthographic, OrthographicSize, FieldOfView, Near, Far, Depth, Background, Viewport, Post,
         Portrait)
DESCRIBE(ParticleEffect, PlayOnEnabled, SortingOrder)
DESCRIBE(Figure, Surface, ThrowsShadow, SortingOrder)
DESCRIBE(SceneLight, Key, Sky, Ground, ToKey, Fog, FogTop, FogBottom)
DESCRIBE(ShadowBlob, Size, Strength)
DESCRIBE(SpriteRenderer, Size, Colour, FacesCamera, SortingOrder)
DESCRIBE(TextRenderer, Text, Font, Size, Outline, Colour, OutlineColour, FacesCamera, SortingOrder)
DESCRIBE(TrailRenderer, Emitting, Time, Width, Colour, EndColour, Additive, SortingOrder)

void RegisterVisuals() {
    ComponentTypes::Add<Camera>("Camera");
    ComponentTypes::Add<Figure>("Figure")
        .Attribute<std::string>("look", [](Figure& figure, const std::string& path) { figure.SetLook(path); })
        .Children(&Figure::Parts);
    ComponentTypes::Add<ParticleEffect>("ParticleEffect")
        .Attribute<std::string>(
            "effect", [](ParticleEffect& effect, const std::string& path) { effect.SetEffect(path); });
    ComponentTypes::Add<SceneLight>("SceneLight");
    ComponentTypes::Add<ShadowBlob>("ShadowBlob");
    ComponentTypes::Add<SpriteRenderer>("SpriteRenderer")
        .Attribute<std::string>(
            "sprite", [](SpriteRenderer& sprite, const std::string& name) { sprite.SetSprite(name); });
    ComponentTypes::Add<TextRenderer>("TextRenderer");
    ComponentTypes::Add<TrailRenderer>("TrailRenderer");
}

}  // namespace engine
