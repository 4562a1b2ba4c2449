// What is played: the charts of one song at one difficulty, and the song.
#pragma once

#include "game/play/ChartKey.h"
#include "game/sound/MusicAsset.h"

namespace game {

enum class TrackType { TapNote, HoldNote, FlickNote, SkillActivation };
ENUM_NAMES(TrackType, TapNote, HoldNote, FlickNote, SkillActivation)

// Keys of one kind, in the order of their beats.
struct ChartTrack {
    TrackType _trackType = TrackType::TapNote;
    std::vector<std::unique_ptr<ChartKey>> _chartKeys;
    FIELDS(ChartTrack, (), _trackType, _chartKeys)
};

struct ChartData {
    std::vector<ChartTrack> _tracks;
    FIELDS(ChartData, (), _tracks)
};

struct StageData {
    static constexpr int LaneNum = 4;

    std::vector<ChartData> _chart;        // played together; the first one decides what a note is worth
    float _holdPointIntervalBeat = 0.5f;  // holds are judged that often
    std::string _musicAssetPreview;       // addresses of the songs
    std::string _musicAssetInGame;
    FIELDS(StageData, (), _chart, _holdPointIntervalBeat, _musicAssetPreview, _musicAssetInGame)

    std::optional<MusicAsset> music;  // the song of _musicAssetInGame

    // Throws std::runtime_error that says what is wrong and where: stages are downloaded, and a play relies
    // on every number in them.
    static std::shared_ptr<const StageData> Load(const std::string& address);
};

}  // namespace game
