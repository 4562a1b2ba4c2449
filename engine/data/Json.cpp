#include "engine/data/Json.h"

#include <simdjson.h>

#include <charconv>
#include <cstring>

#include "engine/core/FieldText.h"
#include "engine/core/Log.h"

namespace engine {

using simdjson::error_code;
namespace ondemand = simdjson::ondemand;
using Kind = JsonType::Kind;

struct JsonAccess {
    static auto& Value(Json& json) { return json._value; }
    static auto& Value(const Json& json) { return json._value; }
};

namespace {

constexpr int maxDepth = 200;

// Where the reader stands, as a chain through the call stack: only an error reads it.
struct Place {
    const Place* outer = nullptr;
    std::string_view member;
    size_t index = 0;
    int depth = 0;

    Place In(std::string_view name) const { return {this, name, 0, depth + 1}; }
    Place At(size_t position) const { return {this, {}, position, depth + 1}; }
    std::string Path() const {
        if (!outer) return {};
        std::string path = outer->Path();
        if (member.empty()) return path + "[" + std::to_string(index) + "]";
        return path + (path.empty() ? "" : ".") + std::string(member);
    }
};

// What a value is by its first letter, except for numbers: those are expected where this is asked.
std::string_view Found(char first) {
    switch (first) {
        case '"': return "text";
        case '{': return "an object";
        case '[': return "a list";
        case 't':
        case 'f': return "true or false";
        case 'n': return "null";
        default: return "";
    }
}

class Reader {
  public:
    Reader(std::string_view text, std::string_view name) : _name(name), _text(text) {
        auto error = _parser.iterate(text.data(), text.size(), text.size() + simdjson::SIMDJSON_PADDING).get(_document);
        if (error) throw JsonError(Join(name, ": ", simdjson::error_message(error)));
    }

    void Read(const JsonType& type, void* target) {
        ondemand::value value;
        Place root;
        if (_document.get_value().get(value)) Fail(root, "expected an object or a list");
        Read(value, type, target, root);
        const char* rest;
        if (!_document.current_location().get(rest)) Fail(root, "more text after the end");
    }

  private:
    void Read(ondemand::value& value, const JsonType& type, void* target, const Place& place) {
        if (place.depth > maxDepth) Fail(place, "nested too deeply");
        char first = value.raw_json_token()[0];
        if (first == 'n') return SkipNull(value, place);
        switch (type.kind) {
            case Kind::Bool: {
                bool flag;
                if (value.get_bool().get(flag)) Expected("true or false", first, place);
                *static_cast<bool*>(target) = flag;
                return;
            }
            case Kind::Int: return ReadInt(value, type.size, target, first, place);
            case Kind::UInt: return ReadUInt(value, type.size, target, first, place);
            case Kind::Float:
            case Kind::Double: {
                double number;
                if (value.get_double().get(number)) Expected("a number", first, place);
                if (type.kind == Kind::Float) *static_cast<float*>(target) = float(number);
                else *static_cast<double*>(target) = number;
                return;
            }
            case Kind::Text: return ReadText(value, *static_cast<std::string*>(target), first, place);
            case Kind::Enum: {
                if (first != '"') return Read(value, *type.inner, target, place);
                std::string name;
                ReadText(value, name, first, place);
                if (!type.enumValue || !type.enumValue(name, target)) Fail(place, "unknown name \"" + name + "\"");
                return;
            }
            case Kind::Color: return ReadColor(value, *static_cast<Color*>(target), first, place);
            case Kind::Any: return ReadAny(value, *static_cast<Json*>(target), first, place);
            case Kind::Record: return ReadRecord(value, type, target, first, place);
            case Kind::Fixed: {
                size_t index = 0;
                for (auto item : OpenArray(value, first, place)) {
                    Place here = place.At(index);
                    if (index == type.size) Fail(here, Join("expected ", type.size, " entries"));
                    ondemand::value entry;
                    Check(std::move(item).get(entry), here);
                    Read(entry, *type.inner, static_cast<char*>(target) + index++ * type.stride, here);
                }
                if (index != type.size) Fail(place, Join("expected ", type.size, " entries, found ", index));
                return;
            }
            case Kind::List: {
                type.clear(target);
                size_t index = 0;
                for (auto item : OpenArray(value, first, place)) {
                    Place here = place.At(index++);
                    ondemand::value entry;
                    Check(std::move(item).get(entry), here);
                    // Whoever walks a list of pointers shall find something behind each.
                    bool isHole = type.inner->kind == Kind::Pointer && entry.raw_json_token()[0] == 'n';
                    isHole ? SkipNull(entry, here) : Read(entry, *type.inner, type.add(target, {}), here);
                }
                return;
            }
            case Kind::Map: {
                type.clear(target);
                for (auto item : OpenObject(value, first, place)) {
                    ondemand::field field;
                    Check(std::move(item).get(field), place);
                    std::string_view key;
                    Check(field.unescaped_key().get(key), place);
                    Read(field.value(), *type.inner, type.add(target, key), place.In(key));
                }
                return;
            }
            case Kind::Pointer: {
                if (type.classes) return ReadMixed(value, type, target, first, place);
                return Read(value, *type.inner, type.add(target, {}), place);
            }
        }
    }

