#include "engine/core/Json.h"

#include <algorithm>
#include <bit>
#include <boost/json/basic_parser_impl.hpp>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

// ---- writing ------------------------------------------------------------------------------------

template <class T>
void AppendNumber(std::string& out, T value) {
    char buffer[32];
    out.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
}

template <class T>
void AppendReal(std::string& out, T value) {
    AppendNumber(out, std::isfinite(value) ? value : T{});
}

void AppendEscaped(std::string& out, char c) {
    constexpr std::string_view special = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
    constexpr char digits[] = "0123456789abcdef";
    if (const auto at = special.find(c); at != special.npos) {
        out += '\\';
        out += letters[at];
    } else {
        out += "\\u00";
        out += digits[c >> 4];
        out += digits[c & 15];
    }
}

void AppendText(std::string& out, std::string_view text) {
    std::string mended;
    if (!IsUtf8(text)) text = mended = MendUtf8(text);
    out += '"';
    std::size_t written = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        if (static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\') continue;
        out += text.substr(written, i - written);
        AppendEscaped(out, c);
        written = i + 1;
    }
    out += text.substr(written);
    out += '"';
}

class Writer {
public:
    Writer(std::string& out, const JsonFormat& format) : _out(out), _format(format) {}

    void Write(const void* value, const TypeInfo& type) {
        switch (type.kind) {
            case Kind::Bool:
                _out += *static_cast<const bool*>(value) ? "true" : "false";
                return;
            case Kind::Int32:
                AppendNumber(_out, *static_cast<const std::int32_t*>(value));
                return;
            case Kind::Int64:
                AppendNumber(_out, *static_cast<const std::int64_t*>(value));
                return;
            case Kind::Float:
                AppendReal(_out, *static_cast<const float*>(value));
                return;
            case Kind::Double:
                AppendReal(_out, *static_cast<const double*>(value));
                return;
            case Kind::String:
                AppendText(_out, *static_cast<const std::string*>(value));
                return;
            case Kind::Enum:
                WriteEnum(value, type.As<EnumInfo>());
                return;
            case Kind::Optional: {
                auto& info = type.As<OptionalInfo>();
                const void* content = info.get(value);
                if (content) {
                    Write(content, info.element());
                } else {
                    _out += "null";
                }
                return;
            }
            case Kind::List: {
                auto& info = type.As<ListInfo>();
                const auto elements = info.elements(value);
                auto& element = info.element();
                _out += '[';
                for (std::size_t i = 0; i < elements.count; ++i) {
                    if (i > 0) _out += ',';
                    Write(elements[i], element);
                }
                _out += ']';
                return;
            }
            case Kind::Map:
                WriteMap(value, type.As<MapInfo>());
                return;
            case Kind::Record:
                WriteRecord(value, type.As<RecordInfo>());
                return;
            case Kind::Form: {
                auto& info = type.As<FormInfo>();
                Write(info.write(value).get(), info.form());
                return;
            }
            case Kind::Other:
                break;
        }
        throw GameError("Values of type " + std::string(type.name) + " have no JSON");
    }

private:
    void WriteEnum(const void* value, const EnumInfo& info) {
        if (_format.enumsAsNumbers) {
            AppendNumber(_out, info.get(value));
        } else {
            AppendText(_out, info.NameOf(info.get(value)));
        }
    }

    void WriteMap(const void* value, const MapInfo& info) {
        const auto elements = info.elements(value);
        _out += '{';
        for (std::size_t i = 0; i < elements.count; ++i) {
            if (i > 0) _out += ',';
            WriteKey(elements[i], info.key());
            _out += ':';
            Write(elements[i] + info.valueOffset, info.value());
        }
        _out += '}';
    }

    void WriteKey(const void* key, const TypeInfo& type) {
        const std::size_t start = _out.size();
        Write(key, type);
        if (_out[start] == '"') return;
        _out.insert(start, 1, '"');
        _out += '"';
    }

    void WriteRecord(const void* value, const RecordInfo& info) {
        _out += '{';
        const std::size_t start = _out.size();
        for (auto& member : info.members) {
            auto& type = member.type();
            if (_format.skipNull && type.kind == Kind::Optional &&
                !type.As<OptionalInfo>().get(member.In(value))) {
                continue;
            }
            if (_out.size() > start) _out += ',';
            _out += '"';
            _out += member.name;
            _out += "\":";
            Write(member.In(value), type);
        }
        _out += '}';
    }

    std::string& _out;
    const JsonFormat& _format;
};

// ---- reading ------------------------------------------------------------------------------------

