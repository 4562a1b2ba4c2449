// The numbers that make a play easy or hard, from assets/data/InGameParameter.json, and the settings that
// the player may change.
#pragma once

#include "engine/data/Json.h"
#include "game/GameUtility.h"
#include "game/play/NoteJudgement.h"
#include "game/play/NotePart.h"

namespace game {

struct InGameParameter {
    // How many milliseconds early and late a touch may come.
    struct EvalRange {
        float _fast = 0, _late = 0;
        EvalRange() = default;
        EvalRange(float both) : _fast(both), _late(both) {}
        bool Accepts(float offsetMs) const { return -_fast <= offsetMs && offsetMs <= _late; }
        FIELDS(EvalRange, (), _fast, _late)
    };
    // The range of a miss tells how early a note begins to take touches at all.
    using EvalThresholds = PerJudgement<EvalRange>;
    struct EvalThresholdSet {
        EvalThresholds _easy{33.5f, 67, 134, 268, 500};
        FIELDS(EvalThresholdSet, (), _easy)
    };

    struct NoteParamBase {
        float _scoreMultiplier = 1;                         // its weight in the score
        PerJudgement<int> _lifeDecreaser{0, 0, 0, 50, 80};  // life points that it takes
        FIELDS(NoteParamBase, (), _scoreMultiplier, _lifeDecreaser)
    };
    struct NoteParamTap : NoteParamBase {
        EvalThresholdSet _evalThresholds;
        float _inputToleranceWidth = 10;  // lanes beside the note that take its touches too
        FIELDS(NoteParamTap, (NoteParamBase), _evalThresholds, _inputToleranceWidth)
    };
    using NoteParamFlick = NoteParamTap;
    struct NoteParamHoldBegin : NoteParamBase {
        EvalThresholdSet _evalThresholds;
        FIELDS(NoteParamHoldBegin, (NoteParamBase), _evalThresholds)
    };
    struct NoteParamHoldEnd : NoteParamBase {
        EvalThresholdSet _evalThresholds, _flickEvalThresholds;
        FIELDS(NoteParamHoldEnd, (NoteParamBase), _evalThresholds, _flickEvalThresholds)
    };
    struct NoteParamHold {
        NoteParamHoldBegin _begin;
        NoteParamHoldEnd _end;
        NoteParamBase _intr{0.1f, {0, 0, 0, 25, 40}};
        float _inputToleranceWidth = 10;
        FIELDS(NoteParamHold, (), _begin, _end, _intr, _inputToleranceWidth)
    };

    float _noteArrivalSeconds = 5;             // from a note's appearance to its beat at the default speed
    float _noteArrivalSecondsMaxSpeed = 0.1f;  // and at the highest one
    bool _isConnectingNotes = true;            // lines join notes of one beat
    float _timeUntilInGameStarts = 1;          // seconds between the song's introduction and its start
    int _lifeInitialValue = 1000;
    int _lifeMaxValue = 2000;
    int _scoreGaugeMax = 999999;
    int _sRankThreshold = 999999, _aRankThreshold = 777777, _bRankThreshold = 555555, _cRankThreshold = 333333;
    int _scoreUpActivateComboNum = 50;  // of an earlier skill system
    int _lifeUpActivateComboNum = 30;
    NoteJudgement _lowerLimitCombo = NoteJudgement::Great;     // the worst that goes on with a combo
    int _holdSafetyMilliSeconds = 250;                         // a hold forgives a finger that long
    PerJudgement<float> _evalMultiplier{1, 0.7f, 0.5f, 0, 0};  // 25: all notes judged so earn 25 times the deck's power
    NoteParamTap _tapParams;
    NoteParamHold _holdParams;
    NoteParamFlick _flickParams;
    int _lifeThreshold = 200;  // life at which the screen warns
    float _defaultNoteSpeed = 1;
    float _defaultNoteLatency = 0;  // in steps
    float _milliSecondsPerLatencyValue = 10;
    bool _defaultVibration = true;
    bool _defaultSkillCutIn = true;
    float _timeKeepingLifeAfterContinue = 2;  // seconds without damage
    float MinNoteSpeed = 1, MaxNoteSpeed = 10;
    float NoteLatencyLimitAbs = 10;

    FIELDS(InGameParameter, (), _noteArrivalSeconds, _noteArrivalSecondsMaxSpeed, _isConnectingNotes,
           _timeUntilInGameStarts, _lifeInitialValue, _lifeMaxValue, _scoreGaugeMax, _sRankThreshold, _aRankThreshold,
           _bRankThreshold, _cRankThreshold, _scoreUpActivateComboNum, _lifeUpActivateComboNum, _lowerLimitCombo,
           _holdSafetyMilliSeconds, _evalMultiplier, _tapParams, _holdParams, _flickParams, _lifeThreshold,
           _defaultNoteSpeed, _defaultNoteLatency, _milliSecondsPerLatencyValue, _defaultVibration, _defaultSkillCutIn,
           _timeKeepingLifeAfterContinue, MinNoteSpeed, MaxNoteSpeed, NoteLatencyLimitAbs)

    // The asset as it is shipped; read once.
    static const InGameParameter& Shipped();

    const NoteParamBase& Part(NotePart part) const;
    GameRank GetRank(int score) const;
    // How long a note is on its way at that speed; `present` where the speed range is empty.
    float GetNoteArrivalSeconds(float noteSpeed, float present) const;

    // ---- The player's settings, the asset's defaults where nothing is stored.
    float GetNoteSpeed() const;
    float GetLatency() const;
    bool GetVibrationEnabled() const;
    bool GetSkillCutInEnabled() const;
    void SetVibrationEnabled(bool value, bool save) const;
    void SetSkillCutInEnabled(bool value, bool save) const;
    void ResetSettings() const;
};

}  // namespace game
