/*
 * Writes values as JSON and reads them back, guided by their type tables. Writer appends to one
 * string and calls itself for whatever a value contains. Reader moves one pointer through the
 * text: Read compares the next character with the wanted kind and fills the value in place, while
 * ReadEntries walks brackets and Follow records the path for messages. Wrong syntax or types throw
 * a GameError with line, column and path. A name that fits no enumerator is milder if there is a
 * report: it is reported, reading goes on and the list or map entry around it is taken out.
 */
#include "engine/core/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstring>
#include <utility>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/ReadReal.h"
#include "engine/core/Text.h"

namespace engine {
namespace {

// ---- writing ----

template <class T>
void AppendNumber(std::string& out, T value) {
    char buffer[32];
    // Without a precision this is the shortest text that reads back as the same number, which fits
    // the buffer for each type used here.
    out.append(buffer, std::to_chars(buffer, buffer + sizeof buffer, value).ptr);
}

template <class T>
void AppendReal(std::string& out, T value) {
    // JSON has no sign for infinity or NaN, so both are written as 0.
    AppendNumber(out, std::isfinite(value) ? value : T{});
}

void AppendEscaped(std::string& out, char c) {
    // The two strings belong together by position: a line break is found at the fifth place of
    // `special` and written as the fifth of `letters`, n.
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
    // `text` may now point into `mended`, which has to live as long as it does.
    if (!IsUtf8(text)) text = mended = MendUtf8(text);
    out += '"';
    // Start of what hasn't been copied yet. Plain stretches go out in one piece when a special
    // character or the end is reached.
    std::size_t written = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char c = text[i];
        // Bytes of longer characters are negative where char is signed and would pass for control
        // characters without the cast.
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

    // `value` must point to an object of exactly this type, as the casts below check nothing.
    void Write(const void* value, const TypeInfo& type) {
        switch (type.kind) {
            case Kind::Bool: _out += *static_cast<const bool*>(value) ? "true" : "false"; return;
            case Kind::Int32: AppendNumber(_out, *static_cast<const std::int32_t*>(value)); return;
            case Kind::Int64: AppendNumber(_out, *static_cast<const std::int64_t*>(value)); return;
            case Kind::Float: AppendReal(_out, *static_cast<const float*>(value)); return;
            case Kind::Double: AppendReal(_out, *static_cast<const double*>(value)); return;
            case Kind::String: AppendText(_out, *static_cast<const std::string*>(value)); return;
            case Kind::Enum: WriteEnum(value, type.As<EnumInfo>()); return;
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
            case Kind::Map: WriteMap(value, type.As<MapInfo>()); return;
            case Kind::Record: WriteRecord(value, type.As<RecordInfo>()); return;
            case Kind::Form: {
                auto& info = type.As<FormInfo>();
                // A value of this kind is written as another, described type. What `write` returns
                // holds that form until the statement ends.
                Write(info.write(value).get(), info.form());
                return;
            }
            case Kind::Other: break;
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
            // An element is a key with its value `valueOffset` bytes behind it.
            Write(elements[i] + info.valueOffset, info.value());
        }
        _out += '}';
    }

    // Keys must be texts in JSON. The key is written like any value and gets its quotes afterwards
    // if it has none: 7 becomes "7".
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
            // With skipNull an empty optional leaves no trace, not even its name.
            if (_format.skipNull && type.kind == Kind::Optional &&
                !type.As<OptionalInfo>().get(member.In(value))) {
                continue;
            }
            // Compares lengths rather than counting members, since the first ones may have been
            // skipped.
            if (_out.size() > start) _out += ',';
            _out += '"';
            // Names are C++ identifiers taken by DESCRIBE, so nothing in them needs escaping.
            _out += member.name;
            _out += "\":";
            Write(member.In(value), type);
        }
        _out += '}';
    }

    std::string& _out;
    const JsonFormat& _format;
};

// ---- reading ----

// Goes through the text once, guided by the type of what it fills.
class Reader {
public:
    Reader(std::string_view text, const JsonReport& report)
        : _text(text), _at(text.data()), _end(text.data() + text.size()), _report(report) {}

    void ReadAll(void* value, const TypeInfo& type) {
        Read(value, type);
        // Behind the value there may be blanks and nothing else.
        Next();
        if (_at != _end) Fail("text after the end");
    }

private:
    static constexpr char End = '\0';  // fits nothing, just as a zero in the text itself
    // Limits the recursion, since each level of brackets takes room on the stack.
    static constexpr int Deepest = 64;

