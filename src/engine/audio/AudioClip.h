#pragma once
#include <memory>

#include "engine/audio/SoundRecipe.h"

namespace engine {

class Resources;

// A sound or a piece of music, ready to be played.
class AudioClip {
public:
    explicit AudioClip(SoundRecipe recipe) : _recipe(std::move(recipe)) {}
    static std::shared_ptr<const AudioClip> Load(Resources& resources, const std::string& path);

    const std::string& Name() const { return _recipe.name; }

    // Left and right by turns. The first call makes them: call it ahead of time where a hitch would show.
    const std::vector<std::int16_t>& Samples() const {
        if (_samples.empty()) _samples = RenderSound(_recipe);
        return _samples;
    }

private:
    SoundRecipe _recipe;
    mutable std::vector<std::int16_t> _samples;
};

using AudioClipRef = std::shared_ptr<const AudioClip>;

}  // namespace engine
