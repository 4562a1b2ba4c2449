// Shows a picture: by the address in its scene file, a sprite, or any texture.
#pragma once

#include "engine/render/Pictures.h"
#include "engine/scene/Theme.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Panel.h"

namespace engine {

enum class PictureFit {
    Stretch,  // over the whole rectangle
    Cover,    // fills the rectangle, what is too much is cut off
    Inside,   // the whole picture within the rectangle
};
ENUM_NAMES(PictureFit, Stretch, Cover, Inside)

enum class AmountFrom { Left, Right, Bottom, Top, Around /* clockwise from the top */ };
ENUM_NAMES(AmountFrom, Left, Right, Bottom, Top, Around)

class Picture : public Graphic, public SizedContent {
  public:
    // Shown as soon as it has arrived; until then there is nothing, and what had to be waited for fades in. Empty shows
    // nothing.
    void SetAddress(std::string_view address);
    void SetSprite(SpritePtr sprite);
    void SetTexture(TexturePtr texture);
    const SpritePtr& GetSprite() const { return _shown; }
    bool IsLoading() const { return _shown && _shown->IsLoading(); }

    // A narrow cut by Cover has this point in its middle, as far as the picture reaches; 0..1 from the left.
    void SetMiddle(float x);

    // The visible part, 0..1: gauges.
    float Amount() const { return _amount; }
    void SetAmount(float amount);

    float PreferredWidth() const override { return _shown ? _shown->size.x : 0; }
    float PreferredHeight(float width) const override;

  private:
    void Wake() override;
    void Build(Mesh& mesh) override;
    TexturePtr GetTexture() const override { return _shown ? _shown->texture : nullptr; }
    bool HasChangedItself() override;
    void Cut(Mesh& mesh, Box area) const;
    Vec2 PointToKeep(Box area) const;

    SpriteName _sprite;
    PictureFit _fit = PictureFit::Stretch;
    Vec2 _keep{0.5f};  // the point that Cover doesn't cut off: 0.5 0.8 for the face of someone who stands
    Corners _radius;
    Vec4 _slices{0};  // left bottom right top, in the picture's pixels: these borders keep their size
    float _amount = 1;
    AmountFrom _amountFrom = AmountFrom::Left;
    FIELDS(Picture, (Graphic), _sprite, _fit, _keep, _radius, _slices, _amount, _amountFrom)

    std::optional<float> _middle;
    SpritePtr _shown;
    bool _waits = false;
    bool _wasMissed = false;  // drawn while there was nothing to show yet
    Tween _arrival;
};

}  // namespace engine
