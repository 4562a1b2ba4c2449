#include "engine/render/Material.h"

#include <deque>
#include <unordered_map>

#include "engine/render/Gl.h"

namespace engine {

namespace {

template <class List>
auto Find(List& list, PropertyId name) {
    return std::ranges::find(list, name, [](const auto& entry) { return entry.first; });
}

template <class List, class Value>
void Put(List& list, PropertyId name, const Value& value) {
    if (auto found = Find(list, name); found != list.end()) found->second = value;
    else list.emplace_back(name, value);
}

template <class Value>
Value Lookup(const std::vector<std::pair<PropertyId, Value>>& own,
             const std::vector<std::pair<PropertyId, Value>>& global, PropertyId name) {
    if (auto found = Find(own, name); found != own.end()) return found->second;
    if (auto found = Find(global, name); found != global.end()) return found->second;
    return Value{};
}

// Kept to the end of the program: textures may outlive static objects.
auto& globalValues = *new std::vector<std::pair<PropertyId, Vec4>>;
auto& globalTextures = *new std::vector<std::pair<PropertyId, TexturePtr>>;

std::deque<std::string>& Names() {
    static auto& names = *new std::deque<std::string>;
    return names;
}

}  // namespace

PropertyId::PropertyId(std::string_view name) {
    static auto& ids = *new std::unordered_map<std::string_view, int>;
    const auto known = ids.find(name);
    value = known == ids.end() ? int(ids.size()) : known->second;
    if (known == ids.end()) ids.emplace(Names().emplace_back(name), value);
}

const std::string& PropertyId::Name() const { return Names()[size_t(value)]; }

void ShaderValue::Set(const Vec4& value) {
    if (*_value == value) return;
    *_value = value;
    ++gl::revision;
}

void Material::Set(PropertyId property, const Vec4& value) {
    std::erase_if(_changing, [&](const auto& entry) { return entry.first == property; });
    Put(_values, property, value);
}
void Material::Set(PropertyId property, const ShaderValue& value) { Put(_changing, property, value); }
void Material::Set(PropertyId property, const TexturePtr& value) { Put(_textures, property, value); }
Vec4 Material::Get(PropertyId property) const {
    const auto found = Find(_changing, property);
    return found == _changing.end() ? Lookup(_values, globalValues, property) : found->second.Get();
}
TexturePtr Material::GetTexture(PropertyId property) const { return Lookup(_textures, globalTextures, property); }

void Material::MakeTextures() const {
    for (const auto& [property, texture] : _textures)
        if (texture) texture->Handle();
}

void Material::Enable(std::string_view keyword, bool isOn) {
    auto place = std::ranges::lower_bound(_keywords, keyword);
    bool wasOn = place != _keywords.end() && *place == keyword;
    if (isOn && !wasOn) _keywords.emplace(place, keyword);
    if (!isOn && wasOn) _keywords.erase(place);
}

void Material::SetGlobal(PropertyId property, const Vec4& value) {
    Put(globalValues, property, value);
    ++gl::revision;
}

void Material::SetGlobal(PropertyId property, const TexturePtr& value) {
    Put(globalTextures, property, value);
    ++gl::revision;
}

}  // namespace engine
