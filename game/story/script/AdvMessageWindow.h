// What one message window shows.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"
#include "game/story/script/IAdvUiMessageWindow.h"
#include "game/story/script/WindowPlace.h"

namespace game {

struct AdvMessageWindowText {
    std::string text;            // with its tags
    std::string nameText;        // who speaks; empty: nobody
    std::string characterLabel;  // the same as sheets name him
    int textLength = -1;         // characters that are there already; -1: all
    std::string ahead{};         // lines that may follow on the page: they have their room from the beginning
};

class AdvMessageWindow {
  public:
    explicit AdvMessageWindow(IAdvUiMessageWindow& view)
        : _name(view.SceneObject().name), _view(&view), _place(view.SceneObject()) {}

    const std::string& Name() const { return _name; }
    const AdvMessageWindowText& Content() const { return _content; }
    IAdvUiMessageWindow& UiWindow() const { return *_view; }
    void SetUiWindow(IAdvUiMessageWindow& view) {
        _view = &view;
        _place = WindowPlace(view.SceneObject());
    }
    WindowPlace& Place() { return _place; }

    void SetText(AdvMessageWindowText text);
    void SetActive(bool active);  // one that leaves forgets its text
    void SetCurrent(bool isCurrent) { _view->OnChangeCurrent(isCurrent); }
    void Reset();

    void Write(BinaryWriter& writer) const;
    void Read(BinaryReader& reader);

  private:
    std::string _name;
    IAdvUiMessageWindow* _view;
    WindowPlace _place;
    AdvMessageWindowText _content;
};

}  // namespace game
