#include "engine/ui/InputField.h"

#include "engine/core/World.h"
#include "engine/text/Markup.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Ui.h"

namespace engine {

namespace {

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    for (size_t at = 0; at < text.size();) characters += NextCharacter(text, at);
    return characters;
}

std::string Encode(std::u32string_view characters) {
    std::string text;
    for (const char32_t code : characters) {
        if (code < 0x80) {
            text += char(code);
        } else if (code < 0x800) {
            text += {char(0xC0 | code >> 6), char(0x80 | (code & 0x3F))};
        } else if (code < 0x10000) {
            text += {char(0xE0 | code >> 12), char(0x80 | (code >> 6 & 0x3F)), char(0x80 | (code & 0x3F))};
        } else {
            text += {char(0xF0 | code >> 18), char(0x80 | (code >> 12 & 0x3F)), char(0x80 | (code >> 6 & 0x3F)),
                     char(0x80 | (code & 0x3F))};
        }
    }
    return text;
}

}  // namespace

void InputField::Wake() {
    if (_label) {
        _text = Decode(_label->GetText());
        _label->SetLineBreaks(LineBreakRules::Usual());  // lines stay as they are while the next word is typed
    }
    _place = _text.size();
    Show();
    if (Ui::Exists()) Ui::Current().Resized.Subscribe(this, [this] { ShowCaret(); });
}

void InputField::OnDisable() {
    if (IsSelected()) Ui::Current().SetKeyTarget(nullptr);
}

std::string InputField::GetText() const { return Encode(_text); }

void InputField::SetText(std::string_view text) {
    Edit([&] {
        _text = Decode(text);
        _place = _text.size();
        _composed = 0;
    });
}

// ---- Selection

bool InputField::IsSelected() const { return Ui::Exists() && Ui::Current().KeyTarget() == this; }

void InputField::Select() {
    if (IsInteractable()) Ui::Current().SetKeyTarget(this);
}

void InputField::SelectForKeys() {
    if (Screen::Current() && Screen::Current()->HasKeys()) Select();
}

void InputField::OnClick(const Pointer& pointer) {
    if (!IsInteractable()) return;
    if (IsSelected()) _isUntouched = false;
    Select();
    if (!_label || _hidden || _composed) return;
    // The gap between two characters that is nearest to the finger.
    const Vec2 point = Vec2(_label->GetObject().transform.ToLocal(Vec3(pointer.position, 0)));
    float nearest = 1e9f;
    _place = _text.size();
    const auto& characters = _label->Layout().Characters();
    const auto& lines = _label->Layout().Lines();
    for (size_t i = 0; i < characters.size() && i < _text.size(); ++i) {
        const TextLine& line = lines[size_t(characters[i].line)];
        const float up = std::max({0.f, point.y - line.baseline - line.ascender, line.baseline + line.descender - point.y}) * 100;
        const auto consider = [&](float x, size_t place) {
            if (std::abs(point.x - x) + up < nearest) nearest = std::abs(point.x - x) + up, _place = place;
        };
        consider(characters[i].left, i);
        consider(characters[i].right, i + 1);
    }
    ShowCaret();
}

void InputField::OnKeyTargetChanged(bool isTarget) {
    _composed = 0;
    _isUntouched = isTarget && _replaces;
    if (isTarget) {
        _textBefore = GetText();
        if (Screen::Current()) Screen::Current()->OpenKeyboard(WindowArea());
        Selected.Raise();
    } else if (Screen::Current()) {
        Screen::Current()->CloseKeyboard();
    }
    Show();
    if (!isTarget) Ended.Raise(GetText());
}

// ---- Writing

