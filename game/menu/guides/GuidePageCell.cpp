#include "game/menu/guides/GuidePageCell.h"

#include "engine/core/Assets.h"
#include "engine/scene/SceneBuilder.h"

namespace game {

void GuidePageCell::UpdateCellView() {
    _picture->SetAddress(Data().picture);
    _text->SetText(Data().text);
    if (!_shapes) return;
    _shapes->DestroyChildren();
    // Pages that came with newer content may have none.
    if (const auto shapes = ReadAsset("guides/" + Data().id + ".xml")) BuildObject(*shapes, *_shapes);
}

}  // namespace game