    void ReadRecord(ondemand::value& value, const JsonType& type, void* target, char first, const Place& place) {
        ReadMembers(OpenObject(value, first, place), type, target, place);
    }

    // Writers keep the order of members, so the next field is nearly always the right one.
    void ReadMembers(ondemand::object object, const JsonType& type, void* target, const Place& place) {
        auto& fields = type.fields();
        size_t next = 0;
        for (auto item : object) {
            ondemand::field member;
            Check(std::move(item).get(member), place);
            const char* key = member.key().raw();
            size_t index = next;
            for (size_t tried = 0; tried < fields.size(); ++tried, ++index) {
                if (index >= fields.size()) index = 0;
                auto& name = fields[index].name;
                if (std::memcmp(key, name.data(), name.size()) || key[name.size()] != '"') continue;
                Read(member.value(), *fields[index].type, static_cast<char*>(target) + fields[index].offset,
                     place.In(name));
                next = index + 1;
                break;
            }
        }
    }

    void ReadMixed(ondemand::value& value, const JsonType& type, void* target, char first, const Place& place) {
        auto object = OpenObject(value, first, place);
        std::string_view name;
        bool named = !object.find_field_unordered("type").get(name);
        for (auto& entry : type.classes()) {
            if (named ? entry.name != name : entry.type != type.inner) continue;
            bool isEmpty;
            Check(object.reset().get(isEmpty), place);
            return ReadMembers(object, *entry.type, entry.make(target), place);
        }
        Fail(place, named ? "no such type here: \"" + std::string(name) + "\"" : "the type is missing");
    }

    void ReadInt(ondemand::value& value, size_t size, void* target, char first, const Place& place) {
        int64_t number;
        if (value.get_int64().get(number)) Expected("a whole number", first, place);
        auto store = [&]<class T>(T) {
            if (number != T(number)) Fail(place, "the number is too large");
            *static_cast<T*>(target) = T(number);
        };
        size == 8 ? store(int64_t{}) : size == 4 ? store(int32_t{}) : size == 2 ? store(int16_t{}) : store(int8_t{});
    }

    void ReadUInt(ondemand::value& value, size_t size, void* target, char first, const Place& place) {
        uint64_t number;
        if (value.get_uint64().get(number)) Expected("a whole number from 0", first, place);
        auto store = [&]<class T>(T) {
            if (number != T(number)) Fail(place, "the number is too large");
            *static_cast<T*>(target) = T(number);
        };
        size == 8   ? store(uint64_t{})
        : size == 4 ? store(uint32_t{})
        : size == 2 ? store(uint16_t{})
                    : store(uint8_t{});
    }

