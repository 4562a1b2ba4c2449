/*
 * Keeps two indexes of the registered classes, one by name that owns the entries and one by C++
 * type that points into it. AddClass fills both, and the look-ups by name or by component read
 * them without a lock. Both are built on first use, so registration works before this file's own
 * globals would be ready.
 */
#include "engine/core/Class.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>

#include "engine/core/Object.h"

namespace engine {

namespace {
// Filled while libraries load, in an order nobody controls.
std::map<std::string, ClassInfo, std::less<>>& Classes() {
    static std::map<std::string, ClassInfo, std::less<>> classes;
    return classes;
}
std::unordered_map<std::type_index, const ClassInfo*>& ClassesByType() {
    static std::unordered_map<std::type_index, const ClassInfo*> classes;
    return classes;
}
}  // namespace

void AddClass(ClassInfo info) {
    // The first class of a name wins; a later one is dropped from both indexes. Map nodes do not
    // move, so the stored pointers outlast further insertions.
    const auto [entry, isNew] = Classes().try_emplace(info.name, info);
    if (isNew) ClassesByType()[info.type] = &entry->second;
}

const ClassInfo* FindClass(std::string_view name) {
    const auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : &found->second;
}

const ClassInfo* FindClass(const Component& component) {
    // Matches the exact dynamic type: an object of an unregistered subclass gives null even if its
    // base is registered.
    const auto found = ClassesByType().find(typeid(component));
    return found == ClassesByType().end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> AllClasses() {
    std::vector<const ClassInfo*> all;
    for (auto& [name, info] : Classes()) all.push_back(&info);
    return all;
}

void* FindComponent(Object& object, void* (*cast)(Component& component)) {
    for (auto& component : object.Components())
        if (void* found = cast(*component)) return found;
    return nullptr;
}

std::string ClassName(const Component& component) {
    if (const ClassInfo* info = FindClass(component)) return info->name;
    // The demangler allocates with malloc, hence free as the deleter.
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(component).name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : "a component";
}

}  // namespace engine
