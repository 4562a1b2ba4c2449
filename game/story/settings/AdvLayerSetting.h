// The layers that pictures are drawn on: from the back to the front by their order.
#pragma once

#include "game/story/settings/AdvSettingDictionary.h"
#include "game/story/sheets/LayoutAlignment.h"

namespace game {

enum class AdvLayerType { Bg, Character, Sprite, Dummy };
ENUM_NAMES(AdvLayerType, Bg, Character, Sprite, Dummy)

// From where the borders are given.
enum class AdvLayerAxisMode { None, Streach, BorderMin, BorderMax };

// Where a layer lies along one side of the screen.
struct AdvLayerAxis {
    AdvLayerAxisMode mode = AdvLayerAxisMode::None;
    float position = 0, size = 0;  // size 0: as long as the screen
    float borderMin = 0, borderMax = 0;

    struct Span {
        float position, size;  // of its middle, from the screen's
    };
    Span GetPositionAndSize(float screen) const;
};

struct AdvLayerSettingData : AdvSettingDataBase {
    AdvLayerSettingData(std::string key, const StringGridRow& row);
    // One that no sheet names.
    AdvLayerSettingData(std::string key, AdvLayerType type, int order)
        : AdvSettingDataBase(std::move(key), nullptr), Type(type), Order(order), Z(DefaultZ(order)) {}

    AdvLayerType Type;
    int Order = 0;
    std::string LayerMask;
    AdvLayerAxis Horizontal, Vertical;
    Vec2 Pivot{0.5f};
    Vec3 Scale{1};
    float Z = 0;
    LayoutAlignment Alignment = LayoutAlignment::None;
    bool FlipX = false, FlipY = false;
    bool IsDefault = false;  // for pictures of its type that name no layer

  private:
    static float DefaultZ(int order) { return float(order) * -0.01f; }
};

class AdvLayerSetting : public AdvSettingDictionary<AdvLayerSettingData> {
  public:
    // Once the sheets are read: the first layer of each type is its default one, or one is added.
    void SetDefaultLayers();

    using AdvSettingDictionary::Contains;
    bool Contains(std::string_view name, AdvLayerType type) const;  // Dummy layers take all types
    const AdvLayerSettingData* FindDefaultLayer(AdvLayerType type) const;

  private:
    std::string ReadKey(const StringGridRow& row) const override {
        return row.ParseCell<std::string>(AdvColumnName::LayerName);
    }
};

}  // namespace game
