// How triangles are drawn: a shader, its properties and how the result meets what lies behind.
// Copy one to change it: Material faded = *base; faded.Set("_Strength", 0.5f);
#pragma once

#include "engine/core/Math.h"
#include "engine/render/Texture.h"

namespace engine {

enum class Blend { Normal, Additive, Multiply, Screen, Replace };

// A property's name as a number: quick to find. Made from the name wherever one is asked for.
struct PropertyId {
    int value;
    PropertyId(std::string_view name);
    PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
    PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}
    const std::string& Name() const;
    bool operator==(const PropertyId&) const = default;
};

// A value that changes while materials with it are in use; what they draw need not be built anew.
class ShaderValue {
  public:
    explicit ShaderValue(const Vec4& value = {}) : _value(std::make_shared<Vec4>(value)) {}
    explicit ShaderValue(float value) : ShaderValue(Vec4(value, 0, 0, 0)) {}
    const Vec4& Get() const { return *_value; }
    void Set(const Vec4& value);
    void Set(float value) { Set(Vec4(value, 0, 0, 0)); }
    bool operator==(const ShaderValue&) const = default;  // the same one, not an equal one

  private:
    std::shared_ptr<Vec4> _value;
};

class Material {
  public:
    // A file below assets/shaders without its ending. An unknown one is logged and drawn as "Standard".
    explicit Material(std::string shader = "Standard", Blend blend = Blend::Normal)
        : blend(blend), _shader(std::move(shader)) {}

    Blend blend;

    const std::string& Shader() const { return _shader; }
    void Set(PropertyId property, const Vec4& value);
    void Set(PropertyId property, float value) { Set(property, Vec4(value, 0, 0, 0)); }
    void Set(PropertyId property, const Color& value) { Set(property, Vec4(value.r, value.g, value.b, value.a)); }
    void Set(PropertyId property, const TexturePtr& value);
    void Set(PropertyId property, const ShaderValue& value);
    // The value set here, else the global one, else 0 or none.
    Vec4 Get(PropertyId property) const;
    TexturePtr GetTexture(PropertyId property) const;
    void MakeTextures() const;  // on the card: those that were set here
    // A switch that the shader's source tests with #ifdef.
    void Enable(std::string_view keyword, bool isOn = true);
    const std::vector<std::string>& Keywords() const { return _keywords; }

    // Properties for all materials that don't set them.
    static void SetGlobal(PropertyId property, const Vec4& value);
    static void SetGlobal(PropertyId property, const TexturePtr& value);

    bool operator==(const Material&) const = default;

  private:
    std::string _shader;
    std::vector<std::string> _keywords;  // sorted
    std::vector<std::pair<PropertyId, Vec4>> _values;
    std::vector<std::pair<PropertyId, ShaderValue>> _changing;  // come before those above
    std::vector<std::pair<PropertyId, TexturePtr>> _textures;
};
using MaterialPtr = std::shared_ptr<const Material>;

}  // namespace engine