void InputField::OnKey(const InputEvent& event) {
    if (!IsInteractable()) return;
    if (event.kind == InputEvent::Text || event.kind == InputEvent::Composition)
        return Insert(Decode(event.text), event.kind == InputEvent::Composition);
    if (event.kind != InputEvent::KeyDown || _composed) return;
    switch (event.key) {
        case Key::Backspace:
            if (_place > 0) Edit([&] { _text.erase(--_place, 1); });
            break;
        case Key::Delete:
            if (_place < _text.size()) Edit([&] { _text.erase(_place, 1); });
            break;
        case Key::Left: _place -= _place > 0; break;
        case Key::Right: _place += _place < _text.size(); break;
        case Key::Home: _place = 0; break;
        case Key::End: _place = _text.size(); break;
        case Key::Enter:
            if (_lines) Insert(U"\n");
            else Ui::Current().SetKeyTarget(nullptr);
            return;
        case Key::Escape: SetText(_textBefore); return Ui::Current().SetKeyTarget(nullptr);
        case Key::V:
            if (event.control && readClipboard) Insert(Decode(readClipboard()));
            break;
        default: return;
    }
    _isUntouched = false;
    ShowCaret();
}

// What is being composed stands in the text already, so it counts wherever the player taps next.
void InputField::Insert(std::u32string_view text, bool isComposed) {
    Edit([&] {
        _text.erase(_place -= _composed, _composed);
        _composed = 0;
        const std::u32string before = _text;
        if (_isUntouched) _text.clear(), _place = 0;
        for (char32_t character : text) {
            if (_limit > 0 && int(_text.size()) >= _limit) break;
            if (!_lines && (character == '\n' || character == '\r')) continue;
            if (check) character = check(GetText(), int(_place), character);
            if (character) _text.insert(_place++, 1, character), _composed += isComposed;
        }
        if (!_isUntouched) return;
        _isUntouched = _text.empty();
        if (_isUntouched) _text = before, _place = _text.size();  // nothing of it was taken
    });
}

void InputField::Edit(const std::function<void()>& change) {
    const std::u32string before = _text;
    change();
    Show();
    if (_text != before) Changed.Raise(GetText());
}

// ---- Looks

void InputField::Show() {
    const bool selected = IsSelected();
    if (_placeholder) _placeholder->SetActive(_text.empty());
    if (_frame) _frame->SetActive(selected);
    if (_label) {
        const std::u32string shown = _hidden ? std::u32string(_text.size(), U'•') : _text;
        const auto part = [&](size_t first, size_t count) { return AsPlainText(Encode(shown.substr(first, count))); };
        const size_t start = _place - _composed;
        _label->SetTags(_composed);
        _label->SetText(_composed ? part(0, start) + "<u>" + part(start, _composed) + "</u>" + part(_place, shown.npos)
                                  : Encode(shown));
    }
    ShowCaret();
}

void InputField::ShowCaret() {
    _caretSince = World::Current().time.unscaledNow;
    if (!_caret) return;
    _caret->SetActive(IsSelected() && !_isUntouched);
    if (!_caret->IsActiveSelf() || !_label) return;
    const Transform& label = _label->GetObject().transform;
    const TextLayout& layout = _label->Layout();
    const TextStyle style = _label->Style();
    const Box area = label.Rect();
    Vec2 point{style.align == TextAlign::Center ? area.Center().x : area.min.x, area.Center().y};
    const auto& characters = layout.Characters();
    if (!characters.empty()) {
        const bool after = _place >= characters.size();
        const TextCharacter& at = characters[after ? characters.size() - 1 : _place];
        const TextLine& line = layout.Lines()[size_t(at.line)];
        point = {after ? at.right : at.left, (line.ascender + line.descender) / 2};
    } else if (style.anchor == TextAnchor::Top) {
        point.y = area.max.y - style.size * 0.7f;
    }
    _caret->transform.SetPosition(label.ToWorld(Vec3(point, 0)));
}

void InputField::Update() {
    if (!_caret || !_caret->IsActiveSelf()) return;
    const double since = World::Current().time.unscaledNow - _caretSince;
    _caret->GetOrAdd<CanvasGroup>().SetAlpha(std::fmod(since, 1.0) < 0.55 ? 1 : 0);
}

}  // namespace engine
