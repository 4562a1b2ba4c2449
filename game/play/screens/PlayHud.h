// What the player reads during a play: score with its gauge and rank marks, combo, life, the deck's cards and
// the count-down.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/play/InGameController.h"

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
    void ShowCombo();
    void ShowLife(int change);
    void ShowSkill(SkillEffect& skill, int slot);

    Ref<Text> _score, _rank;
    Ref<Object> _scoreFill, _marks;  // the marks are named after the ranks they stand for
    Ref<Object> _combo;
    Ref<Text> _comboNumber;
    Ref<Text> _life;
    Ref<Panel> _lifeFill;
    Ref<CanvasGroup> _alert;  // red light at low life
    std::vector<Ref<Picture>> _cards;
    std::vector<Ref<CanvasGroup>> _cardLights;
    Ref<Text> _countDown;
    FIELDS(PlayHud, (), _score, _rank, _scoreFill, _marks, _combo, _comboNumber, _life, _lifeFill, _alert, _cards,
           _cardLights, _countDown)

    Inject<ClientMaster> _assets;
    Ref<InGameController> _play;
    float _comboPop = 0;  // 1 when the combo has just grown
    float _alertTime = 0;
    std::vector<const SkillEffect*> _cardSkills;  // at work now, by slot
};

}  // namespace game
