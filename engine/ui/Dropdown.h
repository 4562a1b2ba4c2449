// A button that offers a choice.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace engine {

class Dropdown : public Button {
  public:
    // Subscribe hears the present value first, SubscribeChanges only changes.
    Observable<int> value;

    void SetValue(int index);
    void SetOptions(std::vector<std::string> options);
    const std::vector<std::string>& Options() const { return _options; }
    bool IsOpen() const { return _popup && _popup->IsActiveSelf(); }
    void Open();
    void Close();

  protected:
    void Wake() override;
    void OnClick(const Pointer&) override;
    void OnKey(const InputEvent& event) override;
    bool KeepsKeys() const override { return true; }  // until the list closes
    void OnDisable() override { Close(); }
    METHODS(Dropdown, Button, Close)

    int _value = 0;
    std::vector<std::string> _options;
    Ref<Text> _label;
    Ref<Object> _popup;   // covers the screen and closes with a tap beside the list
    Ref<Object> _list;    // within the popup; stands below the button, or above it where there is more room
    Ref<Button> _option;  // template with a Text, in a column as high as all of them
    FIELDS(Dropdown, (Button), _value, _options, _label, _popup, _list, _option)

  private:
    void Show();
    std::vector<Ref<Object>> _shown;
};

}  // namespace engine
