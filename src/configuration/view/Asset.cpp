/*
 * Checks that a named asset exists when the Asset is made, but loads it only in Get. Sprites are
 * looked up in the UiSystem and everything else in the content folder, so these have to be ready
 * before an Asset with a path is made.
 */
#include "configuration/view/Asset.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/GameError.h"
#include "engine/render/Look.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiSystem.h"

namespace configuration {

template <class T>
Asset<T>::Asset(std::string path) : _path(std::move(path)) {
    // An empty path touches neither system and can be used at any time.
    if (_path.empty()) return;
    bool exists;
    if constexpr (std::is_same_v<T, engine::Sprite>) {
        exists = engine::UiSystem::Get().Sprites().Contains(_path);
    } else {
        exists = engine::Resources::Current().Folder().Has(_path + ".xml");
    }
    if (!exists) throw engine::GameError("there is no \"" + _path + "\"");
}

template <class T>
std::shared_ptr<const T> Asset<T>::Get() const {
    if (_path.empty()) return nullptr;
    if constexpr (std::is_same_v<T, engine::Sprite>) {
        return engine::UiSystem::Get().Sprites().Get(_path);
    } else {
        return engine::Resources::Current().Load<T>(_path);
    }
}

// The members are defined in this source file, so another type of asset needs its own line here to
// link.
template class Asset<engine::AudioClip>;
template class Asset<engine::Look>;
template class Asset<engine::Sprite>;
template class Asset<engine::Template>;

}  // namespace configuration