using boost::json::error_code;
using Text = boost::json::string_view;

struct Place {
    const TypeInfo* type = nullptr;  // null: whatever comes is skipped
    void* value = nullptr;
};

// Takes the parser's events and fills the value with them. Each object or array that has begun has a frame.
class Reader {
public:
    static constexpr std::size_t max_object_size = std::numeric_limits<std::size_t>::max();
    static constexpr std::size_t max_array_size = max_object_size;
    static constexpr std::size_t max_key_size = max_object_size;
    static constexpr std::size_t max_string_size = max_object_size;

    Reader(void* value, const TypeInfo& type, const JsonReport& report)
        : _root{&type, value}, _report(report) {}

    // Why an event was refused; empty when the text itself is broken.
    const std::string& Refusal() const { return _refusal; }

    // The members and entries that lead to the value at hand.
    std::string Path() const {
        std::string path;
        for (auto& [place, next, expected, dropped] : _frames) {
            if (place.type->kind == Kind::List) {
                const auto count = place.type->As<ListInfo>().elements(place.value).count;
                if (count > 0) path += "[" + std::to_string(count - 1) + "]";
            } else if (!next.type) {
                break;
            } else if (place.type->kind == Kind::Map) {
                auto& map = place.type->As<MapInfo>();
                path += "[" + ToText(KeyOf(map, next), map.key()) + "]";
            } else {
                if (!path.empty()) path += '.';
                path += place.type->As<RecordInfo>().members[expected - 1].name;
            }
        }
        return path;
    }

    bool on_document_begin(error_code&) { return true; }
    bool on_document_end(error_code&) { return true; }
    bool on_comment_part(Text, error_code&) { return true; }
    bool on_comment(Text, error_code&) { return true; }
    bool on_number_part(Text, error_code&) { return true; }
    bool on_key_part(Text part, std::size_t, error_code&) { return Collect(part); }
    bool on_string_part(Text part, std::size_t, error_code&) { return Collect(part); }

    bool on_key(Text part, std::size_t, error_code& error) {
        const std::string_view key = Complete(part);
        if (_skipped > 0) return true;
        Frame& frame = _frames.back();
        if (frame.place.type->kind == Kind::Map) return BeginEntry(frame, key, error);
        auto& record = frame.place.type->As<RecordInfo>();
        const Member* member = record.Find(key, frame.expected);
        frame.next = member ? Place{&member->type(), member->In(frame.place.value)} : Place{};
        if (member) frame.expected = static_cast<std::size_t>(member - record.members.data()) + 1;
        return true;
    }

    bool on_object_begin(error_code& error) {
        return Begin(error, "an object", [](Kind kind) { return kind == Kind::Record || kind == Kind::Map; });
    }
    bool on_array_begin(error_code& error) {
        return Begin(error, "a list", [](Kind kind) { return kind == Kind::List; });
    }
    bool on_object_end(std::size_t, error_code&) { return End(); }
    bool on_array_end(std::size_t, error_code&) { return End(); }

    bool on_string(Text part, std::size_t, error_code& error) {
        const std::string_view text = Complete(part);
        return Set(error, "a text", [&](const Place& place) {
            if (place.type->kind == Kind::Enum) return SetEnum(place, text);
            if (place.type->kind != Kind::String) return false;
            static_cast<std::string*>(place.value)->assign(text);
            return true;
        });
    }
    bool on_int64(std::int64_t number, Text, error_code& error) {
        return Set(error, "an integer", [&](const Place& place) { return SetInteger(place, number); });
    }
    bool on_uint64(std::uint64_t number, Text text, error_code& error) {
        return on_double(static_cast<double>(number), text, error);
    }
    bool on_double(double number, Text text, error_code& error) {
        return Set(error, "a number", [&](const Place& place) { return SetReal(place, number, text); });
    }
    bool on_bool(bool value, error_code& error) {
        return Set(error, "a truth value", [&](const Place& place) {
            if (place.type->kind != Kind::Bool) return false;
            *static_cast<bool*>(place.value) = value;
            return true;
        });
    }
    bool on_null(error_code&) {
        if (_skipped > 0) return true;
        const Place place = Next();
        if (place.type && place.type->reset) place.type->reset(place.value);
        return Done();
    }

private:
    struct Frame {
        Place place;               // the record, list or map
        Place next;                // records and maps: where the value after the key belongs
        std::size_t expected = 0;  // records: the member that probably comes next, the one behind the last
        bool dropped = false;      // lists and maps: the present entry is taken out when it is complete
    };

    // A value that is read as another type; taken over when the frames are back at this depth.
    struct OpenForm {
        Place place;
        std::shared_ptr<void> form;
        std::size_t depth;
    };

