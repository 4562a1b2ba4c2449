#include "game/story/settings/AdvLipSynchSetting.h"

namespace game {

AdvLipSynchData::AdvLipSynchData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row),
      type(row.ParseCellOptional(AdvColumnName::Type, LipSynchType::TextAndVoice)),
      interval(row.ParseCellOptional(AdvColumnName::Interval, 0.2f)),
      scaleVoiceVolume(float(row.ParseCellOptional(AdvColumnName::ScaleVoiceVolume, 1))),
      tag(row.ParseCellOptional<std::string>(AdvColumnName::Tag, "lip")),
      animationData(MiniAnimationData::ParseFrom(row)) {}

}  // namespace game