    void ReadText(ondemand::value& value, std::string& target, char first, const Place& place) {
        if (first != '"') Expected("a text", first, place);
        // A token reaches to the next one, so it may end in blanks.
        std::string_view token = value.raw_json_token();
        token = token.substr(1, token.rfind('"') - 1);
        if (!std::memchr(token.data(), '\\', token.size())) {
            target.assign(token);
            Check(value.get_raw_json_string().error(), place);
            return;
        }
        std::string_view text;
        Check(value.get_string().get(text), place);
        target.assign(text);
    }

    void ReadColor(ondemand::value& value, Color& target, char first, const Place& place) {
        std::string text;
        ReadText(value, text, first, place);
        auto color = ReadHexColor(text);
        if (!color) Fail(place, "expected a colour like \"#D92A5A\"");
        target = *color;
    }

    void ReadAny(ondemand::value& value, Json& target, char first, const Place& place) {
        auto& any = JsonAccess::Value(target);
        if (first == '{') {
            auto& members = any.emplace<Json::Object>();
            for (auto item : OpenObject(value, first, place)) {
                ondemand::field field;
                Check(std::move(item).get(field), place);
                std::string_view key;
                Check(field.unescaped_key().get(key), place);
                auto& member = members.emplace_back(std::string(key), Json());
                Read(field.value(), JsonTypeOf<Json>::type, &member.second, place.In(member.first));
            }
        } else if (first == '[') {
            auto& items = any.emplace<Json::Array>();
            for (auto item : OpenArray(value, first, place)) {
                Place here = place.At(items.size());
                ondemand::value entry;
                Check(std::move(item).get(entry), here);
                Read(entry, JsonTypeOf<Json>::type, &items.emplace_back(), here);
            }
        } else if (first == '"') {
            ReadText(value, any.emplace<std::string>(), first, place);
        } else if (first == 't' || first == 'f') {
            Check(value.get_bool().get(any.emplace<bool>()), place);
        } else {
            ondemand::number number;
            Check(value.get_number().get(number), place);
            if (number.is_int64()) any = number.get_int64();
            else if (number.is_uint64()) any = number.get_uint64();
            else any = number.get_double();
        }
    }

    void SkipNull(ondemand::value& value, const Place& place) {
        bool isNull = false;
        Check(value.is_null().get(isNull), place);
        if (!isNull) Fail(place, "not a JSON value");
    }

    ondemand::object OpenObject(ondemand::value& value, char first, const Place& place) {
        ondemand::object object;
        if (first != '{') Expected("an object", first, place);
        Check(value.get_object().get(object), place);
        return object;
    }

    ondemand::array OpenArray(ondemand::value& value, char first, const Place& place) {
        ondemand::array array;
        if (first != '[') Expected("a list", first, place);
        Check(value.get_array().get(array), place);
        return array;
    }

    void Check(error_code error, const Place& place) {
        if (error) Fail(place, simdjson::error_message(error));
    }

    [[noreturn]] void Expected(std::string_view what, char first, const Place& place) {
        auto found = Found(first);
        Fail(place, Join("expected ", what, found.empty() ? "" : ", found ", found));
    }

    [[noreturn]] void Fail(const Place& place, std::string_view what) {
        std::string where = place.Path();
        const char* at;
        if (_document.current_location().get(at)) at = _text.data() + _text.size();
        auto line = 1 + std::count(_text.data(), std::min(at, _text.data() + _text.size()), '\n');
        throw JsonError(Join(_name, ":", line, ": ", where, where.empty() ? "" : ": ", what));
    }

    std::string_view _name;
    std::string_view _text;  // with room behind it
    ondemand::parser _parser;
    ondemand::document _document;
};

class Writer {
  public:
    Writer(std::string& text, bool indented) : _text(text), _indented(indented) {}