    // One of the members and entries that lead to the value at hand.
    struct Step {
        // Steps live on the stack of the calls that read the value and point outwards. They cost
        // next to nothing while all goes well; PathTo turns them into text when there is something
        // to report.
        const Step* outer;
        const Member* member = nullptr;
        const void* key = nullptr;  // in a map
        const TypeInfo* keyType = nullptr;
        std::size_t index = 0;  // in a list
    };

    // False when it is the name of no enumerator and was reported.
    bool Read(void* value, const TypeInfo& type) {
        const char first = Next();
        // For null the value is reset if its type can do that, and otherwise keeps what it had.
        if (first == 'n') {
            Take("null");
            if (type.reset) type.reset(value);
            return true;
        }
        switch (type.kind) {
            case Kind::Record:
                if (first == '{') return ReadRecord(value, type.As<RecordInfo>());
                break;
            case Kind::List:
                if (first == '[') return ReadList(value, type.As<ListInfo>());
                break;
            case Kind::Map:
                if (first == '{') return ReadMap(value, type.As<MapInfo>());
                break;
            case Kind::String:
                if (first != '"') break;
                static_cast<std::string*>(value)->assign(ReadText());
                return true;
            case Kind::Enum:
                if (first == '"') return ReadEnum(value, type.As<EnumInfo>());
                // An enumeration may also be given as a number.
                [[fallthrough]];
            case Kind::Int32:
            case Kind::Int64:
            case Kind::Float:
            case Kind::Double:
                if (!IsNumber(first)) break;
                ReadNumber(value, type);
                return true;
            case Kind::Bool:
                if (first != 't' && first != 'f') break;
                Take(first == 't' ? "true" : "false");
                *static_cast<bool*>(value) = first == 't';
                return true;
            case Kind::Optional: {
                auto& info = type.As<OptionalInfo>();
                // The content has to exist before it can be filled. If it turns out to be an
                // unknown name, the optional is emptied again.
                const bool known = Read(info.emplace(value), info.element());
                if (!known) type.reset(value);
                return known;
            }
            case Kind::Form: {
                auto& info = type.As<FormInfo>();
                // The form is made from the present value, so that members which the text leaves
                // out keep their state when it is read back.
                const auto form = info.write(value);
                Read(form.get(), info.form());
                info.read(value, form.get());
                return true;
            }
            case Kind::Other: break;
        }
        // Each kind that met an unsuitable character ends up here.
        Refuse(type, first);
    }

    bool ReadRecord(void* record, const RecordInfo& type) {
        std::size_t expected = 0;  // documents mostly keep the order of the members
        std::uint64_t given = 0;   // of the first 64
        ReadEntries('}', [&](std::size_t) {
            // Tries the member after the last one found, and searches by name if that fails.
            // TakeKey takes nothing of the key when it fails, so ReadKey can start at the same
            // quote. Members that the text doesn't mention stay as they are.
            const Member* member = expected < type.members.size() && TakeKey(type.members[expected].name)
                                       ? &type.members[expected]
                                       : type.Find(ReadKey());
            // Unknown names are passed over, but their values must still be sound JSON.
            if (!member) return Skip();
            expected = static_cast<std::size_t>(member - type.members.data()) + 1;
            // A null doesn't count as given, so a required member can't be satisfied by it. The
            // limit keeps the shift within the 64 bits.
            if (expected <= 64 && Next() != 'n') given |= std::uint64_t{1} << (expected - 1);
            const Step step{_step, member};
            Follow(step, member->In(record), member->type());
        });
        for (std::size_t i = 0; i < std::min<std::size_t>(type.members.size(), 64); ++i) {
            if (type.members[i].note == Required && (given >> i & 1) == 0)
                Fail("\"" + std::string(type.members[i].name) + "\" is missing");
        }
        // Runs after the members are filled and the required ones checked. Records inside this one
        // have had their turn already.
        if (type.derive) type.derive(record);
        return true;
    }

    bool ReadList(void* list, const ListInfo& type) {
        // The text replaces the list; nothing is added to old elements.
        type.reset(list);
        const TypeInfo& element = type.element();
        // A record that has met an unknown name may go on to hold this list. Its mark is put
        // aside, so that it doesn't cost the first entry here, and put back at the end for the
        // list around the record.
        const bool outer = std::exchange(_dropped, false);
        ReadEntries(']', [&](std::size_t index) {
            // The index counts entries of the text, even those taken out: in ["A", "?", "B"] the
            // unknown name is reported at [1] and B at [2], though the list ends up with two
            // elements.
            const Step step{.outer = _step, .index = index};
            Follow(step, type.add(list), element);
            // The mark may also come from a member of a record; then the whole record goes.
            if (std::exchange(_dropped, false)) type.removeLast(list);
        });
        _dropped = outer;
        return true;
    }

