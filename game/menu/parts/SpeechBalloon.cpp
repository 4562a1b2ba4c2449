#include "game/menu/parts/SpeechBalloon.h"

#include "engine/motion/Animator.h"

namespace game {

void SpeechBalloon::Say(const std::string& speaker, const std::string& line) {
    GetObject().SetActive(!line.empty());
    if (line.empty()) return;
    _speaker->SetText(speaker);
    _line->SetText(line);
    Get<Animator>()->Play("In");
}

}  // namespace game
