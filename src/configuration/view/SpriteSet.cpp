#include "configuration/view/SpriteSet.h"

#include "engine/core/Text.h"

namespace configuration {

std::string NormalizeName(std::string_view name) {
    return engine::ToLower(engine::Trim(name));
}

SpriteSet::SpriteSet(std::vector<SpriteAsset> sprites) : _sprites(std::move(sprites)) {
    for (const auto& sprite : _sprites) _byName.Add(NormalizeName(sprite.Name()), sprite);
}

const engine::TypeInfo& DescribeType(engine::Tag<SpriteSet>) {
    static constexpr auto write = [](const SpriteSet& set) { return set.All(); };
    static constexpr auto read = [](SpriteSet& set, const std::vector<SpriteAsset>& all) {
        set = SpriteSet(all);
    };
    static constexpr engine::FormInfo info = engine::MakeForm<SpriteSet, write, read>("list of sprites");
    return info;
}

}  // namespace configuration