    void Write(const JsonType& type, const void* value) {
        switch (type.kind) {
            case Kind::Bool: _text += *static_cast<const bool*>(value) ? "true" : "false"; return;
            case Kind::Int:
                return type.size == 8   ? Number(*static_cast<const int64_t*>(value))
                       : type.size == 4 ? Number(*static_cast<const int32_t*>(value))
                       : type.size == 2 ? Number(*static_cast<const int16_t*>(value))
                                        : Number(int(*static_cast<const int8_t*>(value)));
            case Kind::UInt:
                return type.size == 8   ? Number(*static_cast<const uint64_t*>(value))
                       : type.size == 4 ? Number(*static_cast<const uint32_t*>(value))
                       : type.size == 2 ? Number(*static_cast<const uint16_t*>(value))
                                        : Number(unsigned(*static_cast<const uint8_t*>(value)));
            case Kind::Float: return Real(*static_cast<const float*>(value));
            case Kind::Double: return Real(*static_cast<const double*>(value));
            case Kind::Text: return Text(*static_cast<const std::string*>(value));
            case Kind::Enum: {
                auto name = type.enumName ? type.enumName(value) : std::string_view{};
                return name.empty() ? Write(*type.inner, value) : Text(name);
            }
            case Kind::Color: {
                auto& color = *static_cast<const Color*>(value);
                char text[12];
                auto part = [](float share) { return unsigned(std::lround(std::clamp(share, 0.f, 1.f) * 255)); };
                std::snprintf(text, sizeof text, "#%02X%02X%02X%02X", part(color.r), part(color.g), part(color.b),
                              part(color.a));
                return Text(text);
            }
            case Kind::Any: return Any(*static_cast<const Json*>(value));
            case Kind::Record: return Record(type, value, {});
            case Kind::Fixed:
                Open('[');
                for (size_t i = 0; i < type.size; ++i) {
                    Next();
                    Write(*type.inner, static_cast<const char*>(value) + i * type.stride);
                }
                return Close(']');
            case Kind::List:
            case Kind::Map: {
                struct Context {
                    Writer* writer;
                    const JsonType* inner;
                } context{this, type.inner};
                Open(type.kind == Kind::List ? '[' : '{');
                type.each(value, type.kind == Kind::List ? WriteItem<Context> : WriteMember<Context>, &context);
                return Close(type.kind == Kind::List ? ']' : '}');
            }
            case Kind::Pointer: {
                auto* pointee = type.pointee(value);
                if (!pointee) return void(_text += "null");
                if (!type.classes) return Write(*type.inner, pointee);
                for (auto& entry : type.classes())
                    if (auto* object = entry.match(pointee)) return Record(*entry.type, object, entry.name);
                throw JsonError("a class is missing in ENTRY_CLASSES");
            }
        }
    }

  private:
    template <class Context>
    static void WriteItem(void* context, std::string_view, const void* value) {
        auto& [writer, inner] = *static_cast<Context*>(context);
        writer->Next();
        writer->Write(*inner, value);
    }

    template <class Context>
    static void WriteMember(void* context, std::string_view key, const void* value) {
        auto& [writer, inner] = *static_cast<Context*>(context);
        writer->Key(key);
        writer->Write(*inner, value);
    }

    void Record(const JsonType& type, const void* value, std::string_view className) {
        Open('{');
        if (!className.empty()) Key("type"), Text(className);
        for (auto& field : type.fields()) {
            Key(field.name);
            Write(*field.type, static_cast<const char*>(value) + field.offset);
        }
        Close('}');
    }

    void Any(const Json& json) {
        std::visit(
            [&]<class T>(const T& value) {
                if constexpr (std::is_same_v<T, std::monostate>) {
                    _text += "null";
                } else if constexpr (std::is_same_v<T, Json::Array>) {
                    Open('[');
                    for (auto& item : value) Next(), Any(item);
                    Close(']');
                } else if constexpr (std::is_same_v<T, Json::Object>) {
                    Open('{');
                    for (auto& [key, member] : value) Key(key), Any(member);
                    Close('}');
                } else {
                    Write(JsonTypeOf<T>::type, &value);
                }
            },
            JsonAccess::Value(json));
    }

    template <class T>
    void Number(T value) {
        char digits[32];
        _text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
    }

