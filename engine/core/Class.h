// The register of component classes and their fields: scene files and cloning work through it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"

namespace engine {

class Component;
class Object;

// From each original inside a copied tree to its copy.
using CloneMap = std::unordered_map<const void*, void*>;

// What can be done with a field without knowing its type at compile time.
struct FieldType {
    std::type_index type;
    void (*copy)(void* to, const void* from, const CloneMap& copies);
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

template <class T>
const FieldType* FieldTypeOf() {
    static const FieldType type{typeid(T), [](void* to, const void* from, const CloneMap& copies) {
                                    detail::CopyField(*static_cast<T*>(to), *static_cast<const T*>(from), copies);
                                }};
    return &type;
}

struct ClassInfo {
    std::string name;
    std::type_index type;
    std::shared_ptr<Component> (*create)();  // none for abstract classes
    std::vector<FieldInfo> (*fields)(Component& component);
    // The address as the class itself sees it, for handles to it; none when it is of another class.
    void* (*cast)(Component& component);
};

void AddClass(ClassInfo info);
const ClassInfo* FindClass(std::string_view name);
const ClassInfo* FindClass(const Component& component);
std::vector<const ClassInfo*> AllClasses();
// For messages: the name of the component's class.
std::string ClassName(const Component& component);

template <class T>
ClassInfo MakeClassInfo(std::string_view name) {
    ClassInfo info{std::string(name), typeid(T), nullptr, nullptr, nullptr};
    if constexpr (std::is_default_constructible_v<T>)
        info.create = []() -> std::shared_ptr<Component> { return std::make_shared<T>(); };
    info.fields = [](Component& component) {
        std::vector<FieldInfo> fields;
        VisitFields(static_cast<T&>(component), [&]<class U>(const char* field, U& value) {
            fields.push_back({field, &value, FieldTypeOf<U>()});
        });
        return fields;
    };
    info.cast = [](Component& component) -> void* { return dynamic_cast<T*>(&component); };
    return info;
}

}  // namespace engine
