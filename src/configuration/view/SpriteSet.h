#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The sprites of one kind of things, by their RowKey; the first of a name wins.
class SpriteSet {
public:
    SpriteSet() = default;
    explicit SpriteSet(std::vector<SpriteAsset> sprites);

    // Null when there is none. The name must be a RowKey.
    const SpriteAsset* Find(std::string_view name) const { return _byName.Find(name); }
    const std::vector<SpriteAsset>& All() const { return _sprites; }

private:
    std::vector<SpriteAsset> _sprites;
    engine::OrderedMap<std::string, SpriteAsset> _byName;
};

// In a settings file it is a list of names.
const engine::TypeInfo& DescribeType(engine::Tag<SpriteSet>);

}  // namespace configuration
