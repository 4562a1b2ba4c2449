#include "game/story/settings/AdvAnimationData.h"

#include "engine/core/Class.h"
#include "engine/data/Format.h"

namespace game {

namespace {
template <class Item>
void InsertByTime(std::vector<Item>& list, Item item) {
    list.insert(std::ranges::upper_bound(list, item.time, {}, &Item::time), std::move(item));
}

bool HasTime(const StringGridRow& row, int cell, const std::vector<float>& times) {
    if (size_t(cell) < times.size()) return true;
    row.LogError("There is no time above " + std::string(row.CellAt(cell)), cell);
    return false;
}
}  // namespace

float AdvAnimationCurve::At(float time) const {
    const auto after = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (after == keys.begin()) return keys.front().value;
    if (after == keys.end()) return keys.back().value;
    const Key &from = after[-1], &to = *after;
    const float length = to.time - from.time, t = (time - from.time) / length, back = 1 - t;
    return (1 + 2 * t) * back * back * from.value + t * back * back * length * from.outTangent +
           t * t * (3 - 2 * t) * to.value - t * t * back * length * to.inTangent;
}

AdvAnimationData::AdvAnimationData(const StringGrid& sheet, size_t& row) {
    const auto& rows = sheet.Rows();
    const StringGridRow& head = rows[row++];
    _name = head.CellAt(0).substr(1);
    _wrapMode = head.ParseCellOptional(1, AdvAnimationWrapMode::Default);
    _curveType = head.ParseCellOptional(2, AdvAnimationCurveType::Default);
    if (row == rows.size()) return;
    const std::vector<float> times = ReadTimes(rows[row++]);
    for (; row < rows.size() && !rows[row].CellAt(0).starts_with('*'); ++row)
        if (!rows[row].IsEmptyOrCommantOut()) ReadProperty(rows[row], times);
    for (const AdvAnimationCurve& curve : _curves) _length = std::max(_length, curve.keys.back().time);
    if (!_events.empty()) _length = std::max(_length, std::ranges::max(times));  // the last pattern is seen, too
}

float AdvAnimationData::TimeAt(float elapsed) const {
    if (!IsLoop() || _length <= 0) return std::clamp(elapsed, 0.f, _length);
    if (_wrapMode == AdvAnimationWrapMode::Loop) return std::fmod(elapsed, _length);
    const float time = std::fmod(elapsed, 2 * _length);
    return time > _length ? 2 * _length - time : time;
}

std::vector<float> AdvAnimationData::ReadTimes(const StringGridRow& row) const {
    int end = row.Length();
    while (end > 1 && row.IsEmptyCell(end - 1)) --end;  // spreadsheet programs make all rows equally long
    std::vector<float> times{0};
    for (int i = 1; i < end; ++i) {
        float& time = times.emplace_back(0);
        if (TryParseText(row.CellAt(i), time)) continue;
        row.LogError(
            *Format("TimeTbl parse error. The cell \" {0} \" in the {1} column cannot be parsed into numbers. is ",
                    row.CellAt(i), i),
            i);
    }
    return times;
}

std::vector<AdvAnimationCurve::Key> AdvAnimationData::ReadKeys(const StringGridRow& row,
                                                               const std::vector<float>& times) const {
    std::vector<AdvAnimationCurve::Key> keys;
    for (int i = 1; i < row.Length(); ++i)
        if (float value; TryParseText(row.CellAt(i), value) && HasTime(row, i, times))
            InsertByTime(keys, AdvAnimationCurve::Key{times[size_t(i)], value});
    if (_curveType == AdvAnimationCurveType::Default) return keys;
    for (size_t i = 1; i < keys.size(); ++i) {
        const float length = keys[i].time - keys[i - 1].time;
        const float slope = length > 0 ? (keys[i].value - keys[i - 1].value) / length : 0;
        keys[i - 1].outTangent = keys[i].inTangent = slope;
    }
    return keys;
}

void AdvAnimationData::ReadProperty(const StringGridRow& row, const std::vector<float>& times) {
    const std::string_view name = row.CellAt(0);
    AdvAnimationCurve curve{.property = AdvAnimationProperty::Custom};
    if (TryParseText(name, curve.property)) {
        const bool isPattern = curve.property == AdvAnimationProperty::Pattern;
        if (isPattern || curve.property == AdvAnimationProperty::Texture) {
            for (int i = 1; i < row.Length(); ++i)
                if (!row.IsEmptyCell(i) && HasTime(row, i, times))
                    InsertByTime(_events, AdvAnimationEvent{times[size_t(i)], isPattern, std::string(row.CellAt(i))});
            return;
        }
        if (curve.property == AdvAnimationProperty::Custom) return row.LogError("UnknownType", 0);
    } else {
        size_t split = name.rfind('.');
        if (!FindClass(name.substr(0, split))) split = name.find(',');
        curve.component = name.substr(0, split);
        if (split == name.npos || !FindClass(curve.component))
            return row.LogError(curve.component + "is not class name", 0);
        curve.field = name.substr(split + 1);
    }
    curve.keys = ReadKeys(row, times);
    if (!curve.keys.empty()) _curves.push_back(std::move(curve));
}

}  // namespace game