    bool ReadMap(void* map, const MapInfo& type) {
        type.reset(map);
        const TypeInfo& keyType = type.key();
        const bool outer = std::exchange(_dropped, false);
        // A copy, because the text that ReadKey gives holds only until the value's own texts are
        // read, while the key is needed for the path and for taking the entry out.
        std::string name;
        ReadEntries('}', [&](std::size_t) {
            // Room and alignment for the largest key that is no text; smaller integers and
            // enumerations use its beginning.
            alignas(std::int64_t) std::byte number[sizeof(std::int64_t)];
            const void* key = keyType.kind == Kind::String ? static_cast<void*>(&name) : number;
            const std::string_view text = ReadKey();
            if (keyType.kind == Kind::String) {
                name = text;
            } else if (!ReadKeyNumber(number, keyType, text)) {
                // Without a key there is no place for the value, so it is passed over.
                return Skip();
            }
            const Step step{.outer = _step, .key = key, .keyType = &keyType};
            Follow(step, type.insert(map, key), type.value());
            if (std::exchange(_dropped, false)) type.erase(map, key);
        });
        _dropped = outer;
        return true;
    }

    // False when it names no enumerator and was reported.
    bool ReadKeyNumber(void* key, const TypeInfo& type, std::string_view text) {
        if (type.kind == Kind::Enum) {
            // Enumerator keys are read by name. An unknown one is reported if somebody listens,
            // and otherwise fails below like a bad number.
            if (const auto value = type.As<EnumInfo>().Parse(text)) {
                type.As<EnumInfo>().set(key, *value);
                return true;
            }
            if (_report) {
                Report(text, type);
                return false;
            }
        } else if (const auto value = ParseNumber<std::int64_t>(text);
                   value && SetInteger(key, type, *value)) {
            return true;
        }
        Fail("expected " + std::string(type.name) + ", found the key \"" + std::string(text) + "\"");
    }

    // The result of Read isn't needed: lists and maps look at `_dropped`, which reaches them
    // through any records in between.
    void Follow(const Step& step, void* value, const TypeInfo& type) {
        _step = &step;
        Read(value, type);
        _step = step.outer;
    }

    // Calls `readEntry` with the number of each entry, up to the closing bracket.
    template <class F>
    void ReadEntries(char closing, F&& readEntry) {
        if (++_depth > Deepest) Fail("too many brackets within each other");
        // The caller has seen the opening bracket and left it to be taken here.
        ++_at;
        if (Next() != closing) {
            for (std::size_t index = 0;; ++index) {
                readEntry(index);
                const char next = Next();
                if (next == closing) break;
                if (next != ',') FailHere();
                // After a comma another entry must follow: in [1,] the closing bracket starts no
                // value and fails.
                ++_at;
            }
        }
        ++_at;
        --_depth;
    }

    // The loops below count in variables of their own, as the compiler can't tell the text from `_at` itself.

