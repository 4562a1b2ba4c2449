// A card that was drawn: a new one is marked, one that the player had already turns into pieces.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "game/menu/parts/CardIcon.h"
#include "game/player/PlayerRecords.h"

namespace game {

class M12_09CardIcon : public Component, public ButtonSubject {
  public:
    void Show(const GainedObject& card, bool isSr);
    void PlayIn() { _animator->Play("In"); }
    // It has been there long enough to see who it is.
    void TurnIntoPieces();
    bool IsSr() const { return _srCardEffect->IsActiveSelf(); }
    void SetScale(float scale) { _icon->transform.SetLocalScale(scale); }

  private:
    void Author() override { _animator = Get<Animator>(); }
    std::any Subject() const override { return _card; }

    Ref<Animator> _animator;
    Ref<Object> _icon, _srCardEffect;
    Ref<CardIcon> _cardIcon;
    Ref<Text> _pieceCount;
    FIELDS(M12_09CardIcon, (), _animator, _icon, _srCardEffect, _cardIcon, _pieceCount)

    Inject<MasterUtility> _texts;
    GainedObject _card;
};

}  // namespace game
