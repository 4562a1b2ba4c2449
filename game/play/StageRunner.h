// Runs the tracks of a stage on music time: notes appear ahead of their beat, skills are used at theirs.
#pragma once

#include "game/play/NoteInstanceManager.h"
#include "game/play/StageData.h"

namespace game {

class ITrackRunner {
  public:
    virtual ~ITrackRunner() = default;
    virtual void Tick(const MusicClock& clock) = 0;
    // After a jump of the music.
    virtual void Seek(const MusicClock& clock) = 0;
    // Whether no notes are to come any more.
    virtual bool IsOver() const { return true; }
};

class NoteTrackRunner : public ITrackRunner {
  public:
    NoteTrackRunner(const ChartTrack& chartTrack, NoteInstanceManager& noteManager);

    // Creates every note that has come within its time of arrival, however late the frame is.
    void Tick(const MusicClock& clock) override;
    // Creates anew what is on its way now. Who seeks has removed the notes of before.
    void Seek(const MusicClock& clock) override;
    bool IsOver() const override { return _next >= _track._chartKeys.size(); }

  private:
    const NoteKey& Key(size_t index) const { return static_cast<const NoteKey&>(*_track._chartKeys[index]); }

    const ChartTrack& _track;
    NoteInstanceManager& _notes;
    NoteKind _kind;
    size_t _next = 0;
};

class SkillTrackRunner : public ITrackRunner {
  public:
    SkillTrackRunner(const ChartTrack& chartTrack, SkillManager& skillManager)
        : _track(chartTrack), _skills(skillManager) {}

    void Tick(const MusicClock& clock) override;
    void Seek(const MusicClock& clock) override;  // skips what has passed

  private:
    bool IsDue(const MusicClock& clock) const {
        return _next < _track._chartKeys.size() && _track._chartKeys[_next]->Beat() <= clock.currentBeat;
    }

    const ChartTrack& _track;
    SkillManager& _skills;
    size_t _next = 0;
};

class StageRunner {
  public:
    StageRunner(const StageData& stage, NoteInstanceManager& notes, SkillManager& skills);

    void Tick(const MusicClock& clock) {
        for (auto& track : _tracks) track->Tick(clock);
    }
    void Seek(const MusicClock& clock) {
        for (auto& track : _tracks) track->Seek(clock);
    }
    bool IsOver() const {
        return std::ranges::all_of(_tracks, [](const auto& track) { return track->IsOver(); });
    }

  private:
    std::vector<std::unique_ptr<ITrackRunner>> _tracks;  // chart by chart, in their order
};

}  // namespace game
