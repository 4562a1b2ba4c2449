// The places in which the game shows what writers write, set as there but without a display: does a text fit?
//
//   const TextRoom room;
//   if (const int hidden = room.CountHidden(line->Text()); hidden > 0) ...
#pragma once

#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "game/story/windows/AdvCanvasMessageWindow.h"

namespace game {

class TextRoom {
  public:
    TextRoom();
    ~TextRoom();
    TextRoom(const TextRoom&) = delete;

    // So many characters of a line don't fit the window.
    int CountHidden(std::string_view line) const { return _window->CountHidden(line); }
    bool FitsAsSpeaker(std::string_view name) const;
    bool FitsAsPlace(std::string_view name) const { return Fits(*_place, name); }
    bool FitsAsTitle(std::string_view title) const { return Fits(*_title, title); }

  private:
    static bool Fits(Text& text, std::string_view words);
    template <class T>
    T* Find(std::string_view name) const;

    std::optional<Ui> _ui;  // if there is no other
    Scene& _scene;
    AdvCanvasMessageWindow* _window;
    Text *_speaker, *_place, *_title;
};

}  // namespace game
