// An artist who stands there as a model and lives: breathes, blinks, looks, speaks, and does what she is asked to.
//
//   <Artist field="_artist" model="koharu" dress="school" size="900 1400"/>
//   _artist->Play("wave");
//   _artist->SetFace("smile_04");
//   _artist->Speak("One more song?");
//
// The parts beside it can be moved alone: EyeLook, EyeBlink2, FacialExpression, LipsDeformer, HeadLook, FaceEffect.
#pragma once

#include "engine/audio/SoundLevels.h"
#include "engine/model/ModelView.h"
#include "game/characters/FacialExpression.h"
#include "game/characters/Wardrobe.h"

namespace game {

class EyeBlink2;
class EyeLook;
class HeadLook;
class LipsDeformer;

class Artist : public Component {
  public:
    // False, and the one before stays, when there is no such model.
    Task<bool> Show(std::string model, std::string dress) { return Show(Outfit::FilesOf(model, dress)); }
    Task<bool> Show(std::vector<std::string> files);
    bool IsShown() const { return _view->IsShown(); }
    ModelView& View() const { return *_view; }

    // idle, talk, nod, shake, bow, wave, laugh, think, surprise, look_down, cheer, walk_in, dance. What repeats goes on
    // until End.
    void Play(std::string_view animation);
    void End();
    // A face set of assets/data/Faces.json; "off": none. She blinks.
    void SetFace(std::string_view type);
    // With a voice, until it is over; or words that only stand there, for as long as it takes to say them.
    void Speak(std::function<SoundLevel()> voice);
    void Speak(std::string_view words);
    void StopSpeaking();
    // Answers somebody who has touched her: another gesture and another face each time.
    void React();

    // Comes into sight as she is now: no expression is still on its way, nothing swings.
    void Arrive();

    // Finds the parts of the model again.
    void Reset();

    FIELDS(Artist, (), _model, _dress, _view)

  private:
    void Author() override;
    Task<> Start() override;
    void Update() override;

    std::string _model, _dress;
    Ref<ModelView> _view;

    int _lastReaction = -1;
    float _untilCalm = 0;                          // seconds until the face of a reaction goes
    bool _isSpeaking = false, _isTalking = false;  // talking: with her hands, too
};

}  // namespace game
