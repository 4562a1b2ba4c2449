// What the player reads during a play: score with its gauge and rank marks, life, skills, the deck's cards and the
// count-down.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/play/InGameController.h"
#include "game/play/screens/SkillChip.h"

namespace game {

class PlayHud : public Component {
  public:
    // Once the controller has started. Nothing shows before.
    void Setup(InGameController& controller);

    Event<> PauseClicked;

    METHODS(PlayHud, Component, OnClickPause)

  private:
    void OnClickPause() { PauseClicked(); }
    void Update() override;
    void ShowScore();
    void ShowPoints(int points, int bySkill);
    void ShowLife(int change);
    void FadeLights(float seconds);
    void ShowSkill(SkillEffect& skill, int slot);

    Ref<Text> _score, _rank;
    Ref<Object> _scoreFill, _marks;   // the marks are named after the ranks they stand for
    Ref<Text> _points, _skillPoints;  // just won, and those of them that a skill brought
    Ref<CanvasGroup> _pointsGroup;
    Ref<Text> _life;
    Ref<Panel> _lifeFill;
    Ref<Object> _lifeExtra;  // above a full gauge
    Ref<Object> _lifeMark;   // below it the player is in danger
    Ref<CanvasGroup> _lifeWon, _lifeLost;
    Ref<Text> _wonLifeText;
    Ref<CanvasGroup> _alert;  // red light at low life
    std::vector<Ref<Picture>> _cards;
    std::vector<Ref<CanvasGroup>> _cardLights;
    std::vector<Ref<SkillChip>> _skills;
    FIELDS(PlayHud, (), _score, _rank, _scoreFill, _marks, _points, _skillPoints, _pointsGroup, _life, _lifeFill,
           _lifeExtra, _lifeMark, _lifeWon, _lifeLost, _wonLifeText, _alert, _cards, _cardLights, _skills)

    Inject<ClientMaster> _assets;
    Ref<InGameController> _play;
    GameRank _shownRank = GameRank::D;
    int _wonPoints = 0, _wonBySkill = 0;  // in the last moments
    float _alertTime = 0;
    std::vector<const SkillEffect*> _cardSkills;  // at work now, by slot
};

}  // namespace game
