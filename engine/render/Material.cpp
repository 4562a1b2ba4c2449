#include "engine/render/Material.h"

#include "engine/render/Gl.h"

namespace engine {

namespace {

template <class List>
auto Find(List& list, std::string_view name) {
    return std::ranges::find(list, name, [](const auto& entry) { return std::string_view(entry.first); });
}

template <class List, class Value>
void Put(List& list, std::string_view name, const Value& value) {
    if (auto found = Find(list, name); found != list.end())
        found->second = value;
    else
        list.emplace_back(name, value);
}

template <class Value>
Value Lookup(const std::vector<std::pair<std::string, Value>>& own,
             const std::vector<std::pair<std::string, Value>>& global, std::string_view name) {
    if (auto found = Find(own, name); found != own.end()) return found->second;
    if (auto found = Find(global, name); found != global.end()) return found->second;
    return Value{};
}

// Kept to the end of the program: textures may outlive static objects.
auto& globalValues = *new std::vector<std::pair<std::string, Vec4>>;
auto& globalTextures = *new std::vector<std::pair<std::string, TexturePtr>>;

}  // namespace

void Material::Set(std::string_view property, const Vec4& value) { Put(values, property, value); }
void Material::Set(std::string_view property, const TexturePtr& value) { Put(textures, property, value); }
Vec4 Material::Get(std::string_view property) const { return Lookup(values, globalValues, property); }
TexturePtr Material::GetTexture(std::string_view property) const {
    return Lookup(textures, globalTextures, property);
}

void Material::Enable(std::string_view keyword, bool isOn) {
    auto place = std::ranges::lower_bound(keywords, keyword);
    bool wasOn = place != keywords.end() && *place == keyword;
    if (isOn && !wasOn) keywords.emplace(place, keyword);
    if (!isOn && wasOn) keywords.erase(place);
}

void Material::SetGlobal(std::string_view property, const Vec4& value) {
    Put(globalValues, property, value);
    ++gl::revision;
}

void Material::SetGlobal(std::string_view property, const TexturePtr& value) {
    Put(globalTextures, property, value);
    ++gl::revision;
}

}  // namespace engine
