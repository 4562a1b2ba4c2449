// One list of fields per class, written once, read by everything that turns text into objects and
// back: server answers, scene files, data assets, saves.
//
//   struct Song { std::string id; int level = 1; FIELDS(Song, (), id, level) };
//   class View : public Component { Ref<Button> _close; FIELDS(View, (), _close) };
//
// VisitFields(object, visit) calls visit("id", object.id) for every field, bases first.
// ENUM_NAMES(Kind, Tap, Hold) lets an enumeration be written by its members' names.
#pragma once

#include <cstddef>
#include <span>
#include <string_view>
#include <type_traits>

#define FIELDS_PARENS ()
#define FIELDS_EXPAND(...) FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(__VA_ARGS__))))
#define FIELDS_EXPAND4(...) FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(__VA_ARGS__))))
#define FIELDS_EXPAND3(...) FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(__VA_ARGS__))))
#define FIELDS_EXPAND2(...) __VA_ARGS__
#define FIELDS_EACH(macro, ...) __VA_OPT__(FIELDS_EXPAND(FIELDS_EACH_STEP(macro, __VA_ARGS__)))
#define FIELDS_EACH_STEP(macro, first, ...) macro(first) __VA_OPT__(FIELDS_EACH_AGAIN FIELDS_PARENS(macro, __VA_ARGS__))
#define FIELDS_EACH_AGAIN() FIELDS_EACH_STEP

#define FIELDS_VISIT(member) visit(#member, self.member);
#define FIELDS_VISIT_BASE(Base) VisitFields(static_cast<Base&>(self), visit);
#define FIELDS_UNWRAP(...) __VA_ARGS__

#define FIELDS(Class, Bases, ...)                                                                   \
    template <class Visit>                                                                          \
    friend void VisitFields(Class& self, Visit&& visit) {                                           \
        (void)self, (void)visit;                                                                    \
        FIELDS_EACH(FIELDS_VISIT_BASE, FIELDS_UNWRAP Bases)                                         \
        FIELDS_EACH(FIELDS_VISIT, __VA_ARGS__)                                                      \
    }                                                                                               \
    [[maybe_unused]] friend constexpr std::string_view ClassNameOf(const Class*) { return #Class; } \
    static inline const ::engine::Registered<Class, ::engine::IsOwnSource(__FILE__, __BASE_FILE__)> registered_{};

#define ENUM_ENTRY(member) {#member, Enum::member},
#define ENUM_NAMES(Type, ...)                                                                          \
    inline std::span<const ::engine::EnumEntry<Type>> EnumNames(Type*) {                               \
        using Enum = Type;                                                                             \
        static constexpr ::engine::EnumEntry<Type> entries[] = {FIELDS_EACH(ENUM_ENTRY, __VA_ARGS__)}; \
        return entries;                                                                                \
    }

namespace engine {

template <class T>
struct EnumEntry {
    std::string_view name;
    T value;
};

template <class T>
concept HasFields = requires(T& object) {
    VisitFields(object, [](const char*, auto&) {});
};

template <class T>
concept HasEnumNames = std::is_enum_v<T> && requires {
    EnumNames(static_cast<T*>(nullptr));
};

// Classes that can be named in a scene file enter a register when the program starts. A class
// takes part by deriving from a base that declares `static void RegisterClass<T>(name)`.
// That takes much to compile, so only the source file named like the header does it: every component
// needs one.
template <class T, bool isOwnSource>
struct Registered {
    using Type = T;
};

template <class T>
struct Registered<T, true> {
    using Type = T;
    Registered() {
        if constexpr (requires { T::template RegisterClass<T>(std::string_view{}); })
            T::template RegisterClass<T>(ClassNameOf(static_cast<const T*>(nullptr)));
    }
};

// "ui/Button.h" belongs to "ui/Button.cpp".
constexpr bool IsOwnSource(std::string_view header, std::string_view source) {
    const auto stem = [](std::string_view path) {
        path.remove_prefix(path.find_last_of('/') + 1);
        return path.substr(0, path.find('.'));
    };
    return stem(header) == stem(source);
}

}  // namespace engine
