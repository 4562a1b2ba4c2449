// Turns fingers on the screen into touches on the lanes: presses, moves to another lane, the steady touch of
// a finger that stays, releases and flicks.
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "game/play/NoteBase.h"

namespace game {

// Where the lanes meet the judgement line, in pixels from the bottom left.
struct LaneGeometry {
    Vec2 screenSize{1080, 1920};
    float dpi = 400;
    float originX = 0;  // left edge of the first lane
    float laneWidth = 270;
};

class InputManager : public Component {
  public:
    static constexpr int MaxFingers = 10;

    // Each with a lane coordinate from 0 to 4; a finger at the screen's very edge gives -1 to the last three.
    Event<float> OnPressedEvent, OnMovedEvent, OnKeepingEvent, OnReleasedEvent, OnFlickedEvent;
    // The lane's target lights up.
    Event<int> OnLaneTouched;

    // For the play's record.
    int PressedNum = 0, ReleasedNum = 0, FlickedNum = 0;
    int KeepingMilliSeconds = 0;  // of all fingers

    // Whoever draws the lanes calls it when they stand somewhere else.
    void SetupOnScreenParameter(const LaneGeometry& lanes) { _geometry = lanes; }
    const LaneGeometry& Geometry() const { return _geometry; }
    float ToLaneCoordinate(float screenX) const;

    // With the time since it happened.
    void HandleFingerDown(int finger, Vec2 position, double secondsAgo = 0);
    void HandleFingerMove(int finger, Vec2 position, double secondsAgo = 0);
    void HandleFingerUp(int finger, Vec2 position, double secondsAgo = 0);
    // A finger that flicks without moving: a key.
    void HandleFlick(int finger);
    // Tells the notes, at each moment at which they are judged, of the fingers that stay.
    void KeepFingers();
    // Lets go of all fingers, without telling the notes, and takes no more.
    void ReleaseInputEvent();
    // A touch of the calibration screen, wherever it was.
    void OnFingerDownInOptionPreview() { OnPressedEvent(0); }

    // Lights the lanes of a note that was met.
    void OnEvaluated(const NoteBase& note, NoteJudgement judgement);

    FIELDS(InputManager, (), _tapHeightPerScreen, _tapSideSpace, _flickSeconds, _flickInputLength, _flickInputAngle)

  protected:
    void Wake() override;
    void FixedStep() override;

  private:
    struct FingerPlace {
        double time;  // of the world
        Vec2 position;
    };
    struct FingerState {
        int laneIndex = -1;  // -1: not on the lanes
        Vec2 position{0};
        std::vector<FingerPlace> trail;  // where it was lately, the oldest first
    };
    struct Hit {
        int laneIndex;
        float x;
    };

    Hit HitTest(Vec2 position) const;
    void Follow(FingerState& finger, Vec2 position, double secondsAgo);
    void DetectFlick(FingerState& finger);
    void Flick(float x);
    void Reset(FingerState& finger);

    float _tapHeightPerScreen = 0.45f;  // touches above this share of the screen are for something else
    float _tapSideSpace = 10;           // pixels at the sides where a hand may hold the phone
    float _flickSeconds = 0.06f;        // a flick moves so far within this time; longer: slower ones count, too
    float _flickInputLength = 0.12f;    // inches; shorter: taps that wobble flick, too
    float _flickInputAngle = 55;        // degrees from straight up

    LaneGeometry _geometry;
    std::array<FingerState, MaxFingers> _fingers;
    bool _isConnected = true;
};

}  // namespace game
