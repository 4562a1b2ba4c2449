#include "game/story/text/NovelTextReveal.h"

namespace game {

void NovelTextReveal::SetLength(float characters) {
    _length = characters;
    _rested = std::numeric_limits<float>::infinity();
}

void NovelTextReveal::Update(const NovelTextData& text, int end, float seconds, float sendTime) {
    end = std::min(end, text.Length());
    while (_length < float(end)) {
        const int next = int(_length);
        const float rest = _length > float(next) || next == 0
                               ? 0
                               : text.charList[size_t(next) - 1].customInfo.interval.value_or(0) - _rested;
        if (rest > seconds) {
            _rested += seconds;
            return;
        }
        seconds -= std::max(rest, 0.0f);
        const float time = text.charList[size_t(next)].customInfo.speed.value_or(sendTime);
        const float missing = (float(next + 1) - _length) * time;
        if (missing > seconds) {
            _length += seconds / time;
            return;
        }
        seconds -= std::max(missing, 0.0f);
        _length = float(next + 1);
        _rested = 0;
    }
}

}  // namespace game
