/*
 * Builds the lookup of sprites by RowKey and describes the set to the settings as a plain list.
 * Reading goes through the constructor, so that the list and the lookup are replaced together.
 */
#include "configuration/view/SpriteSet.h"

#include "configuration/rules/RowKey.h"

namespace configuration {

SpriteSet::SpriteSet(std::vector<SpriteAsset> sprites) : _sprites(std::move(sprites)) {
    for (const auto& sprite : _sprites) _byName.Add(RowKey(sprite.Name()), sprite);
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
