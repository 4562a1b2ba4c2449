#include "game/play/screens/PlayHud.h"

#include "engine/core/World.h"
#include "engine/data/Format.h"
#include "game/master/MasterUtility.h"

namespace game {

namespace {

void SetShare(Object& fill, float share) { fill.transform.SetAnchors({0, 0}, {std::clamp(share, 0.f, 1.f), 1}); }

void Fade(CanvasGroup& group, float by) { group.SetAlpha(std::max(0.f, group.Alpha() - by)); }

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
    _lifeMark->transform.SetAnchors({float(tuning._lifeThreshold) / float(tuning._lifeInitialValue), 0},
                                    {float(tuning._lifeThreshold) / float(tuning._lifeInitialValue), 1});
    for (size_t slot = 0; slot < _cards.size(); ++slot) {
        const bool isTaken = slot < controller.SkillParameters.size();
        _cards[slot]->GetObject().Parent()->SetActive(isTaken);
        if (!isTaken) continue;
        if (const auto card = _assets->AssetCard.Get(controller.SkillParameters[slot].CardId))
            _cards[slot]->SetAddress(card->icon_s);
    }
    _cardSkills.resize(_cards.size());

    controller.ScoreManager.ScoreAdded.Subscribe(this, [this](int points, int bySkill) {
        ShowScore();
        ShowPoints(points, bySkill);
    });
    controller.LifeManager.OnLifeChanged = [this](int change) { ShowLife(change); };
    controller.SkillManager.OnSkillActivated.Subscribe(
        this, [this](SkillEffect& skill, int slot) { ShowSkill(skill, slot); });
    ShowScore();
    ShowLife(0);
}

void PlayHud::ShowScore() {
    const int score = _play->ScoreManager.Score();
    const InGameParameter& tuning = _play->Parameter();
    _score->SetText(*Format("{0:#,0}", score));
    SetShare(*_scoreFill, float(score) / float(tuning._scoreGaugeMax));
    // The first rank is won like the others: nobody begins with a bad one.
    if (const GameRank rank = tuning.GetRank(score); std::exchange(_shownRank, rank) != rank) {
        _rank->SetText(GameUtility::GetGameRankName(rank));
        _rank->Get<Animator>()->Play("Pop");
    }
}

// Notes that are hit together are shown as one sum.
void PlayHud::ShowPoints(int points, int bySkill) {
    if (points <= 0) return;
    constexpr float togetherAlpha = 0.9f;  // it has not faded for long
    if (_pointsGroup->Alpha() < togetherAlpha) _wonPoints = _wonBySkill = 0;
    _wonPoints += points;
    _wonBySkill += bySkill;
    _points->SetText(*Format("+{0:#,0}", _wonPoints));
    _skillPoints->SetText(_wonBySkill > 0 ? *Format("skill +{0:#,0}", _wonBySkill) : "");
    _pointsGroup->SetAlpha(1);
}

void PlayHud::ShowLife(int change) {
    const LifeGauge& life = _play->LifeManager;
    const bool isLow = life.Life <= _play->Parameter()._lifeThreshold;
    _life->SetText(std::to_string(life.Life));
    _lifeFill->SetColor(Theme::Get().FindColor(isLow ? "coral-light" : "cyan"));
    SetShare(_lifeFill->GetObject(), life.LifeRate());
    SetShare(*_lifeExtra, life.LifeRate() - 1);
    if (change > 0) {
        _wonLifeText->SetText(Join("+", change));
        _lifeWon->SetAlpha(1);
    }
    if (change < 0) _lifeLost->SetAlpha(1);
}

void PlayHud::ShowSkill(SkillEffect& skill, int slot) {
    if (size_t(slot) < _cardSkills.size()) _cardSkills[size_t(slot)] = &skill;
    // In place of the one that ends first, which mostly has ended.
    if (!skill.Parameter().Name.empty()) (*std::ranges::min_element(_skills, {}, &SkillChip::SecondsLeft))->Show(skill);
}

void PlayHud::Update() {
    if (!_play) return;
    FadeLights(World::Current().time.delta);
    for (size_t slot = 0; slot < _cardSkills.size(); ++slot) {
        const SkillEffect*& skill = _cardSkills[slot];
        if (!skill) continue;
        const bool isOver = !skill->IsActive();
        _cardLights[slot]->SetAlpha(isOver ? 0 : std::min(1.f, skill->RemainingSeconds.Get()));
        if (isOver) skill = nullptr;
    }
}

void PlayHud::FadeLights(float seconds) {
    Fade(*_pointsGroup, seconds * 2);
    Fade(*_lifeWon, seconds * 1.2f);
    Fade(*_lifeLost, seconds * 2.5f);
    const bool isLow = _play->LifeManager.Life <= _play->Parameter()._lifeThreshold;
    _alertTime = isLow ? _alertTime + seconds : 0;
    const float pulse = isLow ? 0.5f + 0.25f * std::sin(_alertTime * 6) : 0;
    _alert->SetAlpha(std::max(pulse, _lifeLost->Alpha() * 0.3f));
}

}  // namespace game
