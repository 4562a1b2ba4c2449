#include "game/story/actors/EyeBlinkBase.h"

#include "engine/core/Chance.h"

namespace game {

void EyeBlinkBase::SetSetting(const AdvEyeBlinkData* setting) {
    if (setting == _setting) return;
    if (auto* face = Get<FacePatterns>(); face && _setting) face->ShowRest(_setting->tag);
    _setting = setting;
    _life.Stop();
    if (IsActiveAndEnabled()) _life = StartRoutine(Live());
}

Routine EyeBlinkBase::Live() {
    constexpr float betweenTwo = 0.01f;  // seconds
    const auto draw = [](float from, float to) {
        return std::uniform_real_distribution(from, std::max(from, to))(Chance());
    };
    for (auto* face = Get<FacePatterns>(); face && _setting;) {
        co_await _time->WaitForSeconds(draw(_setting->intervalMin, _setting->intervalMax));
        const int blinks = _setting->randomDoubleEyeBlink > draw(0, 1) ? 2 : 1;
        for (int i = 0; i < blinks; ++i) {
            if (i > 0) co_await _time->WaitForSeconds(betweenTwo);
            for (const MiniAnimationData::Data& frame : _setting->animationData.dataList) {
                if (!face->ShowFrame(_setting->tag, frame)) break;
                co_await _time->WaitForSeconds(frame.duration);
            }
            face->ShowRest(_setting->tag);
        }
        co_await NextFrame();
    }
}

}  // namespace game
