#include "game/play/debug/UIDebugEvaluateMenu.h"

#include "engine/data/Format.h"

namespace game {

Task<> UIDebugEvaluateMenu::Start() {
    const auto& ranges = _play->Parameter()._tapParams._evalThresholds._easy;
    std::string text = "ms early/late:";
    for (const auto& [name, judgement] : EnumNames(static_cast<NoteJudgement*>(nullptr)))
        if (judgement != NoteJudgement::Miss)
            text += *Format("  {0} {1:0}/{2:0}", name, ranges[judgement]._fast, ranges[judgement]._late);
    _ranges->SetText(text);
    return {};
}

}  // namespace game
