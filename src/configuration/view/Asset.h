#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/TypeInfo.h"

namespace engine {
class AudioClip;
class Look;
struct Sprite;
class Template;
}  // namespace engine

namespace configuration {

// Something of the content that a settings file names: by its path without the ending, "looks/shots/arrow"; a
// sprite just by its name. It is loaded when it is first asked for.
template <class T>
class Asset {
public:
    Asset() = default;
    // Throws GameError when there is no such thing.
    explicit Asset(std::string path);

    explicit operator bool() const { return !_path.empty(); }
    const std::string& Path() const { return _path; }
    // The last part of the path.
    std::string_view Name() const { return std::string_view(_path).substr(_path.rfind('/') + 1); }

    // Null when nothing was named, or when it is broken; the log says why.
    std::shared_ptr<const T> Get() const;

    bool operator==(const Asset&) const = default;

private:
    std::string _path;
};

using ClipAsset = Asset<engine::AudioClip>;
using LookAsset = Asset<engine::Look>;  // has the mesh: Get()->Shape()
using SpriteAsset = Asset<engine::Sprite>;
using TemplateAsset = Asset<engine::Template>;

// In a settings file it is its path.
template <class T>
const engine::TypeInfo& DescribeType(engine::Tag<Asset<T>>) {
    static constexpr auto write = [](const Asset<T>& asset) { return asset.Path(); };
    static constexpr auto read = [](Asset<T>& asset, const std::string& path) { asset = Asset<T>(path); };
    static constexpr engine::FormInfo info = engine::MakeForm<Asset<T>, write, read>("name");
    return info;
}

}  // namespace configuration
