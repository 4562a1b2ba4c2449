// JSON texts to records and back, by the field names that FIELDS lists.
//
//   struct Song { std::string id; int level = 1; std::optional<std::string> title; FIELDS(Song, (), id, level, title) };
//   Song song = ReadJson<Song>(text, "song.json");   // throws JsonError: "song.json:3: level: expected a whole number, found text"
//   std::string text = WriteJson(song);              // {"id":"m001","level":3,"title":null}
//
// Reading: members are matched by exact name, unknown ones are ignored, missing or null ones keep the
// record's default. Numbers must fit their type. Wherever "absent" differs from "empty", use std::optional
// or a pointer. A list of those has no empty entries: null ones are left out.
// A field may be: bool, a number, a text, an enumeration (number or ENUM_NAMES name), a record, Json,
// Color ("#RRGGBB" or "#RRGGBBAA"), Vec2 to Vec4 or std::array ([x, y]), and of these a std::vector, a
// map from std::string, a std::optional, std::unique_ptr or std::shared_ptr.
//
// Lists of mixed classes hold pointers to a base. Only classes listed for the base can be named:
//   ENTRY_CLASSES(Key, TapKey, HoldKey)       // {"type": "HoldKey", "beat": 4}
#pragma once

#include <array>
#include <concepts>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Fields.h"

#define ENTRY_CLASSES(Base, ...) \
    [[maybe_unused]] inline ::engine::ClassList<__VA_ARGS__> EntryClasses(std::type_identity<Base>) { return {}; }

namespace engine {

struct Color;

class JsonError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Any JSON value, for data whose shape isn't known. Reading a missing or different value gives the
// default passed, so look-ups can be chained: answer["data"]["count"].Int().
class Json {
  public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;  // in the order of the text

    Json() = default;
    Json(std::nullptr_t) {}
    Json(std::same_as<bool> auto value) : _value(value) {}
    Json(std::integral auto value)
        requires(!std::same_as<decltype(value), bool>)
        : _value(int64_t(value)) {
        if (std::cmp_greater(value, INT64_MAX)) _value = uint64_t(value);
    }
    Json(std::floating_point auto value) : _value(double(value)) {}
    Json(const char* text) : _value(std::string(text)) {}
    Json(std::string_view text) : _value(std::string(text)) {}
    Json(std::string text) : _value(std::move(text)) {}
    Json(Array items) : _value(std::move(items)) {}
    Json(Object members) : _value(std::move(members)) {}

    bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
    bool IsText() const { return std::holds_alternative<std::string>(_value); }
    bool IsArray() const { return std::holds_alternative<Array>(_value); }
    bool IsObject() const { return std::holds_alternative<Object>(_value); }
    bool IsNumber() const;

    bool Bool(bool otherwise = false) const;
    int64_t Int(int64_t otherwise = 0) const;
    uint64_t UInt(uint64_t otherwise = 0) const;
    double Number(double otherwise = 0) const;
    const std::string& Text() const;  // empty for anything but a text
    const Array& Items() const;
    const Object& Members() const;

    const Json& operator[](std::string_view name) const;  // null when absent
    const Json& At(size_t index) const;
    Json& operator[](std::string_view name);  // adds the member; a value that is no object becomes one
    void Add(Json item);                      // a value that is no array becomes one

    bool operator==(const Json&) const = default;

  private:
    friend struct JsonAccess;
    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Array, Object> _value;
};

template <class... Classes>
struct ClassList {};

// How a C++ type is laid out, in plain data: the reader and writer are compiled once, not per record.
struct JsonType;

struct JsonField {
    std::string_view name;
    size_t offset;
    const JsonType* type;
};

struct JsonClass {
    std::string_view name;
    const JsonType* type;
    void* (*make)(void* pointer);             // a new object behind the pointer field
    const void* (*match)(const void* object);  // the object as this very class, or null
};

struct JsonType {
    enum class Kind : uint8_t {
        Bool, Int, UInt, Float, Double, Text, Enum, Color, Any, Record, Fixed, List, Map, Pointer
    };
    using Visit = void (*)(void* context, std::string_view key, const void* value);