    // The next character that is no blank; it isn't taken.
    char Next() {
        const char* at = _at;
        while (at != _end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
        _at = at;
        return at == _end ? End : *at;
    }

    void Take(std::string_view word) {
        if (!std::string_view(_at, _end).starts_with(word)) FailHere();
        _at += word.size();
    }

    // Takes the key if it is this one, as it usually is.
    bool TakeKey(std::string_view name) {
        // Two quotes and the colon make the 3. This one check of the length covers the reads
        // below. A key with escapes, or with a blank before the colon, is left to ReadKey.
        if (Next() != '"' || static_cast<std::size_t>(_end - _at) < name.size() + 3) return false;
        const char* const behind = _at + 1 + name.size();
        if (behind[0] != '"' || behind[1] != ':' || std::memcmp(_at + 1, name.data(), name.size()) != 0)
            return false;
        _at = behind + 2;
        return true;
    }

    // Holds until the next text is read.
    std::string_view ReadKey() {
        if (Next() != '"') FailHere();
        const std::string_view key = ReadText();
        if (Next() != ':') FailHere();
        ++_at;
        return key;
    }

    // One bit in each of eight bytes. Multiplying LowBits by a character repeats it in all eight.
    static constexpr std::uint64_t LowBits = 0x0101010101010101, HighBits = 0x8080808080808080;

    // Whether one of eight characters ends a plain piece of text: a quote, a backslash or a control
    // character.
    static bool HasSpecial(std::uint64_t eight) {
        const auto below = [](std::uint64_t bytes, unsigned limit) {
            // Subtracting the limit sets the highest bit of a smaller byte: 0x1f - 0x20 gives
            // 0xff, while 0x41 - 0x20 gives 0x21. `~bytes` rules out those that had the bit
            // before. A borrow may mark a neighbour as well, but it starts at a real hit, so the
            // answer stays right.
            return (bytes - LowBits * limit) & ~bytes & HighBits;
        };
        // The exclusive or turns the wanted character into 0, the one value below 1.
        return (below(eight, 0x20) | below(eight ^ LowBits * '"', 1) | below(eight ^ LowBits * '\\', 1)) != 0;
    }

    // Starts at the opening quote and ends behind the closing one. Without escapes the result
    // points into the text itself; otherwise into `_unescaped`, which the next text with escapes
    // overwrites.
    std::string_view ReadText() {
        const char* const start = ++_at;
        std::uint64_t all = 0;  // has the highest bit of every character
        const auto takePlain = [&] {
            const char* at = _at;
            for (std::uint64_t eight; _end - at >= 8; at += 8) {
                std::memcpy(&eight, at, 8);
                // Something in these eight ends the piece; the loop below finds out where.
                if (HasSpecial(eight)) break;
                all |= eight;
            }
            for (; at != _end && *at != '"' && *at != '\\' && static_cast<unsigned char>(*at) >= 0x20; ++at) {
                all |= static_cast<unsigned char>(*at);
            }
            const std::string_view plain(_at, at);
            _at = at;
            // Past this line `_at` stands on a quote or a backslash, which the loop over escapes
            // relies on when it looks at it unchecked.
            if (at == _end || static_cast<unsigned char>(*at) < 0x20) FailHere();
            return plain;
        };
        std::string_view text = takePlain();
        if (*_at == '\\') {
            _unescaped = text;
            while (*_at == '\\') {
                ++_at;
                TakeEscaped();
                _unescaped += takePlain();
            }
            text = _unescaped;
        }
        ++_at;
        // Text of plain ASCII is UTF-8 by nature, so the slower check runs just for bytes with the
        // highest bit set.
        if ((all & HighBits) != 0 && !IsUtf8(text)) {
            // Back to the beginning, so that the message gives the place of the text rather than
            // its end.
            _at = start;
            Fail("broken UTF-8");
        }
        return text;
    }

    void TakeEscaped() {
        constexpr std::string_view letters = "\"\\/bfnrt", characters = "\"\\/\b\f\n\r\t";
        if (_at == _end) FailHere();
        if (*_at == 'u') {
            ++_at;
            char32_t character = TakeUnit();
            const bool isPair = character >= 0xD800 && character < 0xDC00;
            if (isPair) {
                Take("\\u");
                const char32_t low = TakeUnit();
                // If the second half is wrong, 0xDC00 stands in for it, which the check below
                // refuses just like a second half on its own.
                character = low >= 0xDC00 && low < 0xE000
                                ? 0x10000 + ((character - 0xD800) << 10) + (low - 0xDC00)
                                : 0xDC00;
            }
            if (character >= 0xDC00 && character < 0xE000) Fail("half a character");
            AppendCharacter(_unescaped, character);
            return;
        }
        const auto letter = letters.find(*_at);
        if (letter == letters.npos) FailHere();
        _unescaped += characters[letter];
        ++_at;
    }

    char32_t TakeUnit() {
        std::uint32_t unit = 0;
        const char* const end = _end - _at < 4 ? _end : _at + 4;
        // All four digits must be there; from_chars stops early at anything else, or at the end of
        // the text.
        if (std::from_chars(_at, end, unit, 16).ptr != _at + 4) FailHere();
        _at += 4;
        return unit;
    }

    bool ReadEnum(void* value, const EnumInfo& type) {
        const char* const start = _at;
        const std::string_view name = ReadText();
        if (const auto number = type.Parse(name)) {
            type.set(value, *number);
            return true;
        }
        // With nobody to report to, an unknown name is an error, shown at its opening quote.
        if (!_report) {
            _at = start;
            Refuse(type, '"');
        }
        Report(name, type);
        // The value keeps what it had; the nearest list or map sees the mark and takes the entry
        // out.
        _dropped = true;
        return false;
    }

    static bool IsDigit(char c) { return c >= '0' && c <= '9'; }
    static bool IsNumber(char first) { return first == '-' || IsDigit(first); }

    // Takes a number and gives its text. `digits` are its digits as one number, if they are few enough for
    // that, and `decimals` how many of them stand behind the point.
    struct Number {
        // For -12.50 `digits` is 1250 and `decimals` 2; the sign is found in `text` alone.
        std::string_view text;
        std::uint64_t digits = 0;
        int decimals = 0;
        bool isInteger = true, isShort = true;
    };
    Number TakeNumber() {
        Number number;
        const char* const start = _at;
        const auto takeDigits = [&] {
            const char* at = _at;
            for (; at != _end && IsDigit(*at); ++at) {
                // May overflow for long numbers, which is harmless as `isShort` then keeps it from
                // being used.
                number.digits = number.digits * 10 + static_cast<std::uint64_t>(*at - '0');
            }
            const auto count = static_cast<int>(at - _at);
            _at = at;
            if (count == 0) FailHere();
            return count;
        };
        if (*_at == '-') ++_at;
        const bool startsWithZero = _at != _end && *_at == '0';
        int digits = takeDigits();
        if (startsWithZero && digits > 1) Fail("a number can't start with 0");
        if (_at != _end && *_at == '.') {
            ++_at;
            number.isInteger = false;
            number.decimals = takeDigits();
            digits += number.decimals;
        }
        // Up to 18 digits stay below 10^18 and fit a signed 64-bit integer.
        number.isShort = digits < 19;
        if (_at != _end && (*_at == 'e' || *_at == 'E')) {
            ++_at;
            if (_at != _end && (*_at == '+' || *_at == '-')) ++_at;
            takeDigits();
            // The digits of the exponent have run into `digits` too, so it is of no use any more.
            number.isInteger = number.isShort = false;
        }
        number.text = std::string_view(start, _at);
        return number;
    }

    void ReadNumber(void* value, const TypeInfo& type) {
        const char* const start = _at;
        const Number number = TakeNumber();
        if (type.kind == Kind::Float    ? SetFloat(value, number)
            : type.kind == Kind::Double ? SetReal<double>(value, number.text)
                                        : SetInteger(value, type, number)) {
            return;
        }
        // Back to the number's first character for the message.
        _at = start;
        Fail("expected " + std::string(type.name) + ", found " + std::string(number.text));
    }

    static bool SetFloat(void* value, const Number& number) {
        constexpr float tens[] = {1, 1e1f, 1e2f, 1e3f, 1e4f, 1e5f, 1e6f, 1e7f, 1e8f, 1e9f, 1e10f};
        // A float holds integers up to 2^24 exactly, and powers of ten up to 10^10. Within these
        // bounds 12.5 is simply 125 / 10; the rest takes the slower way.
        if (!number.isShort || number.digits > 1 << 24 || number.decimals > 10) {
            return SetReal<float>(value, number.text);
        }
        // Both are exact, so that the division is the only rounding.
        const float size = static_cast<float>(number.digits) / tens[number.decimals];
        *static_cast<float*>(value) = number.text[0] == '-' ? -size : size;
        return true;
    }

    template <class T>
    static bool SetReal(void* value, std::string_view text) {
        T number{};
        if (ReadReal(text, number) != std::errc()) {
            // Too large, or too small to be told from 0.
            const auto exponent = text.find_first_of("eE");
            // Without an exponent, a leading 0 means small; with one, its minus does. So 1e-400 is
            // accepted, while 1e400 is refused. TakeNumber has made sure that the characters
            // looked at exist.
            const bool isSmall =
                exponent == text.npos ? text[text[0] == '-'] == '0' : text[exponent + 1] == '-';
            if (!isSmall) return false;
        }
        *static_cast<T*>(value) = number;
        return true;
    }

    static bool SetInteger(void* value, const TypeInfo& type, const Number& number) {
        if (number.isInteger) {
            // Few digits are at hand already; longer numbers are parsed again, which can still
            // fail for those beyond 64 bits.
            const auto integer = number.isShort ? std::optional(static_cast<std::int64_t>(number.digits) *
                                                                (number.text[0] == '-' ? -1 : 1))
                                                : ParseNumber<std::int64_t>(number.text);
            return integer && SetInteger(value, type, *integer);
        }
        constexpr double limit = 9007199254740992;  // 2^53; beyond it a double skips integers
        double real = 0;
        // Whole numbers in another notation are welcome: 3.0 and 1e3 pass, 1.5 doesn't. The limit
        // is checked before the conversion, which is undefined for a double out of range.
        return SetReal<double>(&real, number.text) && std::trunc(real) == real && std::abs(real) <= limit &&
               SetInteger(value, type, static_cast<std::int64_t>(real));
    }

    static bool SetInteger(void* value, const TypeInfo& type, std::int64_t number) {
        if (type.kind == Kind::Int64) {
            *static_cast<std::int64_t*>(value) = number;
            return true;
        }
        const auto small = static_cast<std::int32_t>(number);
        // A number that doesn't fit comes out changed: 3000000000 turns into -1294967296 and is
        // refused.
        if (small != number) return false;
        if (type.kind == Kind::Int32) {
            *static_cast<std::int32_t*>(value) = small;
        } else {
            type.As<EnumInfo>().set(value, small);
        }
        return true;
    }

    // A value that nobody wants.
    void Skip() {
        // Uses the same functions as real reading, so the rules for syntax and depth hold here as
        // well.
        const char first = Next();
        if (first == '{') {
            ReadEntries('}', [&](std::size_t) {
                ReadKey();
                Skip();
            });
        } else if (first == '[') {
            ReadEntries(']', [&](std::size_t) { Skip(); });
        } else if (first == '"') {
            ReadText();
        } else if (IsNumber(first)) {
            TakeNumber();
        } else {
            // Whatever begins none of the others must be one of the three words; a stray character
            // fails as a wrong null.
            Take(first == 't' ? "true" : first == 'f' ? "false" : "null");
        }
    }

    static std::string PathTo(const Step* step) {
        if (!step) return {};
        // Outer steps come first, which builds paths such as Heroes[3].Name.
        std::string path = PathTo(step->outer);
        if (step->member) {
            if (!path.empty()) path += '.';
            return path.append(step->member->name);
        }
        return path + "[" + (step->key ? ToText(step->key, *step->keyType) : std::to_string(step->index)) +
               "]";
    }

    void Report(std::string_view name, const TypeInfo& type) const {
        // Callers must have checked that there is a report.
        _report(PathTo(_step) + ": \"" + std::string(name) + "\" is no " + std::string(type.name));
    }

    [[noreturn]] void Refuse(const TypeInfo& expected, char first) const {
        const char* found = first == '{'                   ? "an object"
                            : first == '['                 ? "a list"
                            : first == '"'                 ? "a text"
                            : first == 't' || first == 'f' ? "a truth value"
                            : IsNumber(first)              ? "a number"
                                                           : nullptr;
        // A character that begins no value is a matter of syntax, not of type.
        if (!found) FailHere();
        Fail("expected " + std::string(expected.name) + ", found " + found);
    }

    [[noreturn]] void FailHere() const { Fail(_at == _end ? "incomplete JSON" : "syntax error"); }

    [[noreturn]] void Fail(const std::string& reason) const {
        const std::string_view before(_text.data(), _at);
        const auto line = std::count(before.begin(), before.end(), '\n') + 1;
        const std::size_t column =
            before.size() - (before.rfind('\n') + 1) + 1;  // without a break: npos + 1 = 0
        const std::string path = PathTo(_step);
        throw GameError("JSON, line " + std::to_string(line) + ", column " + std::to_string(column) +
                        (path.empty() ? "" : ", " + path) + ": " + reason);
    }

    const std::string_view _text;
    const char* _at;
    const char* const _end;
    // Text and report are borrowed and must outlive the reader.
    const JsonReport& _report;
    const Step* _step = nullptr;
    int _depth = 0;
    bool _dropped = false;   // the list or map entry at hand names no enumerator: it is taken out
    std::string _unescaped;  // the last text that had escapes
};

}  // namespace

void AppendJson(std::string& out, const void* value, const TypeInfo& type, const JsonFormat& format) {
    // If a value inside has no JSON, what was written before it stays in `out`.
    Writer(out, format).Write(value, type);
}

void ReadJson(std::string_view text, void* value, const TypeInfo& type, const JsonReport& report) {
    // The value is filled in place: when this throws, it keeps whatever had been read until then.
    Reader(text, report).ReadAll(value, type);
}

}  // namespace engine
