// For the sources of this folder: the attributes that say where an object stands and how large it is.
// SceneBuilder.h explains them.
#pragma once

#include <map>
#include <string_view>

#include "engine/core/FieldText.h"
#include "engine/core/Transform.h"

namespace engine {

class Placement {
  public:
    // Notes the attribute if it is one of these. The text must outlive this.
    bool Take(std::string_view name, std::string_view text);
    // Throws std::runtime_error that says what is wrong with a text.
    void Apply(Transform& transform) const;

  private:
    bool Has(std::string_view name) const { return _given.contains(name); }
    template <class T>
    T Read(std::string_view name, T otherwise = {}) const {
        const auto found = _given.find(name);
        if (found != _given.end()) ReadText(otherwise, found->second);
        return otherwise;
    }
    Vec3 ReadPosition() const;
    void ApplyRect(Transform& transform) const;
    void Fill(Transform& transform) const;
    void Hold(Transform& transform) const;

    std::map<std::string_view, std::string_view> _given;
};

}  // namespace engine
