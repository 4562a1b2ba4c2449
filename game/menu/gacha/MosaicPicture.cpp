#include "game/menu/gacha/MosaicPicture.h"

#include "engine/render/Material.h"

namespace game {

void MosaicPicture::SetSquares(int count) {
    GetObject().SetActive(count > 0);
    if (count <= 0) return;
    Material squares("Mosaic");
    squares.Set("_Squares", float(count));
    _picture->SetMaterial(std::make_shared<const Material>(std::move(squares)));
}

}  // namespace game
