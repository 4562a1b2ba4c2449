#include "game/story/actors/EyeBlinkBase.h"

#include "engine/core/Chance.h"

namespace game {

Routine EyeBlinkBase::Live() {
    constexpr float calm = 2, betweenTwo = 0.01f;  // seconds
    const auto draw = [](float from, float to) {
        return std::uniform_real_distribution(from, std::max(from, to))(Chance());
    };
    for (;;) {
        co_await _time->WaitForSeconds(_setting ? draw(_setting->intervalMin, _setting->intervalMax) : calm);
        auto* face = Get<FacePatterns>();
        if (!_setting || !face) continue;
        const int blinks = _setting->randomDoubleEyeBlink > draw(0, 1) ? 2 : 1;
        for (int i = 0; i < blinks; ++i) {
            if (i > 0) co_await _time->WaitForSeconds(betweenTwo);
            // The setting may change or go at any wait.
            const AdvEyeBlinkData* setting = _setting;
            for (size_t frame = 0; setting && frame < setting->animationData.dataList.size(); ++frame) {
                if (!face->ShowFrame(setting->tag, setting->animationData.dataList[frame])) break;
                co_await _time->WaitForSeconds(setting->animationData.dataList[frame].duration);
            }
            if (setting) face->ShowRest(setting->tag);
        }
    }
}

}  // namespace game
