// Draws the notes on their way: taps, flicks, holds with their bands, and lines between notes of one beat.
#pragma once

#include "game/play/NoteDisplayFactory.h"
#include "game/play/view/LaneEffects.h"

namespace game {

class NoteDisplays : public NoteDisplayFactory {
  public:
    void CreateNoteDisplay(NoteBase& note, const MusicClock& clock) override;

    // The bands of holds lie on the ground; what has to be hit comes in front of all words and lights.
    void DrawBands(Painter& painter, const Road& road);
    void Draw(Painter& painter, const Road& road, bool joinsNotes);
    // Keeps a white shadow of the note for a moment where it is now.
    void LeaveAfterimage(const NoteBase& note);

    FIELDS(NoteDisplays, ())

  private:
    struct Display {
        NoteBase* note;
        float startBeat;
        float arrivalSeconds;  // the note keeps the speed it came with
    };

    void Wake() override;
    void OnFinished(NoteBase& note);

    float WayTo(float beat, const Display& display, const Road& road) const;
    void DrawHold(const Display& display, const HoldNote& hold, Painter& painter, const Road& road);
    void DrawBand(const Display& display, const HoldNote& hold, Painter& painter, const Road& road);
    float LightOf(const HoldNote& hold) const;  // 1 gold, 0 burnt out
    void DrawStrip(float from, float to, const Color& color, float softness, float glow, Painter& painter);
    void DrawAfterimage(Painter& painter, const Road& road);
    void DrawHead(const SpritePtr& head, NoteLane lane, float way, Painter& painter, const Road& road);
    void DrawArrow(NoteLane lane, float way, Painter& painter, const Road& road);

    struct {
        NoteLane lane;
        float share = 0;  // of the way that was still to go
        double start = -10;
    } _afterimage;

    Ref<InGameController> _play;
    Ref<LaneEffects> _effects;
    const MusicClock* _clock = nullptr;
    std::vector<Display> _displays;
    std::vector<Mesh::BandPoint> _band, _strip;
    SpritePtr _tap, _flick, _hold, _hollow, _white, _arrow, _tick, _joint;
};

}  // namespace game
