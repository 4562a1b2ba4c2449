#include "game/story/actors/DicingAnimation.h"

namespace game {

Routine DicingAnimation::Run(std::function<void()> end) {
    auto* image = Get<DicingImage>();
    std::vector<std::string> names;
    if (image && image->DicingData()) names = image->DicingData()->GetPatternNameList();
    if (reverse) std::ranges::reverse(names);
    while (!names.empty()) {
        for (const std::string& name : names) {
            image->ChangePattern(name);
            co_await _time->WaitForSeconds(1 / std::max(frameRate, 0.1f));
        }
        if (wrapMode == DicingAnimationWrapMode::Default) break;
        if (wrapMode == DicingAnimationWrapMode::PingPong) std::ranges::reverse(names);
    }
    if (end) end();
}

}  // namespace game