    bool Collect(Text part) {
        _collected.append(part.data(), part.size());
        _split = true;
        return true;
    }

    // A text with escapes comes in parts. The view holds until the next text.
    std::string_view Complete(Text last) {
        if (!_split) return last;
        _split = false;
        _text.swap(_collected);
        _collected.clear();
        return _text.append(last.data(), last.size());
    }

    Place Next() {
        if (_frames.empty()) return _root;
        const Frame& frame = _frames.back();
        if (frame.place.type->kind != Kind::List) return frame.next;
        auto& list = frame.place.type->As<ListInfo>();
        return {&list.element(), list.add(frame.place.value)};
    }

    // Where a value other than null is written: inside the optional, into the form.
    Place Open(Place place) {
        while (place.type) {
            if (place.type->kind == Kind::Optional) {
                auto& optional = place.type->As<OptionalInfo>();
                place = {&optional.element(), optional.emplace(place.value)};
            } else if (place.type->kind == Kind::Form) {
                auto& info = place.type->As<FormInfo>();
                _forms.push_back({place, info.write(place.value), _frames.size()});
                place = {&info.form(), _forms.back().form.get()};
            } else {
                break;
            }
        }
        return place;
    }

    template <class F>
    bool Set(error_code& error, std::string_view found, F&& set) {
        if (_skipped > 0) return true;
        const Place whole = Next();
        const Place place = Open(whole);
        if (place.type && !set(place)) return Refuse(error, *place.type, found);
        if (_unknown && whole.type->kind == Kind::Optional) whole.type->reset(whole.value);
        _unknown = false;
        return Done();
    }

    template <class F>
    bool Begin(error_code& error, std::string_view found, F&& fits) {
        const Place place = _skipped > 0 ? Place{} : Open(Next());
        if (!place.type) {
            ++_skipped;
            return true;
        }
        if (!fits(place.type->kind)) return Refuse(error, *place.type, found);
        if (place.type->kind != Kind::Record) place.type->reset(place.value);
        _frames.push_back({place, {}});
        return true;
    }

    bool End() {
        if (_skipped > 0) {
            --_skipped;
            return true;
        }
        const Place place = _frames.back().place;
        _frames.pop_back();
        if (place.type->kind == Kind::Record) {
            if (auto derive = place.type->As<RecordInfo>().derive) derive(place.value);
        }
        return Done();
    }

    // The value at hand is complete.
    bool Done() {
        while (!_forms.empty() && _forms.back().depth == _frames.size()) {
            auto& [place, form, depth] = _forms.back();
            place.type->As<FormInfo>().read(place.value, form.get());
            _forms.pop_back();
        }
        if (!_frames.empty() && _frames.back().dropped) Drop(_frames.back());
        return true;
    }

    void Drop(Frame& frame) {
        frame.dropped = false;
        if (frame.place.type->kind == Kind::List) {
            frame.place.type->As<ListInfo>().removeLast(frame.place.value);
        } else {
            auto& map = frame.place.type->As<MapInfo>();
            map.erase(frame.place.value, KeyOf(map, frame.next));
        }
    }

    static const void* KeyOf(const MapInfo& map, const Place& value) {
        return static_cast<std::byte*>(value.value) - map.valueOffset;
    }

    bool BeginEntry(Frame& frame, std::string_view text, error_code& error) {
        auto& map = frame.place.type->As<MapInfo>();
        auto& type = map.key();
        std::int64_t number = 0;  // room for every key that is no text
        const void* key = &number;
        bool fits = true;
        if (type.kind == Kind::String) {
            _key.assign(text);
            key = &_key;
        } else if (type.kind == Kind::Enum) {
            const auto value = type.As<EnumInfo>().Parse(text);
            if (!value && _report) {
                frame.next = {};
                ReportUnknown(text, type);
                return true;
            }
            fits = value.has_value();
            if (fits) type.As<EnumInfo>().set(&number, *value);
        } else {
            const auto value = ParseNumber<std::int64_t>(text);
            fits = value && SetInteger({&type, &number}, *value);
        }
        if (!fits) return Refuse(error, type, "the key \"" + std::string(text) + "\"");
        frame.next = {&map.value(), map.insert(frame.place.value, key)};
        return true;
    }

