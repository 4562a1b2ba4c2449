// A movement as small pictures side by side, for figures that must cost nothing: who dances far away is one quad a frame.
// Each time it is allowed to, the next look makes one more picture; coarse steps come first.
#pragma once

#include "engine/model/FigurePicture.h"

namespace engine {

class FigureSheet : public RenderTexture {
  public:
    static constexpr int Columns = 8;
    static constexpr int Count = 32;  // pictures of one round

    // `size` in pixels each. Shows `seen` metres of height, from the ground up.
    FigureSheet(ModelPtr model, std::string_view animation, Vec2 size, float seen, const FigurePicture::Light& light);

    mutable bool mayWork = true;  // once: a frame looks more often, and must not be interrupted while it draws
    int Made() const;
    // The picture nearest to this part of the movement, 0..1, within the sheet. The first one is made when it is drawn.
    Box At(float part) const;

    unsigned Handle() const override;

  private:
    void MakeNext() const;

    const Model::Animation* _animation;
    std::shared_ptr<Figure> _figure;
    mutable FigurePicture _picture;
    FigurePicture::Light _light;
    Vec2 _cell;
    Mat4 _eye;
    mutable int _made = 0;
};

}  // namespace engine
