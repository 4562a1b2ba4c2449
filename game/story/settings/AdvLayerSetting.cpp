#include "game/story/settings/AdvLayerSetting.h"

namespace game {

namespace {
using Column = AdvColumnName;

AdvLayerAxis ReadAxis(const StringGridRow& row, Column position, Column size, Column min, Column max) {
    using enum AdvLayerAxisMode;
    const bool hasMin = !row.IsEmptyCell(min), hasMax = !row.IsEmptyCell(max);
    return {.mode = hasMin && hasMax ? Streach : hasMin ? BorderMin : hasMax ? BorderMax : None,
            .position = row.ParseCellOptional(position, 0.f),
            .size = row.ParseCellOptional(size, 0.f),
            .borderMin = row.ParseCellOptional(min, 0.f),
            .borderMax = row.ParseCellOptional(max, 0.f)};
}
}  // namespace

AdvLayerAxis::Span AdvLayerAxis::GetPositionAndSize(float screen) const {
    const float length = size == 0 ? screen : size;
    switch (mode) {
        case AdvLayerAxisMode::None: return {position, length};
        case AdvLayerAxisMode::Streach: return {(borderMin - borderMax) / 2, screen - borderMin - borderMax};
        case AdvLayerAxisMode::BorderMin: return {borderMin + (length - screen) / 2, length};
        case AdvLayerAxisMode::BorderMax: return {(screen - length) / 2 - borderMax, length};
    }
    return {};
}

AdvLayerSettingData::AdvLayerSettingData(std::string key, const StringGridRow& row)
    : AdvSettingDataBase(std::move(key), &row), Type(row.ParseCell<AdvLayerType>(Column::Type)) {
    if (Type == AdvLayerType::Dummy) return;
    Order = row.ParseCell<int>(Column::Order);
    LayerMask = row.ParseCellOptional<std::string>(Column::LayerMask, "");
    Horizontal = ReadAxis(row, Column::X, Column::Width, Column::BorderLeft, Column::BorderRight);
    Vertical = ReadAxis(row, Column::Y, Column::Height, Column::BorderBottom, Column::BorderTop);
    Pivot = {row.ParseCellOptional(Column::PivotX, 0.5f), row.ParseCellOptional(Column::PivotY, 0.5f)};
    Scale = {row.ParseCellOptional(Column::ScaleX, 1.f), row.ParseCellOptional(Column::ScaleY, 1.f),
             row.ParseCellOptional(Column::ScaleZ, 1.f)};
    Z = row.ParseCellOptional(Column::Z, DefaultZ(Order));
    Alignment = row.ParseCellOptional(Column::Align, LayoutAlignment::None);
    FlipX = row.ParseCellOptional(Column::FlipX, false);
    FlipY = row.ParseCellOptional(Column::FlipY, false);
}

bool AdvLayerSetting::Contains(std::string_view name, AdvLayerType type) const {
    const AdvLayerSettingData* layer = FindData(name);
    return layer && (layer->Type == type || layer->Type == AdvLayerType::Dummy);
}

const AdvLayerSettingData* AdvLayerSetting::FindDefaultLayer(AdvLayerType type) const {
    for (const auto& [name, layer] : _list)
        if (layer.Type == type && layer.IsDefault) return &layer;
    return nullptr;
}

void AdvLayerSetting::SetDefaultLayers() {
    int order = 0;
    for (AdvLayerType type : {AdvLayerType::Bg, AdvLayerType::Character, AdvLayerType::Sprite}) {
        const auto found = std::ranges::find_if(_list, [&](const auto& layer) { return layer.second.Type == type; });
        if (found != _list.end()) {
            found->second.IsDefault = true;
        } else {
            const std::string name = std::string(EnumNames(&type)[size_t(type)].name) + " Default";
            if (auto* layer = _list.Add(name, name, type, order)) layer->IsDefault = true;
        }
        order += 100;
    }
}

}  // namespace game
