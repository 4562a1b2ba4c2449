#include "game/play/screens/Celebration.h"

namespace game {

const char* Celebration::WordFor(const LiveSessionRecord& record) {
    return record.IsAllPerfect() ? "ALL PERFECT" : record.IsFullCombo() ? "FULL COMBO" : "LIVE CLEAR";
}

Task<> Celebration::Show(const LiveSessionRecord& record, float fanfareSpeed, std::string voiceId) {
    GetObject().SetActive(true);
    _word->SetText(WordFor(record));
    _confetti->SetActive(record.IsFullCombo());
    _motion->PlayAnim("In1");
    _sound->PlaySe(record.IsAllPerfect()  ? "se_allperfect"
                   : record.IsFullCombo() ? "se_fullcombo"
                                          : "se_clear",
                   "se_ingame", fanfareSpeed);
    _sound->PlaySe(record.IsFullCombo() ? "se_cheers" : "se_applause", "se_ingame");
    co_await Delay(1000);
    _sound->PlayVoice(std::move(voiceId));
    co_await Delay(1450);
    _motion->PlayAnim("Out1");  // the result says it again
    co_await Delay(150);
}

}  // namespace game
