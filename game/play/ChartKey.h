// The entries of a chart: when something is to happen, and in which lane. Beats follow the song's tempo map.
#pragma once

#include "engine/data/Json.h"
#include "game/play/NoteLane.h"

namespace game {

class ChartKey {
  public:
    virtual ~ChartKey() = default;

    const std::vector<float>& Beats() const { return _beats; }
    float Beat() const { return _beats.front(); }

    FIELDS(ChartKey, (), _beats)

  protected:
    std::vector<float> _beats;
};

// A tap or a flick: one beat, one lane.
class NoteKey : public ChartKey {
  public:
    size_t LaneCount() const { return _noteLanes.empty() ? _lanes.size() : _noteLanes.size(); }
    NoteLane Lane(size_t index = 0) const {
        return _noteLanes.empty() ? NoteLane(float(_lanes[index])) : _noteLanes[index];
    }

    FIELDS(NoteKey, (ChartKey), _lanes, _noteLanes)

  protected:
    std::vector<int> _lanes;           // one lane wide each
    std::vector<NoteLane> _noteLanes;  // of any width; they count when there are some
};

// Its beats and lanes are those of its start and its end.
class HoldNoteKey : public NoteKey {
  public:
    // Where the hold bends.
    class HoldPath {
      public:
        float Beat() const { return _beat; }
        NoteLane Lane() const { return _noteLane.Length() > 0 ? _noteLane : NoteLane(float(_lane)); }
        FIELDS(HoldPath, (), _beat, _lane, _noteLane)

      private:
        float _beat = 0;
        int _lane = -1;
        NoteLane _noteLane;
    };

    float EndNoteBeat() const { return _beats[1]; }
    NoteLane EndNoteLane() const { return Lane(1); }
    const std::vector<float>& VisibleInterBeats() const { return _visibleInterBeats; }
    const std::vector<HoldPath>& Paths() const { return _paths; }
    bool EndFlick() const { return _endFlick; }

    // The points between start and end at which the hold is judged, in order: the visible ones, and
    // hidden ones that follow the start and every visible one at the interval.
    template <class Visit>
    void VisitTicks(float interval, Visit visit) const {
        float from = Beat();
        const auto fill = [&](float to) {
            constexpr float rounding = 0.001f;  // of a chart's beats: there is no tick at the end itself
            for (int i = 1; from + float(i) * interval < to - rounding; ++i) visit(from + float(i) * interval, false);
            from = to;
        };
        for (const float beat : _visibleInterBeats) {
            fill(beat);
            visit(beat, true);
        }
        fill(EndNoteBeat());
    }

    FIELDS(HoldNoteKey, (NoteKey), _visibleInterBeats, _paths, _endFlick)

  private:
    std::vector<float> _visibleInterBeats;  // ticks that the player sees
    std::vector<HoldPath> _paths;
    bool _endFlick = false;
};

// Lets the next card use its skill.
class SkillActivationKey : public ChartKey {
  public:
    bool IsLeader() const { return _isLeader; }
    FIELDS(SkillActivationKey, (ChartKey), _isLeader)

  private:
    bool _isLeader = false;
};

ENTRY_CLASSES(ChartKey, NoteKey, HoldNoteKey, SkillActivationKey)

}  // namespace game
