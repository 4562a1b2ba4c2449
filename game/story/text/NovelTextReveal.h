// How much of a line is there: it grows evenly with time, however long the frames are.
#pragma once

#include "game/story/text/NovelTextData.h"

namespace game {

class NovelTextReveal {
  public:
    // Goes on from here. A rest that wasn't over is: the reader has tapped.
    void SetLength(float characters);
    float Length() const { return _length; }

    // So many seconds later, but not beyond `end`. A character takes `sendTime` where the text says nothing else.
    void Update(const NovelTextData& text, int end, float seconds, float sendTime);

  private:
    float _length = 0, _rested = 0;
};

}  // namespace game
