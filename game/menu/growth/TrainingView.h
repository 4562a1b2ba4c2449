// Items that train a card, and what they would bring: what the screens for its level and for its skill have in common.
#pragma once

#include "engine/ui/Slider.h"
#include "game/menu/growth/ChangeRow.h"
#include "game/menu/growth/GoldPrice.h"
#include "game/menu/growth/GrowthView.h"
#include "game/menu/growth/ItemCountSetting.h"
#include "game/menu/growth/TrainingModel.h"

namespace game {

class TrainingView : public GrowthView {
  protected:
    virtual TrainingModel& Model() = 0;
    virtual SceneId Confirmation() const = 0;
    // What changes with the level.
    virtual void ShowOutcome() = 0;

  private:
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnUnfocus() override { StopRepeating(); }
    void Refresh();
    void StopRepeating();
    void SetCount(int place, uint32_t count);
    TrainingItem& Item(int place) { return Model().Plan().items.at(size_t(place)); }

    void OnClickLeast(int place) { SetCount(place, 0); }
    void OnClickFewer(int place) { SetCount(place, std::max(Item(place).chosen, 1u) - 1); }
    void OnClickMore(int place) { SetCount(place, Model().Plan().CountAfter(Item(place), 1)); }
    void OnClickMost(int place) { SetCount(place, Model().Plan().CountAfter(Item(place), Item(place).owned)); }
    void OnClickReset();
    void OnClickAuto();
    void OnClickDecide();
    void OnClickReturn() { Model().BackAsync(); }

    Ref<ChangeRow> _level;
    Ref<Text> _expToNextLevel;
    Ref<Gauge> _gauge, _gaugeAfter;  // what is there already lies over what comes
    Ref<Object> _atCap;
    Ref<GoldPrice> _price;
    std::vector<Ref<ItemCountSetting>> _items;
    Ref<Button> _buttonReset, _buttonAuto, _buttonDecide;
    FIELDS(TrainingView, (GrowthView), _level, _expToNextLevel, _gauge, _gaugeAfter, _atCap, _price, _items,
           _buttonReset, _buttonAuto, _buttonDecide)
    METHODS(TrainingView, SceneView, OnClickLeast, OnClickFewer, OnClickMore, OnClickMost, OnClickReset, OnClickAuto,
            OnClickDecide, OnClickReturn)
};

}  // namespace game