    Kind kind{};
    size_t size = 0;                  // bytes of a number; count of a Fixed
    size_t stride = 0;                // bytes of one entry of a Fixed
    const JsonType* inner = nullptr;  // of entries, and of an enumeration's number

    const std::vector<JsonField>& (*fields)() = nullptr;
    bool (*enumValue)(std::string_view name, void* target) = nullptr;
    std::string_view (*enumName)(const void* value) = nullptr;
    void (*clear)(void* container) = nullptr;
    void* (*add)(void* container, std::string_view key) = nullptr;  // a new entry
    void (*each)(const void* container, Visit visit, void* context) = nullptr;
    std::span<const JsonClass> (*classes)() = nullptr;  // of a pointer to mixed classes
    const void* (*pointee)(const void* pointer) = nullptr;
};

template <class T>
struct JsonTypeOf {
    static const JsonType type;
};

void ReadJson(std::string_view text, const JsonType& type, void* target, std::string_view name);
void WriteJson(std::string& text, const JsonType& type, const void* value, bool indented);

// `name` says in errors where the text comes from.
template <class T>
T ReadJson(std::string_view text, std::string_view name = "JSON") {
    T value{};
    ReadJson(text, JsonTypeOf<T>::type, &value, name);
    return value;
}

// Sets only the members that the text has.
template <class T>
void ReadJsonInto(T& target, std::string_view text, std::string_view name = "JSON") {
    ReadJson(text, JsonTypeOf<T>::type, &target, name);
}

template <class T>
std::string WriteJson(const T& value) {
    std::string text;
    WriteJson(text, JsonTypeOf<T>::type, &value, false);
    return text;
}

template <class T>
std::string WriteJsonIndented(const T& value) {
    std::string text;
    WriteJson(text, JsonTypeOf<T>::type, &value, true);
    return text;
}

// From here on: the descriptions of types.

template <class T>
concept JsonList = requires(T& list) { list.emplace_back(); list.reserve(1); };
template <class T>
concept JsonMap = std::same_as<typename T::key_type, std::string> && requires { typename T::mapped_type; };
template <class T>
concept JsonFixed = requires { typename T::value_type; T::length(); } || requires { std::tuple_size<T>::value; };
template <class T>
concept HasEntryClasses = requires { EntryClasses(std::type_identity<T>{}); };

template <class Pointer, class Base, class... Classes>
std::span<const JsonClass> JsonClassesOf(ClassList<Classes...>) {
    static constexpr JsonClass classes[] = {
        {ClassNameOf(static_cast<const Classes*>(nullptr)), &JsonTypeOf<Classes>::type,
         [](void* pointer) -> void* {
             auto* object = new Classes();
             *static_cast<Pointer*>(pointer) = Pointer(object);
             return object;
         },
         [](const void* object) -> const void* {
             auto* base = static_cast<const Base*>(object);
             return typeid(*base) == typeid(Classes) ? dynamic_cast<const Classes*>(base) : nullptr;
         }}...};
    return classes;
}

template <class T>
const std::vector<JsonField>& JsonFieldsOf() {
    static const std::vector<JsonField> fields = [] {
        std::vector<JsonField> list;
        auto sample = std::make_unique<T>();
        VisitFields(*sample, [&]<class Member>(const char* name, Member& member) {
            auto offset = reinterpret_cast<char*>(&member) - reinterpret_cast<char*>(sample.get());
            list.push_back({name, size_t(offset), &JsonTypeOf<Member>::type});
        });
        return list;
    }();
    return fields;
}

template <class T>
constexpr JsonType MakeJsonType() {
    using Kind = JsonType::Kind;
    if constexpr (std::is_same_v<T, bool>) {
        return {.kind = Kind::Bool};
    } else if constexpr (std::is_integral_v<T>) {
        return {.kind = std::is_signed_v<T> ? Kind::Int : Kind::UInt, .size = sizeof(T)};
    } else if constexpr (std::is_floating_point_v<T>) {
        return {.kind = sizeof(T) == 4 ? Kind::Float : Kind::Double, .size = sizeof(T)};
    } else if constexpr (std::is_enum_v<T>) {
        JsonType type{.kind = Kind::Enum, .inner = &JsonTypeOf<std::underlying_type_t<T>>::type};
        if constexpr (HasEnumNames<T>) {
            type.enumValue = [](std::string_view name, void* target) {
                for (auto& entry : EnumNames(static_cast<T*>(nullptr)))
                    if (entry.name == name) return *static_cast<T*>(target) = entry.value, true;
                return false;
            };
            type.enumName = [](const void* value) {
                for (auto& entry : EnumNames(static_cast<T*>(nullptr)))
                    if (entry.value == *static_cast<const T*>(value)) return entry.name;
                return std::string_view{};
            };
        }
        return type;
    } else if constexpr (std::is_same_v<T, std::string>) {
        return {.kind = Kind::Text};
    } else if constexpr (std::is_same_v<T, Json>) {
        return {.kind = Kind::Any};
    } else if constexpr (std::is_same_v<T, Color>) {
        return {.kind = Kind::Color};
    } else if constexpr (HasFields<T>) {
        return {.kind = Kind::Record, .fields = &JsonFieldsOf<T>};
    } else if constexpr (JsonMap<T>) {
        return {.kind = Kind::Map,
                .inner = &JsonTypeOf<typename T::mapped_type>::type,
                .clear = [](void* map) { static_cast<T*>(map)->clear(); },
                .add = [](void* map, std::string_view key) -> void* {
                    return &(*static_cast<T*>(map))[std::string(key)];
                },
                .each = [](const void* map, JsonType::Visit visit, void* context) {
                    for (auto& [key, value] : *static_cast<const T*>(map)) visit(context, key, &value);
                }};
    } else if constexpr (JsonList<T>) {
        static_assert(!std::is_same_v<T, std::vector<bool>>, "use std::vector<uint8_t>");
        return {.kind = Kind::List,
                .inner = &JsonTypeOf<typename T::value_type>::type,
                .clear = [](void* list) { static_cast<T*>(list)->clear(); },
                .add = [](void* list, std::string_view) -> void* {
                    return &static_cast<T*>(list)->emplace_back();
                },
                .each = [](const void* list, JsonType::Visit visit, void* context) {
                    for (auto& value : *static_cast<const T*>(list)) visit(context, {}, &value);
                }};
    } else if constexpr (JsonFixed<T>) {
        using Entry = typename T::value_type;
        return {.kind = Kind::Fixed,
                .size = sizeof(T) / sizeof(Entry),
                .stride = sizeof(Entry),
                .inner = &JsonTypeOf<Entry>::type};
    } else {  // std::optional, std::unique_ptr, std::shared_ptr
        using Entry = std::remove_cvref_t<decltype(*std::declval<T&>())>;
        JsonType type{.kind = Kind::Pointer, .pointee = [](const void* pointer) -> const void* {
                          auto& value = *static_cast<const T*>(pointer);
                          return value ? &*value : nullptr;
                      }};
        if constexpr (!std::is_abstract_v<Entry>) {
            type.inner = &JsonTypeOf<Entry>::type;
            type.add = [](void* pointer, std::string_view) -> void* {
                auto& value = *static_cast<T*>(pointer);
                if constexpr (requires { value.emplace(); }) {
                    return &value.emplace();
                } else {
                    auto* entry = new Entry();  // the pointer may be one to const
                    value = T(entry);
                    return entry;
                }
            };
        }
        if constexpr (HasEntryClasses<Entry>)
            type.classes = [] {
                return JsonClassesOf<T, Entry>(decltype(EntryClasses(std::type_identity<Entry>{})){});
            };
        return type;
    }
}

template <class T>
constinit const JsonType JsonTypeOf<T>::type = MakeJsonType<T>();

}  // namespace engine
