#include "engine/core/CopyMembers.h"

#include "engine/core/GameError.h"

namespace engine {
namespace {

template <class T>
void Assign(void* to, const void* from) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

// `to` is as it was made.
void Copy(void* to, const void* from, const TypeInfo& type) {
    switch (type.kind) {
        case Kind::Bool: return Assign<bool>(to, from);
        case Kind::Int32: return Assign<std::int32_t>(to, from);
        case Kind::Int64: return Assign<std::int64_t>(to, from);
        case Kind::Float: return Assign<float>(to, from);
        case Kind::Double: return Assign<double>(to, from);
        case Kind::String: return Assign<std::string>(to, from);
        case Kind::Enum: return type.As<EnumInfo>().set(to, type.As<EnumInfo>().get(from));
        case Kind::Optional: {
            const auto& info = type.As<OptionalInfo>();
            if (const void* value = info.get(from)) Copy(info.emplace(to), value, info.element());
            return;
        }
        case Kind::List: {
            const auto& info = type.As<ListInfo>();
            const Elements elements = info.elements(from);
            for (std::size_t i = 0; i < elements.count; ++i) Copy(info.add(to), elements[i], info.element());
            return;
        }
        case Kind::Map: {
            const auto& info = type.As<MapInfo>();
            const Elements entries = info.elements(from);
            for (std::size_t i = 0; i < entries.count; ++i) {
                Copy(info.insert(to, entries[i]), entries[i] + info.valueOffset, info.value());
            }
            return;
        }
        case Kind::Record: {
            for (const Member& member : type.As<RecordInfo>().members) {
                Copy(member.In(to), member.In(from), member.type());
            }
            return;
        }
        case Kind::Form: return type.As<FormInfo>().read(to, type.As<FormInfo>().write(from).get());
        case Kind::Other: break;
    }
    throw GameError("A " + std::string(type.name) + " can't be copied by its description");
}

}  // namespace

void CopyMembers(void* to, const RecordInfo& toInfo, const void* from, const RecordInfo& fromInfo) {
    for (const Member& member : toInfo.members) {
        const Member* source = fromInfo.Find(member.name);
        if (!source || &source->type() != &member.type()) continue;
        if (member.type().reset) member.type().reset(member.In(to));
        Copy(member.In(to), source->In(from), member.type());
    }
}

}  // namespace engine
