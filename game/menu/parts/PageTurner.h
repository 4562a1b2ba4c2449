// Turns the pages of a list that comes in parts. It is there as soon as the first one is.
//
//   Ref<PageTurner> _pages;     // <PageTurner field="_pages"/>
//   _pages->Turned.Subscribe(this, [this](int page) { ShowPage(page); });
//   _pages->Show(page, std::max(answer.lastPage, 1));
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class MasterUtility;

class PageTurner : public Component {
  public:
    Event<int> Turned;  // to this page, which isn't there yet

    void Show(int page, int last);
    int Page() const { return _page; }

  private:
    Ref<Text> _text;
    Ref<Button> _previous, _next;
    FIELDS(PageTurner, (), _text, _previous, _next)
    METHODS(PageTurner, Component, OnClickPrevious, OnClickNext)

    void OnClickPrevious() { Turned(_page - 1); }
    void OnClickNext() { Turned(_page + 1); }

    Inject<MasterUtility> _texts;
    int _page = 1;
};

}  // namespace game
