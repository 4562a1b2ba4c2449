// The texture of a picture that has it alone. It knows where there is something to see: clear parts cost as much to draw
// as others, and needn't be. Nor need what lies behind a solid one.
#pragma once

#include "engine/render/Texture.h"

namespace engine {

class LargePicture : public Texture {
  public:
    explicit LargePicture(PictureLevels levels);

    // Squares, as shares of the picture.
    const std::vector<Box>& Filled() const { return _filled; }
    bool IsSolid() const { return _isSolid; }

  private:
    LargePicture(std::vector<Box> filled, bool isSolid, PictureLevels&& levels)
        : Texture(std::move(levels), Filter::Scaled), _filled(std::move(filled)), _isSolid(isSolid) {}

    std::vector<Box> _filled;
    bool _isSolid;
};

}  // namespace engine
