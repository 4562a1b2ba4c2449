#include "engine/ui/Graphic.h"

namespace engine {

void Graphic::SetColor(Color color) {
    if (_color == color) return;
    _color = color;
    _changed = true;
}

void Graphic::SetMaterial(MaterialPtr material) {
    _material = std::move(material);
    _changed = true;
}

void Graphic::BuildAll() {
    _drawn.mesh.Clear();
    try {
        if (IsSeen()) Build(_drawn.mesh);
        _drawn.texture = GetTexture();
        _drawn.material = _material;
        for (auto& component : GetObject().Components()) {
            if (component.get() == this || !component->IsActiveAndEnabled()) continue;
            if (auto* modifier = dynamic_cast<MeshModifier*>(component.get())) modifier->ModifyMesh(_drawn.mesh, *this);
            if (auto* modifier = dynamic_cast<MaterialModifier*>(component.get()))
                _drawn.material = modifier->ModifyMaterial(_drawn.material);
        }
    } catch (...) {
        ReportFailure(ClassName(*this) + ".Build", std::current_exception());
        _drawn.mesh.Clear();
    }
    _changed = false;
}

}  // namespace engine
