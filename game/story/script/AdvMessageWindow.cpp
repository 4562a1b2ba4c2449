#include "game/story/script/AdvMessageWindow.h"

namespace game {

void AdvMessageWindow::SetText(AdvMessageWindowText text) {
    _content = std::move(text);
    _view->OnTextChanged(*this);
}

void AdvMessageWindow::SetActive(bool active) {
    if (!active) _content = {};
    _view->OnChangeActive(active);
}

void AdvMessageWindow::Reset() {
    _content = {};
    _view->OnReset();
}

void AdvMessageWindow::Write(BinaryWriter& writer) const {
    for (const std::string& text : {_content.text, _content.nameText, _content.characterLabel}) writer.WriteText(text);
}

void AdvMessageWindow::Read(BinaryReader& reader) {
    AdvMessageWindowText text;
    text.text = reader.ReadText();
    text.nameText = reader.ReadText();
    text.characterLabel = reader.ReadText();
    SetText(std::move(text));
}

}  // namespace game
