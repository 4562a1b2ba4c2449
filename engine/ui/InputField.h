// A line or a page of text that the player writes.
#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"

namespace engine {

class InputField : public Control {
  public:
    std::string GetText() const;
    // Neither checked nor cut to the limit; raises Changed if it is new.
    void SetText(std::string_view text);

    // Opens the keyboard; what is typed comes here until the player taps elsewhere or presses Enter. Escape ends it, too,
    // and puts back what stood here.
    void Select();
    // The same where keys lie ready. On a phone the keyboard would cover what the page says.
    void SelectForKeys();
    bool IsSelected() const;

    Event<const std::string&> Changed;
    Event<const std::string&> Ended;  // the player has finished
    Event<> Selected;

    // Called for each character that is typed, pasted or composed: returns it, another one instead, or 0 to
    // refuse it. Get the text so far and the place where it goes.
    std::function<char32_t(const std::string& text, int index, char32_t character)> check;

    // The system's clipboard joins here.
    static inline std::function<std::string()> readClipboard;

  protected:
    bool TakesClicks() const override { return true; }
    void OnClick(const Pointer& pointer) override;
    void OnKey(const InputEvent& event) override;
    void OnKeyTargetChanged(bool isTarget) override;
    void OnInteractableChanged() override { Show(); }
    void Wake() override;
    void OnDisable() override;
    void Update() override;

    Ref<Text> _label;
    Ref<Object> _placeholder;  // shown while the field is empty
    Ref<Object> _caret;
    Ref<Object> _frame;    // shown while it is selected
    int _limit = 0;        // characters; 0: none
    bool _lines = false;   // Enter begins a new line
    bool _hidden = false;  // shows dots: secrets
    bool _replaces = false;  // what is typed first takes the place of what stands there: numbers
    FIELDS(InputField, (Control), _label, _placeholder, _caret, _frame, _limit, _lines, _hidden, _replaces)

  private:
    void Insert(std::u32string_view text, bool isComposed = false);
    void Edit(const std::function<void()>& change);
    void Show();
    void ShowCaret();

    std::u32string _text;
    std::string _textBefore;  // it was selected
    size_t _place = 0;  // of the caret
    bool _isUntouched = false;  // since it was selected, and to be replaced
    size_t _composed = 0;  // characters before the caret that an input method may still change
    double _caretSince = 0;
};

}  // namespace engine
