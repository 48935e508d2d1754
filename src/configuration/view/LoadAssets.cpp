/*
 * Walks a described value by its type information and queues a deferred load for the looks,
 * templates and sounds in it. Records are followed member by member and lists element by element,
 * down to the leaves; a map, or a leaf of some other type, adds nothing.
 */
#include "configuration/view/LoadAssets.h"

#include "configuration/view/Asset.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Look.h"
#include "engine/scene/Template.h"

namespace configuration {
namespace {

template <class T>
bool ListAs(const void* value, const engine::TypeInfo& type, AssetLoads& loads) {
    // Types are compared by the address of their description, so a mismatch costs nothing and lets
    // the caller try the next type.
    if (&type != &engine::TypeOf<Asset<T>>()) return false;
    // The callback keeps the bare pointer, so the record must stay where it is until the callback
    // has run.
    loads.push_back([asset = static_cast<const Asset<T>*>(value)] {
        const auto loaded = asset->Get();
        if constexpr (std::is_same_v<T, engine::Template>) {
            if (loaded) loaded->Prototype();
        }
    });
    return true;
}

}  // namespace

void ListAssets(const void* value, const engine::TypeInfo& type, AssetLoads& loads) {
    if (type.kind == engine::Kind::Record) {
        for (const engine::Member& member : type.As<engine::RecordInfo>().members) {
            ListAssets(member.In(value), member.type(), loads);
        }
    } else if (type.kind == engine::Kind::List) {
        const auto& list = type.As<engine::ListInfo>();
        const engine::Elements elements = list.elements(value);
        for (std::size_t i = 0; i < elements.count; ++i) ListAssets(elements[i], list.element(), loads);
    } else {
        ListAs<engine::Look>(value, type, loads) || ListAs<engine::Template>(value, type, loads) ||
            ListAs<engine::AudioClip>(value, type, loads);
    }
}

}  // namespace configuration
