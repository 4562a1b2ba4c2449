#include "game/play/screens/PlayHud.h"

#include "engine/core/World.h"
#include "engine/data/Format.h"

namespace game {

namespace {

void SetShare(Object& fill, float share) { fill.transform.SetAnchors({0, 0}, {std::clamp(share, 0.f, 1.f), 1}); }

constexpr int smallestCombo = 2;  // that is worth showing

}  // namespace

void PlayHud::Setup(InGameController& controller) {
    _play = controller;
    GetObject().SetActive(true);
    const InGameParameter& tuning = controller.Parameter();
    const std::pair<const char*, int> marks[] = {{"C", tuning._cRankThreshold},
                                                 {"B", tuning._bRankThreshold},
                                                 {"A", tuning._aRankThreshold},
                                                 {"S", tuning._sRankThreshold}};
    for (const auto& [name, score] : marks)
        if (Object* mark = _marks->Find(name)) {
            const float share = float(score) / float(tuning._scoreGaugeMax);
            mark->transform.SetAnchors({share, 0.5f}, {share, 0.5f});
        }
    for (size_t slot = 0; slot < _cards.size(); ++slot) {
        const bool isTaken = slot < controller.SkillParameters.size();
        _cards[slot]->GetObject().Parent()->SetActive(isTaken);
        if (!isTaken) continue;
        if (const auto card = _assets->AssetCard.Get(controller.SkillParameters[slot].CardId))
            _cards[slot]->SetAddress(card->icon_s);
    }
    _cardSkills.resize(_cards.size());

    controller.ScoreManager.ScoreAdded.Subscribe(this, [this](int, int) {
        ShowScore();
        ShowCombo();
    });
    controller.LifeManager.OnLifeChanged = [this](int change) { ShowLife(change); };
    controller.SkillManager.OnSkillActivated.Subscribe(
        this, [this](SkillEffect& skill, int slot) { ShowSkill(skill, slot); });
    controller.OnCountDownEvent.Subscribe(this, [this](int seconds) {
        _countDown->GetObject().SetActive(seconds > 0);
        if (seconds > 0) _countDown->SetText(std::to_string(std::min(seconds, 3)));
    });
    ShowScore();
    ShowCombo();
    ShowLife(0);
}

void PlayHud::ShowScore() {
    const int score = _play->ScoreManager.Score();
    const InGameParameter& tuning = _play->Parameter();
    _score->SetText(*Format("{0:#,0}", score));
    _rank->SetText(GameUtility::GetGameRankName(tuning.GetRank(score)));
    SetShare(*_scoreFill, float(score) / float(tuning._scoreGaugeMax));
}

void PlayHud::ShowCombo() {
    const int combo = _play->ScoreManager.Combo();
    _combo->SetActive(combo >= smallestCombo);
    if (combo < smallestCombo) return;
    _comboNumber->SetText(std::to_string(combo));
    _comboPop = 1;
}

void PlayHud::ShowLife(int) {
    const LifeGauge& life = _play->LifeManager;
    const bool isLow = life.Life <= _play->Parameter()._lifeThreshold;
    _life->SetText(std::to_string(life.Life));
    _lifeFill->SetColor(Theme::Get().FindColor(isLow ? "coral-light" : "cyan"));
    SetShare(_lifeFill->GetObject(), life.LifeRate());
    _alert->GetObject().SetActive(isLow);
}

void PlayHud::ShowSkill(SkillEffect& skill, int slot) {
    if (size_t(slot) < _cardSkills.size()) _cardSkills[size_t(slot)] = &skill;
}

void PlayHud::Update() {
    if (!_play) return;
    const float seconds = World::Current().time.delta;
    if (_comboPop > 0) {
        _comboPop = std::max(0.f, _comboPop - seconds * 7);
        _comboNumber->GetObject().transform.SetLocalScale(1 + 0.18f * _comboPop);
    }
    if (_alert->GetObject().IsActiveSelf()) {
        _alertTime += seconds;
        _alert->SetAlpha(0.6f + 0.4f * std::sin(_alertTime * 6));
    }
    for (size_t slot = 0; slot < _cardSkills.size(); ++slot) {
        const SkillEffect*& skill = _cardSkills[slot];
        if (!skill) continue;
        const bool isOver = !skill->IsActive();
        _cardLights[slot]->SetAlpha(isOver ? 0 : std::min(1.f, skill->RemainingSeconds.Get()));
        if (isOver) skill = nullptr;
    }
}

}  // namespace game
