#include "engine/core/TextValue.h"

#include "engine/core/Colour.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

[[noreturn]] void Fail(std::string_view text, std::string_view wanted) {
    throw GameError("\"" + std::string(text) + "\" is no " + std::string(wanted));
}

template <class T>
void ReadNumber(std::string_view text, void* value, const TypeInfo& type) {
    const auto number = ParseNumber<T>(text);
    if (!number) Fail(text, type.name);
    *static_cast<T*>(value) = *number;
}

std::string_view TakeUntil(std::string_view& rest, std::string_view separators) {
    const auto end = rest.find_first_of(separators);
    const auto item = rest.substr(0, end);
    rest = end == rest.npos ? std::string_view() : Trim(rest.substr(end + 1));
    return Trim(item);
}

void ReadList(std::string_view text, void* list, const ListInfo& type) {
    while (type.elements(list).count > 0) type.removeLast(list);
    const TypeInfo& element = type.element();
    if (element.kind == Kind::Float && text.starts_with('#')) {
        const auto colour = ParseColour(text);
        if (!colour) Fail(text, "colour");
        for (int i = 0; i < 4; ++i) *static_cast<float*>(type.add(list)) = (*colour)[i];
        return;
    }
    const bool commas =
        element.kind == Kind::Record || element.kind == Kind::Form || text.find(',') != text.npos;
    for (auto rest = text; !rest.empty();) {
        ReadText(TakeUntil(rest, commas ? "," : " \t\n"), type.add(list), element);
    }
}

void ReadRecord(std::string_view text, void* record, const RecordInfo& type) {
    if (type.members.size() == 1) {
        ReadText(text, type.members[0].In(record), type.members[0].type());
        return;
    }
    auto rest = text;
    for (auto& member : type.members) {
        if (rest.empty()) break;
        ReadText(TakeUntil(rest, " \t\n"), member.In(record), member.type());
    }
    if (!rest.empty()) Fail(text, type.name);
}

}  // namespace

void ReadText(std::string_view text, void* value, const TypeInfo& type) {
    if (type.kind == Kind::String) {
        *static_cast<std::string*>(value) = text;
        return;
    }
    text = Trim(text);
    switch (type.kind) {
        case Kind::Bool:
            if (text != "true" && text != "false") Fail(text, "true or false");
            *static_cast<bool*>(value) = text == "true";
            return;
        case Kind::Int32: return ReadNumber<std::int32_t>(text, value, type);
        case Kind::Int64: return ReadNumber<std::int64_t>(text, value, type);
        case Kind::Float: return ReadNumber<float>(text, value, type);
        case Kind::Double: return ReadNumber<double>(text, value, type);
        case Kind::Enum: {
            const auto number = type.As<EnumInfo>().Parse(text);
            if (!number) Fail(text, type.name);
            return type.As<EnumInfo>().set(value, *number);
        }
        case Kind::Optional: {
            auto& info = type.As<OptionalInfo>();
            return ReadText(text, info.emplace(value), info.element());
        }
        case Kind::List: return ReadList(text, value, type.As<ListInfo>());
        case Kind::Record: return ReadRecord(text, value, type.As<RecordInfo>());
        case Kind::Form: {
            auto& info = type.As<FormInfo>();
            const auto form = info.write(value);
            ReadText(text, form.get(), info.form());
            return info.read(value, form.get());
        }
        case Kind::String:
        case Kind::Map:
        case Kind::Other: break;
    }
    throw GameError("A " + std::string(type.name) + " can't be given as text");
}

}  // namespace engine
