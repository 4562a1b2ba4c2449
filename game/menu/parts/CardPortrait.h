// A large picture of an artist, on a card or alone, that lives: the artist blinks, and moves the mouth while saying
// something.
//
//   <CardPortrait field="_portrait"/>
//   _portrait->Show(card.picture);
//   _portrait->Speak(line);
//   <CardPortrait shows="pictures/character/c001_stand_smile"/>      needs nobody
#pragma once

#include "engine/ui/Picture.h"
#include "game/sound/SoundController.h"

namespace game {

class CardPortrait : public Component {
  public:
    // Fades over from the one before. False when it is there already.
    bool Show(const std::string& address);
    bool IsLoading() const { return _picture->IsLoading(); }
    // For as long as it takes to say these words.
    void Speak(std::string_view words);
    // With the voice that is heard from now on: the mouth rests when it rests.
    void FollowVoice() { _followsVoice = true; }

  private:
    void Wake() override;
    void Update() override;
    void OnDisable() override { _speaks = 0; }
    void MoveMouth(float seconds);

    // The parts of the face that look different then lie over the card as pictures of its size.
    Ref<Picture> _picture, _blink, _talk, _before;
    std::string _shows;  // from the start
    FIELDS(CardPortrait, (), _picture, _blink, _talk, _before, _shows)

    void ShowPart(Picture& part, bool isShown) const;

    Inject<SoundController> _sound;
    std::string _address;
    Tween _fade;                             // of the one before
    float _untilBlink = 2, _untilMouth = 0;  // seconds to the next change
    float _speaks = 0;                       // seconds left
    bool _isBlinking = false, _isMouthMoved = false, _followsVoice = false;
};

}  // namespace game
