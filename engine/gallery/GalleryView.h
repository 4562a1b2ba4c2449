// Shows every widget, and the whole theme as it is written in its file: `vantrel --scene Gallery`.
#pragma once

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace engine {

// A row of the long list.
class GalleryCell : public ListCell {
  public:
    void Show(int row);

  private:
    Ref<Text> _number, _name;
    FIELDS(GalleryCell, (ListCell), _number, _name)
};

class GalleryView : public Component, public ListSource {
  public:
    METHODS(GalleryView, Component, Work, Fill, OpenWindow, CloseWindow, ReadLine, PlayResult, SkipResult, CountUp, Sparkle)

    void Work();  // keeps the tapped button busy for a while
    void Fill();  // the gauge, from empty to full
    void OpenWindow();
    void CloseWindow();
    void ReadLine();  // letter by letter
    void PlayResult();
    void SkipResult();
    // Called by the result's timeline.
    void CountUp(int row);
    void Sparkle() { _sparks->Play(); }

  private:
    void Wake() override;
    Task<> Start() override;
    void ShowColors();
    void ShowStyles();
    void ShowNumbers();
    void ShowSounds();
    void ShowMotion();

    int GetNumberOfCells(ListView&) override { return 100'000; }
    float GetCellViewSize(ListView&, int) override;
    ListCell* GetCellView(ListView& list, int row, int) override;

    Ref<Object> _colors, _styles, _numbers, _sounds, _motion;
    Ref<Button> _busyButton, _alwaysBusy;
    Ref<Gauge> _gauge;
    Ref<Object> _window;
    Ref<Animator> _result;
    Ref<Particles> _sparks;
    std::vector<Ref<Text>> _amounts;
    Ref<Text> _line;
    Ref<ListView> _list;
    Ref<GalleryCell> _cellViewTemplate;
    FIELDS(GalleryView, (), _colors, _styles, _numbers, _sounds, _motion, _busyButton, _alwaysBusy, _gauge, _window,
           _result, _sparks, _amounts, _line, _list, _cellViewTemplate)

    std::vector<Tween> _counts;
    Tween _reading;
};

}  // namespace engine