    template <class T>
    void Real(T value) {
        std::isfinite(value) ? Number(value) : void(_text += "null");
    }

    void Text(std::string_view text) {
        _text += '"';
        size_t done = 0;
        for (size_t i = 0; i < text.size(); ++i) {
            auto c = static_cast<unsigned char>(text[i]);
            if (c >= ' ' && c != '"' && c != '\\') continue;
            _text.append(text, done, i - done);
            done = i + 1;
            switch (c) {
                case '"': _text += "\\\""; break;
                case '\\': _text += "\\\\"; break;
                case '\n': _text += "\\n"; break;
                case '\t': _text += "\\t"; break;
                default:
                    char code[8];
                    std::snprintf(code, sizeof code, "\\u%04x", c);
                    _text += code;
            }
        }
        _text.append(text, done);
        _text += '"';
    }

    void Open(char bracket) {
        _text += bracket;
        ++_depth;
    }

    void Close(char bracket) {
        --_depth;
        if (_indented && _text.back() != '[' && _text.back() != '{') Break();
        _text += bracket;
    }

    void Next() {
        if (_text.back() != '[' && _text.back() != '{') _text += ',';
        if (_indented) Break();
    }

    void Key(std::string_view name) {
        Next();
        Text(name);
        _text += _indented ? ": " : ":";
    }

    void Break() { _text.append(1, '\n').append(_depth * 2, ' '); }

    std::string& _text;
    bool _indented;
    size_t _depth = 0;
};

}  // namespace

void ReadJson(std::string_view text, const JsonType& type, void* target, std::string_view name) {
    // The parser may look a few bytes past the end.
    std::string padded;
    padded.reserve(text.size() + simdjson::SIMDJSON_PADDING);
    padded = text;
    Reader(padded, name).Read(type, target);
}

void WriteJson(std::string& text, const JsonType& type, const void* value, bool indented) {
    Writer(text, indented).Write(type, value);
}

bool Json::IsNumber() const { return _value.index() >= 2 && _value.index() <= 4; }

bool Json::Bool(bool otherwise) const {
    auto* value = std::get_if<bool>(&_value);
    return value ? *value : otherwise;
}

int64_t Json::Int(int64_t otherwise) const {
    if (auto* value = std::get_if<int64_t>(&_value)) return *value;
    if (auto* value = std::get_if<uint64_t>(&_value)) return int64_t(*value);
    return otherwise;
}

uint64_t Json::UInt(uint64_t otherwise) const { return uint64_t(Int(int64_t(otherwise))); }

double Json::Number(double otherwise) const {
    if (auto* value = std::get_if<double>(&_value)) return *value;
    if (auto* value = std::get_if<uint64_t>(&_value)) return double(*value);
    if (auto* value = std::get_if<int64_t>(&_value)) return double(*value);
    return otherwise;
}

const std::string& Json::Text() const {
    static const std::string none;
    auto* value = std::get_if<std::string>(&_value);
    return value ? *value : none;
}

const Json::Array& Json::Items() const {
    static const Array none;
    auto* value = std::get_if<Array>(&_value);
    return value ? *value : none;
}

const Json::Object& Json::Members() const {
    static const Object none;
    auto* value = std::get_if<Object>(&_value);
    return value ? *value : none;
}

const Json& Json::operator[](std::string_view name) const {
    static const Json none;
    for (auto& [key, value] : Members())
        if (key == name) return value;
    return none;
}

const Json& Json::At(size_t index) const {
    static const Json none;
    return index < Items().size() ? Items()[index] : none;
}

Json& Json::operator[](std::string_view name) {
    if (!IsObject()) _value = Object();
    auto& members = std::get<Object>(_value);
    for (auto& [key, value] : members)
        if (key == name) return value;
    return members.emplace_back(std::string(name), Json()).second;
}

void Json::Add(Json item) {
    if (!IsArray()) _value = Array();
    std::get<Array>(_value).push_back(std::move(item));
}

}  // namespace engine
