// An artist on the stage of a story: what a row of the sheet asks of her. What is empty in a row changes nothing.
//
// | column | what it takes | until |
// |---|---|---|
// | Arg1 | who: Koharu | |
// | Arg2 | how she stands: idle, in her own manner; crossed, hips, behind, clasped, pockets, holding (one arm), hanging,
//          heart, leaning; or with a thing that is hers: mic, sax, umbrella, phone, coin, letter, slip, kitten; or listen,
//          a hand at her ear | another one |
// | Arg3 | her layer: left, center or right, or one step nearer to us: near_left, near, near_right. They make room | |
// | Arg6 | seconds in which she appears | |
// | Anim1 | what she does: wave, nod, shake, bow, laugh, think, surprise, look_down, cheer, dance, talk, point, shrug, give,
//           hush, nape, yawn, sigh, count, clap; and as Arg2. Who stands idle talks with her hands in long lines.
//           walk_in: comes from her side, with Arg6 0; walk_out: leaves to her side, CharacterOff follows.
//           keep: what she does goes on although the line is over | the next line |
// | Face | neutral, soft, smile, laugh, wide, think, sad, shy, angry, shut, wink, or another of assets/data/Faces.json;
//          off: none | another one |
// | Eye | at whom or what: an artist's name, away, thing, down, up, you, or back, away from the reader;
//         or c, l, r, u, d, ul, ur, dl, dr, the eyes alone, as the reader sees it | another one |
// | Lip | Lips follow her voice by themselves. off: they stay still, for somebody who is heard on a recording; on: they
//         move again | another one |
// | Effect | a mark beside her head: sweat, anger, surprise, question, heart, sparkle, note, gloom, dots, sleep; on her
//            right side with _right behind it | it is over |
// | Cam1 | seen by another camera: 0 her face, 1 half of her from the side, 2 from below, 3 past her at the others,
//          4 with what is beside her on the other side; off: all who are there | another one |
// | Cam2 | seconds until the camera is there; 1 when empty | |
// | Delay | seconds until all this happens | |
#pragma once

#include "engine/core/Container.h"
#include "game/characters/Artist.h"
#include "game/characters/SoftValue.h"
#include "game/story/PageNow.h"
#include "game/story/actors/CameraController.h"
#include "game/story/sheets/StringGridRow.h"
#include "game/story/sound/SoundManager.h"

namespace game {

class HeadLook;

class AdvGraphicObjectCharacter : public Component {
  public:
    // Side: where her layer is, from the left; ahead: metres nearer to the reader than others. She is seen as soon as her
    // model is there, and wears until then what she wore.
    Task<bool> Show(std::string label, float side, float ahead, std::string costume);  // "koharu_school"
    const std::string& Label() const { return _label; }
    float Side() const { return _side; }
    float Ahead() const { return _ahead; }
    void SetSide(float side, float ahead);  // she walks there
    // Others take her room; she may still be fading.
    void MakeRoom() { _stage->Leave(*this); }
    void Leave() {
        MakeRoom();
        _cameras->Forget(_virtualCameras);
    }

    void SetCommandArg(const StringGridRow& row);
    // Whether the column Eye may say so, beside the names of artists.
    static bool IsGaze(std::string_view eye);
    // Such a row follows in 0.2 s: what she does comes to its end.
    void SetCommandArgDelayAdvanceNotification() { _artist->End(); }
    void SetPose(const std::string& animation);  // how she stands; one that she doesn't know changes nothing
    void SetSilhouetteEnable(bool isEnabled);

    ModelView& View() const { return _artist->View(); }
    bool IsPlaced() const { return _isPlaced; }  // before that nobody has seen her
    Vec3 Place() const { return _place.now; }
    float NeckHeight() const { return View().NeckHeight(); }
    Vec3 Head() const { return Place() + Vec3(0, NeckHeight(), 0); }

    // What she looks like, for saves.
    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    struct Gaze {
        Vec2 way{0};      // as HeadLook takes it
        float turn = 0;   // of the body, degrees to the right
        bool withHead = true;
    };
    void Author() override;
    void Wake() override;
    void Update() override;
    void LateUpdate() override;
    void DoGesture(const std::string& gesture);
    void SetFace(const std::string& face);
    void SetLips(std::string_view lips);
    Gaze FindGaze() const;
    void Look(float seconds);
    const VirtualCamera* CloseCamera() const;
    void LowerLids(const Gaze& gaze, float seconds);
    void Speak();
    void TalkWithHands();
    float Aspect() const;  // of the screen
    Vec3 Goal() const;
    void Cut();
    void Step(float seconds);
    void EndWithLine();

    Ref<Artist> _artist;
    Ref<HeadLook> _headLook;
    std::vector<Ref<VirtualCamera>> _virtualCameras;
    FIELDS(AdvGraphicObjectCharacter, (), _artist, _headLook, _virtualCameras)
    METHODS(AdvGraphicObjectCharacter, Component, SetSilhouetteEnable)

    Inject<ActorStage> _stage;
    Inject<CameraController> _cameras;
    Inject<SoundManager> _sound;
    Inject<PageNow> _page;

    std::string _label, _face, _eye, _pose, _gesture;
    std::string _kept;  // what goes on if a row says keep: she did it when a save was made, or was still to come
    std::optional<FigureMotion> _motionBefore;  // in the dress that has just gone
    float _side = 0, _ahead = 0;
    SoftValue<Vec3> _place;
    bool _isPlaced = false;
    SoftValue<float> _turn;  // degrees
    float _lids = 0;
    PlaceLight _light;
    bool _isLipSyncOn = true, _isSpeaking = false, _isSilhouette = false;
    bool _keepAnimation = false;  // beyond the end of the line
    bool _explains = false, _isOtherHand = false;
    std::optional<int> _lastText;  // of the page, that her gesture lasts for; none: what is there with it
    std::optional<double> _walksSince;  // she leaves on foot, or has left
};

}  // namespace game
