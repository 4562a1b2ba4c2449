#include "game/play/screens/G03_04View.h"

#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "game/play/screens/Celebration.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> G03_04View::PlatformOnFocus(bool) {
    const LiveSessionRecord& record = _model->Record();
    _title->SetText(Celebration::WordFor(record));
    _rank->Show(record.rank);
    _combo->SetText(std::to_string(record.playMaxCombo));
    _confetti->SetActive(record.IsFullCombo());
    const auto leader = _model->HasResult() && !record.skills.empty()
                            ? _model->GetClientMaster().AssetCard.Get(record.skills.front().CardId)
                            : nullptr;
    if (leader) _leader->SetAddress(leader->icon_l);
    _leader->GetObject().SetActive(leader != nullptr);
    _numbers->SetActive(!leader);
    const int counts[] = {record.perfectCount, record.greatCount, record.goodCount, record.badCount, record.missCount};
    for (size_t i = 0; i < _counts.size(); ++i) _counts[i]->SetText(std::to_string(counts[i]));
    return {};
}

// The points count up while the word lands.
void G03_04View::Update() {
    constexpr float begin = 0.2f, end = 0.9f;
    if (_seconds >= end) return;
    _seconds += World::Current().time.delta;
    const float rest = std::clamp((end - _seconds) / (end - begin), 0.f, 1.f);
    _score->SetText(*Format("{0:#,0}", int(double(_model->Record().score) * (1 - rest * rest))));
}

void G03_04View::SoundStamp() {
    if (_numbers->IsActiveSelf()) _model->GetSoundController()->PlaySe("se_rank", "se_outgame");
}

}  // namespace game