    static bool SetInteger(const Place& place, std::int64_t number) {
        const bool small = number >= std::numeric_limits<std::int32_t>::min() &&
                           number <= std::numeric_limits<std::int32_t>::max();
        switch (place.type->kind) {
            case Kind::Int32:
                if (small) *static_cast<std::int32_t*>(place.value) = static_cast<std::int32_t>(number);
                return small;
            case Kind::Int64:
                *static_cast<std::int64_t*>(place.value) = number;
                return true;
            case Kind::Float:
                *static_cast<float*>(place.value) = static_cast<float>(number);
                return true;
            case Kind::Double:
                *static_cast<double*>(place.value) = static_cast<double>(number);
                return true;
            case Kind::Enum:
                if (small) place.type->As<EnumInfo>().set(place.value, number);
                return small;
            default:
                return false;
        }
    }

    static bool SetReal(const Place& place, double number, std::string_view text) {
        if (place.type->kind == Kind::Float) return SetFloat(place, number, text);
        if (place.type->kind == Kind::Double) return SetExactly<double>(place, number, text);
        constexpr double limit = 9007199254740992;  // 2^53; beyond it a double skips integers
        if (std::trunc(number) != number || std::abs(number) > limit) return false;
        return SetInteger(place, static_cast<std::int64_t>(number));
    }

    // The parser's number may be off in its last digits. For a float that matters only close to the middle
    // between two floats, where the 29 bits that a float doesn't have are about one half.
    static bool SetFloat(const Place& place, double number, std::string_view text) {
        const auto tail = static_cast<std::int32_t>(std::bit_cast<std::uint64_t>(number) & 0x1FFFFFFF);
        const double size = std::abs(number);
        if (std::abs(tail - 0x10000000) < 16 || size < 1e-30 || size > 1e38) {
            return SetExactly<float>(place, number, text);
        }
        *static_cast<float*>(place.value) = static_cast<float>(number);
        return true;
    }

    template <class T>
    static bool SetExactly(const Place& place, double number, std::string_view text) {
        auto value = ParseNumber<T>(text);
        if (!value && std::abs(number) < 1) value = T{};  // too small to be told from 0
        if (value) *static_cast<T*>(place.value) = *value;
        return value.has_value();
    }

    bool SetEnum(const Place& place, std::string_view text) {
        auto& info = place.type->As<EnumInfo>();
        if (const auto value = info.Parse(text)) {
            info.set(place.value, *value);
            return true;
        }
        if (!_report) return false;
        ReportUnknown(text, info);
        const auto entry = std::find_if(_frames.rbegin(), _frames.rend(), [](const Frame& frame) {
            return frame.place.type->kind != Kind::Record;
        });
        if (entry != _frames.rend()) entry->dropped = true;
        _unknown = true;
        return true;
    }

    void ReportUnknown(std::string_view name, const TypeInfo& type) const {
        _report(Path() + ": \"" + std::string(name) + "\" is no " + std::string(type.name));
    }

    bool Refuse(error_code& error, const TypeInfo& expected, std::string_view found) {
        _refusal = "expected " + std::string(expected.name) + ", found " + std::string(found);
        error = boost::json::error::syntax;
        return false;
    }

    const Place _root;
    const JsonReport& _report;
    std::vector<Frame> _frames;
    std::vector<OpenForm> _forms;
    std::size_t _skipped = 0;  // depth inside a value that nobody wants
    std::string _collected, _text, _key, _refusal;
    bool _split = false;    // the text at hand came in parts
    bool _unknown = false;  // the value at hand names no enumerator
};

std::string PositionOf(std::string_view text, std::size_t offset) {
    const std::string_view before = text.substr(0, offset);
    const auto line = std::count(before.begin(), before.end(), '\n') + 1;
    const std::size_t column = offset - (before.rfind('\n') + 1) + 1;  // without a line break: npos + 1 = 0
    return "line " + std::to_string(line) + ", column " + std::to_string(column);
}

}  // namespace

void AppendJson(std::string& out, const void* value, const TypeInfo& type, const JsonFormat& format) {
    Writer(out, format).Write(value, type);
}

void ReadJson(std::string_view text, void* value, const TypeInfo& type, const JsonReport& report) {
    boost::json::parse_options options;
    options.max_depth = 64;
    boost::json::basic_parser<Reader> parser(options, value, type, report);
    error_code error;
    const std::size_t end = parser.write_some(false, text.data(), text.size(), error);
    if (!error && end == text.size()) return;
    const Reader& reader = parser.handler();
    std::string reason = !error                     ? "text after the end"
                         : reader.Refusal().empty() ? error.message()
                                                    : reader.Refusal();
    const std::string path = reader.Path();
    throw GameError("JSON, " + PositionOf(text, end) + (path.empty() ? "" : ", " + path) + ": " + reason);
}

}  // namespace engine
