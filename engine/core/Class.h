// The register of component classes and their fields: scene files and cloning work through it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/FieldText.h"
#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

namespace engine {

class Component;
class Object;

// From each original inside a copied tree to its copy.
using CloneMap = std::unordered_map<const void*, void*>;

struct FieldInfo;

// What can be done with a field without knowing its type at compile time. Except for copying, what a type
// cannot do is none.
struct FieldType {
    std::type_index type;
    void (*copy)(void* to, const void* from, const CloneMap& copies);
    // From the words of a scene file; throws std::runtime_error that says what is wrong with them.
    void (*read)(void* field, std::string_view text) = nullptr;
    // Makes a handle, or the next one of a list of handles, point to the object or its component. False
    // when the object has no such component.
    bool (*refer)(void* field, Object& target) = nullptr;
    // The fields of a record.
    std::vector<FieldInfo> (*parts)(void* record) = nullptr;
    // Makes a list longer and returns its items from the first new one on.
    std::vector<FieldInfo> (*grow)(void* list, size_t count) = nullptr;
};

struct FieldInfo {
    std::string_view name;
    void* address;
    const FieldType* type;

    template <class T>
    T* As() const {
        return type->type == typeid(T) ? static_cast<T*>(address) : nullptr;
    }
};

template <class T>
const FieldType* FieldTypeOf();

namespace detail {
template <class T>
void CopyField(T& to, const T& from, const CloneMap& copies);

template <class T>
void CopyRef(Ref<T>& to, const Ref<T>& from, const CloneMap& copies) {
    const auto copy = copies.find(from.Get());
    to = copy == copies.end() ? from : Ref<T>(static_cast<T*>(copy->second));
}
template <class T>
void CopyRef(std::vector<T>& to, const std::vector<T>& from, const CloneMap& copies) {
    to.resize(from.size());
    for (size_t i = 0; i < from.size(); ++i) CopyField(to[i], from[i], copies);
}

template <class T>
void CopyField(T& to, const T& from, const CloneMap& copies) {
    if constexpr (requires { CopyRef(to, from, copies); } && !std::is_same_v<T, std::vector<bool>>) {
        CopyRef(to, from, copies);
    } else if constexpr (HasFields<T>) {
        VisitFields(const_cast<T&>(from), [&]<class U>(const char*, U& field) {
            const auto offset = reinterpret_cast<const char*>(&field) - reinterpret_cast<const char*>(&from);
            CopyField(*reinterpret_cast<U*>(reinterpret_cast<char*>(&to) + offset), field, copies);
        });
    } else if constexpr (std::is_copy_assignable_v<T>) {
        to = from;
    }
}
}  // namespace detail

// The first component of the object that the cast accepts, as the cast sees it.
void* FindComponent(Object& object, void* (*cast)(Component& component));

namespace detail {
template <class T>
T* FindTarget(Object& object) {
    if constexpr (std::is_same_v<T, Object>) return &object;
    else return static_cast<T*>(FindComponent(object, [](Component& component) -> void* {
        return dynamic_cast<T*>(&component);
    }));
}
template <class T>
bool Refer(Ref<T>& field, Object& object) {
    T* target = FindTarget<T>(object);
    if (target) field = Ref<T>(target);
    return target;
}
template <class T>
bool Refer(std::vector<Ref<T>>& field, Object& object) {
    T* target = FindTarget<T>(object);
    if (target) field.push_back(Ref<T>(target));
    return target;
}
template <class T>
std::vector<FieldInfo> FieldsOf(T& record);

template <class T>
constexpr bool isList = false;
template <class T>
constexpr bool isList<std::vector<T>> = !std::is_same_v<T, bool>;

template <class T>
FieldType MakeFieldType() {
    FieldType type{typeid(T), [](void* to, const void* from, const CloneMap& copies) {
                       CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
                   }};
    if constexpr (requires(T& field, Object& target) { Refer(field, target); })
        type.refer = [](void* field, Object& target) { return Refer(*static_cast<T*>(field), target); };
    else if constexpr (requires(T& field, std::string_view text) { ReadText(field, text); })
        type.read = [](void* field, std::string_view text) { ReadText(*static_cast<T*>(field), text); };
    if constexpr (HasFields<T>) type.parts = [](void* record) { return FieldsOf(*static_cast<T*>(record)); };
    if constexpr (isList<T>) {
        if constexpr (HasFields<typename T::value_type>)
            type.grow = [](void* field, size_t count) {
                T& list = *static_cast<T*>(field);
                list.resize(list.size() + count);
                std::vector<FieldInfo> items;
                for (size_t i = list.size() - count; i < list.size(); ++i)
                    items.push_back({"", &list[i], FieldTypeOf<typename T::value_type>()});
                return items;
            };
    }
    return type;
}
}  // namespace detail

template <class T>
const FieldType* FieldTypeOf() {
    static const FieldType type = detail::MakeFieldType<T>();
    return &type;
}

template <class T>
std::vector<FieldInfo> detail::FieldsOf(T& record) {
    std::vector<FieldInfo> fields;
    VisitFields(record, [&]<class U>(const char* field, U& value) {
        fields.push_back({field, &value, FieldTypeOf<U>()});
    });
    return fields;
}

struct ClassInfo {
    std::string name;
    std::type_index type;
    std::shared_ptr<Component> (*create)();  // none for abstract classes
    std::vector<FieldInfo> (*fields)(Component& component);
    // The address as the class itself sees it, for handles to it; none when it is of another class.
    void* (*cast)(Component& component);
    bool isRect = false;  // its object is a rectangle, as for everything on a canvas
};

void AddClass(ClassInfo info);
const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(const Component& component);
std::vector<const ClassInfo*> AllClasses();
// For messages: the name of the component's class.
std::string ClassName(const Component& component);

// Classes say so by `static constexpr bool needsRect = true;`.
template <class T>
constexpr bool NeedsRect = requires { T::needsRect; };

template <class T>
ClassInfo MakeClassInfo(std::string_view name) {
    ClassInfo info{std::string(name), typeid(T), nullptr, nullptr, nullptr, NeedsRect<T>};
    if constexpr (std::is_default_constructible_v<T>)
        info.create = []() -> std::shared_ptr<Component> { return std::make_shared<T>(); };
    info.fields = [](Component& component) { return detail::FieldsOf(static_cast<T&>(component)); };
    info.cast = [](Component& component) -> void* { return dynamic_cast<T*>(&component); };
    return info;
}

}  // namespace engine
