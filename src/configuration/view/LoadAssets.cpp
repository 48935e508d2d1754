#include "configuration/view/LoadAssets.h"

#include "configuration/view/Asset.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Look.h"
#include "engine/scene/Template.h"

namespace configuration {
namespace {

template <class T>
bool LoadAs(const void* value, const engine::TypeInfo& type) {
    if (&type != &engine::TypeOf<Asset<T>>()) return false;
    const auto asset = static_cast<const Asset<T>*>(value)->Get();
    if constexpr (std::is_same_v<T, engine::Template>) {
        if (asset) asset->Prototype();
    }
    return true;
}

}  // namespace

void LoadAssets(const void* value, const engine::TypeInfo& type) {
    if (type.kind == engine::Kind::Record) {
        for (const engine::Member& member : type.As<engine::RecordInfo>().members) {
            LoadAssets(member.In(value), member.type());
        }
    } else if (type.kind == engine::Kind::List) {
        const auto& list = type.As<engine::ListInfo>();
        const engine::Elements elements = list.elements(value);
        for (std::size_t i = 0; i < elements.count; ++i) LoadAssets(elements[i], list.element());
    } else {
        LoadAs<engine::Look>(value, type) || LoadAs<engine::Template>(value, type) ||
            LoadAs<engine::AudioClip>(value, type);
    }
}

}  // namespace configuration
