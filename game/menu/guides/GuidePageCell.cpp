#include "game/menu/guides/GuidePageCell.h"

#include "engine/core/Assets.h"
#include "engine/scene/SceneBuilder.h"

namespace game {

void GuidePageCell::UpdateCellView() {
    _text->SetText(Data().text);
    if (!_artist) return;
    _artist->Show(Data().picture);
    _artist->Speak(Data().text);
    _shapes->DestroyChildren();
    // Pages that came with newer content may have none.
    if (const auto shapes = ReadAsset("guides/" + Data().id + ".xml")) BuildObject(*shapes, *_shapes);
}

}  // namespace game
