#include "engine/render/SmallDrawing.h"

#include "engine/render/BatchState.h"

namespace engine {

SmallDrawing::SmallDrawing(Vec2 size, Box area)
    : _picture(std::make_shared<RenderTexture>(int(size.x), int(size.y))), _area(area) {
    _size = _picture->Size();
}

void SmallDrawing::Show(const Mesh& mesh, const TexturePtr& texture) {
    _batch.Clear();
    _batch.Add(mesh, texture);
    _isNew = true;
}

unsigned SmallDrawing::Handle() const {
    if (std::exchange(_isNew, false)) gl::DrawAlone(_batch.Inside(), View::Flat(_area, _picture));
    return _picture->Handle();
}

}  // namespace engine
