#include "game/story/settings/AdvEyeBlinkSetting.h"

namespace game {

AdvEyeBlinkData::AdvEyeBlinkData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row),
      intervalMin(row.ParseCellOptional(AdvColumnName::IntervalMin, 2.f)),
      intervalMax(row.ParseCellOptional(AdvColumnName::IntervalMax, 6.f)),
      randomDoubleEyeBlink(row.ParseCellOptional(AdvColumnName::RandomDouble, 0.2f)),
      tag(row.ParseCellOptional<std::string>(AdvColumnName::Tag, "eye")),
      animationData(MiniAnimationData::ParseFrom(row)) {}

}  // namespace game
